#pragma once

class RequestGuard;

// For all that is asked of one of the smithy's slots. It outlives the popups, which close as they send; while it is busy, none
// opens for that slot.
RequestGuard& SmithySlotGuard(std::int32_t slot);
