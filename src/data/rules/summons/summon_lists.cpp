/*
 * Reads the summon and scene card tables for other code, mostly one row by its key. Only the
 * choice cube's hero list also depends on running events, which can take heroes out of it. Nothing
 * is stored here, so a change in the locks shows at the next call.
 */
#include "data/rules/summons/summon_lists.h"

#include "base/enums/bm_error.h"
#include "base/enums/rewards/gacha_summon_style.h"
#include "base/records/summons/br_dimension_gacha_summon.h"
#include "content/rows/possessions/scene_card_rows.h"
#include "content/rows/summon_rows.h"
#include "content/tables/row_search.h"
#include "data/rules/dungeons/content_tables.h"
#include "data/rules/events/locks.h"

namespace BMContents {

Ref<const GachaListInfo> GetGachaInfo(std::int32_t gachaID)
{
    return Tables().gachaListInfo.Get(gachaID);
}

// An unknown summon counts as no choice cube.
bool IsChoiceCube(std::int32_t gachaID)
{
    const auto row = GetGachaInfo(gachaID);
    return row && row->GachaSummonStyle == ToInt(GachaSummonStyle::ChoiceCube);
}

Rows<GachaSelectSummonInfo> GetGachaSelectSummonListInfo()
{
    return Tables().gachaSelectSummonInfo.Values();
}

Ref<const GachaSelectSummonInfo> GetGachaSelectSummonInfo(std::int32_t gachaID)
{
    return Tables().gachaSelectSummonInfo.Get(gachaID);
}

bool ContainsChoiceCubeSummonList(std::int32_t unitID)
{
    return std::ranges::any_of(Tables().choiceCubeSummonList, [&](const auto& row) { return row->UnitID == unitID; });
}

// The locks are fetched once, before the filter runs, so every row is judged against the same
// list. A hero missing here can still be found by ContainsChoiceCubeSummonList.
Rows<ChoiceCubeSummonList> GetChoiceCubeSummonUnitList()
{
    const auto locked = BMEvent::CheckUnitLockEventArg1();
    return Filtered(Tables().choiceCubeSummonList, [&](const auto& row) { return std::ranges::count(locked, row.UnitID) == 0; });
}

Ref<const SceneCardCreateSlot> GetSceneCardCreateSlotInfo(std::int32_t slot)
{
    return Tables().dicSceneCardCreateSlot.Get(slot);
}

Ref<const SceneCardCreateCost> GetSceneCardCreateCost(std::int32_t level)
{
    // Costs are kept as a list and searched by level, unlike the slots, which are fetched by key.
    return FindBy(Tables().listSceneCardCreateCost, &SceneCardCreateCost::CreateLv, level);
}

// 0 when the table has no rows.
std::int32_t GetSceneCardCreateCostMaxLevel()
{
    return LargestOf(Tables().listSceneCardCreateCost, &SceneCardCreateCost::CreateLv).value_or(0);
}

Ref<SceneCardEventInfo> GetSceneCardEventInfo(std::int32_t createID)
{
    return Tables().dicSceneCardEventInfo.Get(createID);
}

} // namespace BMContents
