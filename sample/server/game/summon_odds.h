#pragma once

#include "base/records/fwd.h"
#include "content/rows/rows.h"

struct GachaRatioNotice;

// What cubes give. The odds are the very lines that the client's notice shows.
namespace Server {

// The lines for single results of one column of the notice; their ratios add up to 100.
Rows<GachaRatioNotice> SummonOdds(bool isEventCube, bool isPaid);
// A hero, or an amount of the premium material.
Ref<BRResourceInfo> DrawSummon(bool isEventCube, bool isPaid);

Ref<BRResourceInfo> HeroReward(std::int32_t heroID);
// What the player would get of it: a hero whom he has already comes as pieces.
Ref<BRResourceInfo> AsReceived(const Ref<BRResourceInfo>& reward);
// Grants it, counts a hero for the missions, and answers what was received.
Ref<BRResourceInfo> GrantSummoned(const Ref<BRResourceInfo>& reward);

} // namespace Server
