#pragma once

#include "base/records/fwd.h"
#include "engine/core/ref.h"

// What is owned piece by piece. Each of these adds one to State() with a new uid, rolls its options and counts it for the
// missions. They look for no room and no twin, as Grant does; an id without a row throws.
namespace Server {

// With its profile. The reward's three values are level, tier and grade.
Ref<BRUnitInfo> NewHero(const BRResourceInfo& reward);
Ref<BRArtifactInfo> NewArtifact(std::int32_t itemID);
Ref<BRAccessoryInfo> NewAccessory(std::int32_t itemID);
Ref<BRSceneCard> NewSceneCard(std::int32_t itemID);

// One that the player has stays as he is.
Ref<BRCommanderInfo> NewCommander(std::int32_t commanderID);

// Gives the commander the skills that his tier has opened.
void LearnOpenSkills(BRCommanderInfo& commander);

// One more option, of a stat that the artifact lacks; false when there is none to draw.
bool AddRolledOption(BRArtifactInfo& artifact);
// Fresh options for an accessory, which is not changed.
std::vector<Ref<BRAccessoryEffectInfo>> RollOptions(const BRAccessoryInfo& accessory);

} // namespace Server
