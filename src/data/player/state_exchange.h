#pragma once

struct PlayerState;

namespace BMUserInfo {

// Lets State() answer with another store, so that the rules judge another account; null brings the player's own back.
// Answers what stood in before. The caller keeps the store alive.
PlayerState* ExchangeState(PlayerState* other);

} // namespace BMUserInfo
