#pragma once

namespace SampleWorld {

// For tests of widgets, which need no server and count on fixed amounts: fills the store with eight heroes, five stages and some
// gold.
void AddPlayer();

} // namespace SampleWorld
