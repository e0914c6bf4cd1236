#pragma once

// The attribution analytics.
namespace BMAdjust {

void StartAdjust();

} // namespace BMAdjust
