#pragma once

#include "engine/flow/sequence.h"
#include "engine/scene/link.h"

class SceneObject;
struct BRResourceInfo;

// Rewards as cells that pop in one after the other. A list of nothing but scene cards is shown as cards, at once.
namespace RewardCells {

inline constexpr double SecondsBeforeReveal = 0.2;

// The two halves: the cells are made, and wait unseen.
Sequence Fill(Link<SceneObject> parent, std::vector<Ref<BRResourceInfo>> rewards);
Sequence Reveal(Link<SceneObject> parent, double secondsBetweenCells);

// Both, for what the player has just gained: with the reward's sound, and the voices of heroes whose pieces are among it.
Sequence HandOver(Link<SceneObject> parent, std::vector<Ref<BRResourceInfo>> rewards);

} // namespace RewardCells
