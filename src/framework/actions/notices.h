#pragma once

// What the store tells the player of its own accord.
namespace BMUserInfo {

// Shows the new rank at once, or leaves it in BRLocalData for the end of the running battle.
void AnnounceRankUp(std::int32_t prevRank, std::int32_t nextRank, std::int32_t famePoint);
void ShowWaitingRankUp();

} // namespace BMUserInfo
