#pragma once

namespace SampleWorld {

// Fills the player's state as a sign-in would, for a player in the first days: eight heroes, five stages, some of everything.
void AddPlayer();

} // namespace SampleWorld
