#pragma once

// What the store tells the player of its own accord.
namespace BMUserInfo {

struct RankUp;

// Shows the new rank at once, or leaves it in BRLocalData for the end of the running battle.
void AnnounceRankUp(const RankUp& reached);
void ShowWaitingRankUp();

} // namespace BMUserInfo
