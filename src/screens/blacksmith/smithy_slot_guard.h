#pragma once

class RequestGuard;

// For what is asked of one of the smithy's slots. It outlives the popups, which close as they send.
RequestGuard& SmithySlotGuard(std::int32_t slot);
