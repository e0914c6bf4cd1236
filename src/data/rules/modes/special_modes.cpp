#include "data/rules/modes/special_modes.h"

#include "base/enums/modes/contents_type.h"
#include "base/enums/modes/party_type.h"
#include "content/rows/dimension_gap_rows.h"
#include "content/rows/dungeon_rows.h"
#include "content/tables/constants.h"
#include "content/tables/row_search.h"
#include "data/player/battles/dimension_gap.h"
#include "data/rules/dungeons/content_tables.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/events/locks.h"
#include "data/rules/modes/special_mode_rows.h"
#include "engine/core/enum.h"
#include "engine/core/sort.h"

namespace BMContents {

Rows<DungeonData> GetCurrentDimensionGapInfoList()
{
    // Read once before the search, so that all stages are compared with the same group.
    const std::int32_t group = BMUserInfo::GetCurrentDimensionGapGroupID();
    return StagesWhere(ContentsType::DimensionGap, [&](const DungeonData& stage) { return stage.DimensionGapGroup == group; });
}

// Refers to the table itself, not to a copy.
const Rows<DimensionGapInfoExcel>& GetDimensionGapList()
{
    return Tables().dimensionGapInfos;
}

Ref<const DimensionGapInfoExcel> GetDimensionGapInfoExcel(std::int32_t group)
{
    return FindBy(Tables().dimensionGapInfos, &DimensionGapInfoExcel::DimensionGapGroup, group);
}

// Both ends belong to the band, and a MaxLevel of -1 leaves it open at the top. A band of 10 to 20
// holds levels 10 and 20. If bands overlap, the first in the table wins; if none fits, the result
// is none.
Ref<const DimensionGapInfoExcel> GetDimensionGapLevelInfo(std::int32_t level)
{
    return FindFirst(Tables().dimensionGapInfos,
                     [&](const auto& band) { return band.MinLevel <= level && (band.MaxLevel == -1 || level <= band.MaxLevel); });
}

Ref<const InstantGoalExcel> GetDimensionGapInstantGoal(std::int32_t instantID)
{
    return Tables().InstantGoal.Get(instantID);
}

Rows<DungeonData> GetHeroDungeonStageList(std::int32_t unitID)
{
    auto stages = DungeonsWhere([&](const DungeonData& stage) { return stage.UnitID == unitID; });
    // Sorting must come before the cut, so that the stages with the lowest ids are kept. With a
    // limit of 3, the ids 5, 2, 9, 7 become 2, 5, 7.
    SortBy(stages, [](const auto& stage) { return stage->dungeon_ID; });
    // No limit leaves the list whole, and a limit above its length must not reach resize, which
    // would add empty entries. A negative limit is raised to 0, as it would turn into a huge size.
    if (const auto limit = BMEvent::TryGetHeroDungeonStageMaxCount(); limit && *limit < std::ssize(stages))
        stages.resize(std::max(*limit, 0));
    return stages;
}

const Rows<HeroDungeonChapterData>& GetChaptorHeroDungeonList()
{
    return Tables().heroDungeonChapterData;
}

// The lock is asked for by chapter and hero together, so a hero closed in one chapter is judged
// separately in another.
Rows<HeroDungeonChapterData> GetChaptorHeroDungeonList(std::int32_t groupID)
{
    return Filtered(Tables().heroDungeonChapterData, [&](const auto& row) {
        return row.GroupID == groupID && !BMEvent::CheckHeroDungeonLockEvent(groupID, row.UnitID);
    });
}

// If a hero has rows in several chapters, the first one is taken.
Ref<const HeroDungeonChapterData> GetHeroDungeonChapterDataWithUnitID(std::int32_t unitID)
{
    return FindBy(Tables().heroDungeonChapterData, &HeroDungeonChapterData::UnitID, unitID);
}

// Falls back to the plain hero party, so a caller needn't check whether the hero has a chapter.
std::int32_t GetChaptorHeroDungeonPartyType(std::int32_t unitID)
{
    const auto chapter = GetHeroDungeonChapterDataWithUnitID(unitID);
    return chapter ? chapter->partyType : ToInt(PartyType::Hero);
}

Rows<HerodungeonOpenSpec> GetHeroDungeonOpenSpec(std::int32_t dungeonID)
{
    return Filtered(Tables().herodungeonOpenSpec, [&](const auto& row) { return row.dungeon_ID == dungeonID; });
}

Rows<HerodungeonBuff> GetherodungeonBuff(std::int32_t dungeonID)
{
    return Filtered(Tables().herodungeonBuff, [&](const auto& buff) { return buff.dungeon_ID == dungeonID; });
}

// A hero can have several bonus rows for one stage. The heroes come in the order of their first
// row: rows for 7, 3, 7 give 7, 3.
std::vector<std::int32_t> GetUnitIDHerodungeonBuff(std::int32_t dungeonID)
{
    std::vector<std::int32_t> heroes;
    for (const auto& buff : GetherodungeonBuff(dungeonID))
        if (std::ranges::count(heroes, buff->unitID) == 0)
            heroes.push_back(buff->unitID);
    return heroes;
}

// Narrows the stage's bonuses down to one hero, and is empty if he has none there.
Rows<HerodungeonBuff> GetUnitIDHerodungeonBuff(std::int32_t dungeonID, std::int32_t unitID)
{
    return Filtered(GetherodungeonBuff(dungeonID), [&](const auto& buff) { return buff.unitID == unitID; });
}

// The dungeon and the role have to match in the same row.
bool CheckAlienDungeonDebuff(std::int32_t dungeonID, std::int32_t roleType)
{
    return std::ranges::any_of(Tables().alienDungeonDebuffInfo,
                               [&](const auto& row) { return row->DungeonID == dungeonID && row->debuffClass == roleType; });
}

Rows<AlienDungeonDebuffInfo> GetAlienDungeonDebuffList(std::int32_t dungeonID)
{
    return Filtered(Tables().alienDungeonDebuffInfo, [&](const auto& row) { return row.DungeonID == dungeonID; });
}

// Each miss makes a new object, so callers can read the fields without a check.
Ref<const AlienRewardInfo> GetAlienBossRewardInfo(std::int32_t dungeonID)
{
    const auto rewards = Tables().dicAlienRewardInfo.Get(dungeonID);
    return rewards ? rewards : Ref<AlienRewardInfo>::Make();
}

Ref<const AlienWorldRewardInfo> GetAlienWorldBossRewardInfo(std::int32_t rewardGroup)
{
    const auto rewards = Tables().dicAlienWorldRewardInfo.Get(rewardGroup);
    return rewards ? rewards : Ref<AlienWorldRewardInfo>::Make();
}

Rows<AlienRewardGroup> GetAlientBossRewardList(std::int32_t rewardGroup)
{
    return Tables().dicAlienRewardGroup.Get(rewardGroup);
}

// A dungeon without a row gives 0 joins, not an unlimited number.
std::int32_t GetAlienWorldDungeonJoinCount(std::int32_t dungeonID)
{
    const auto boss = FindBy(Tables().alienWorldDungeon, &AlienWorldDungeon::dungeonID, dungeonID);
    return boss ? boss->joinCount : 0;
}

// A world boss has its limit in its own row; all other alien types share one constant.
std::int32_t GetAlienJoinLimit(const DungeonData& dungeon)
{
    return dungeon.alienType == AlienType::WORLD_BOSS ? GetAlienWorldDungeonJoinCount(dungeon.DungeonID())
                                                      : BMResource::GetAlienPlayMaxCount();
}

// The index is the rank less one: rank 1 is at 0 and rank 10 at 9.
std::array<std::int32_t, 10> GetAlienRankRewardGroups(const AlienRewardInfo& rewards)
{
    return {rewards.Rank_1_RewardGroup, rewards.Rank_2_RewardGroup, rewards.Rank_3_RewardGroup, rewards.Rank_4_RewardGroup,
            rewards.Rank_5_RewardGroup, rewards.Rank_6_RewardGroup, rewards.Rank_7_RewardGroup, rewards.Rank_8_RewardGroup,
            rewards.Rank_9_RewardGroup, rewards.Rank_10_RewardGroup};
}

} // namespace BMContents
