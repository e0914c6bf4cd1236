#pragma once

#include "base/enums/bm_error.h"
#include "content/rows/rows.h"
#include "engine/core/ref.h"

struct BRDimensionGachaSummon;
struct ChoiceCubeSummonList;
struct GachaListInfo;
struct GachaSelectSummonInfo;
struct SceneCardCreateCost;
struct SceneCardCreateSlot;
struct SceneCardEventInfo;

// What can be summoned, and which scene cards can be made.
namespace BMContents {

Ref<const GachaListInfo> GetGachaInfo(std::int32_t gachaID);
// Whether the player picks the summon's hero beforehand.
bool IsChoiceCube(std::int32_t gachaID);

Rows<GachaSelectSummonInfo> GetGachaSelectSummonListInfo();
Ref<const GachaSelectSummonInfo> GetGachaSelectSummonInfo(std::int32_t gachaID);

// Whether the choice cube knows the hero, even if an event locks it.
bool ContainsChoiceCubeSummonList(std::int32_t unitID);
// The heroes of the choice cube that no event locks.
Rows<ChoiceCubeSummonList> GetChoiceCubeSummonUnitList();

Ref<const SceneCardCreateSlot> GetSceneCardCreateSlotInfo(std::int32_t slot);
Ref<const SceneCardCreateCost> GetSceneCardCreateCost(std::int32_t level);
std::int32_t GetSceneCardCreateCostMaxLevel();
// A trade of an event. Not constant: the trade's form writes the event's limit into it.
Ref<SceneCardEventInfo> GetSceneCardEventInfo(std::int32_t createID);

} // namespace BMContents
