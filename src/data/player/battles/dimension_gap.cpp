/*
 * Reads the run's heroes, monsters and stages from dimensionInfo in the player state, and fills
 * gaps from the rules tables. A lookup tries the stored state first; only if there is none, and
 * the caller wants one, is a state at full health built. Such a state is handed out without being
 * put into dimensionInfo, so the next call builds another. Weekly results lie in a separate list
 * and are matched by group and season.
 */
#include "data/player/battles/dimension_gap.h"

#include "base/enums/heroes/e_unit_ability_type.h"
#include "base/enums/modes/season_type.h"
#include "base/record_lists.h"
#include "base/records/dungeons/br_dimension_gap_play.h"
#include "base/records/dungeons/br_dimension_gap_stage_info.h"
#include "data/player/modes/user_dimension_gap_info.h"
#include "data/player/player_state.h"
#include "data/player/seasons.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/dungeon_rows.h"
#include "data/rules/heroes/abilities.h"
#include "data/rules/modes/special_modes.h"
#include "engine/core/numbers.h"

namespace BMUserInfo {

namespace {

// Leaves Level and Tier to the callers, which fill them differently.
Ref<DimensionGapStageMonsterInfo> AtFullHealth(std::int32_t dungeonID, const BRDungeonMonsterData& row)
{
    const auto monster = Ref<DimensionGapStageMonsterInfo>::Make();
    monster->DungeonID = dungeonID;
    monster->Index = row.position;
    monster->monsterID = row.unit_id;
    monster->MaxHP = Truncate(BMUnit::GetTotalAbility(EUnitAbilityType::HP, row, {}));
    // Copied from the truncated maximum, so that a new monster has exactly full health.
    monster->HP = monster->MaxHP;
    return monster;
}

} // namespace

Ref<DimensionGapUnitInfo> GetCurrentDimensionGapUnitState(std::int64_t uid, bool newInfo)
{
    const auto stored = State().dimensionInfo->GetCurrentDimensionGapUnitState(uid);
    if (stored)
        stored->InitInfo(*stored); // he may have grown since, and a login brings the role stats last
    if (stored || !newInfo)
        return stored;
    const auto fresh = Ref<DimensionGapUnitInfo>::Make();
    fresh->InitInfo({.UnitUID = uid});
    // Follows InitInfo, so that it takes MaxHP as that call leaves it.
    fresh->HP = fresh->MaxHP;
    return fresh;
}

Ref<BRDimensionGapStageInfo> GetCurrentDimensionGapStageInfo()
{
    return GetDimensionGapStageInfo(State().dimensionInfo->DungeonID);
}

Ref<BRDimensionGapStageInfo> GetDimensionGapStageInfo(std::int32_t dungeonID)
{
    return State().dimensionInfo->GetDimensionGapStageInfo(dungeonID);
}

bool CheckDimensionGapAllClear()
{
    return !AnyOf(BMContents::GetCurrentDimensionGapInfoList(), [](const DungeonData& dungeon) {
        const auto stage = GetDimensionGapStageInfo(dungeon.DungeonID());
        // A stage without a record counts as not cleared. If the current list is empty, no dungeon
        // fails this test and the answer is true.
        return !stage || !stage->IsClear;
    });
}

Ref<DimensionGapStageMonsterInfo> GetDimensionGapMonsterInfo(std::int32_t dungeonID, std::int32_t position, bool newInfo)
{
    const auto stored = State().dimensionInfo->GetDimensionGapMonster(dungeonID, position);
    if (stored || !newInfo)
        return stored;
    const auto dungeon = BMContents::RequireDungeonData(dungeonID);
    // The position is compared with the row's own field and is not an index into the list. If the
    // dungeon or the row is unknown, the result is null even with newInfo.
    const auto row = dungeon ? FindBy(dungeon->MonsterList(), &BRDungeonMonsterData::position, position) : nullptr;
    if (!row)
        return nullptr;
    const auto fresh = AtFullHealth(dungeonID, *row);
    fresh->Level = 0;
    return fresh;
}

std::vector<Ref<DimensionGapStageMonsterInfo>> GetCurrentDimensionGapMonsterList()
{
    return State().dimensionInfo->GetCurrentDimensionGapMonsterList();
}

std::vector<Ref<DimensionGapStageMonsterInfo>> GetDimensionGapMonsterListNewInfo(std::int32_t dungeonID)
{
    const auto dungeon = BMContents::GetDungeonData(dungeonID);
    if (!dungeon)
        return {};
    std::vector<Ref<DimensionGapStageMonsterInfo>> monsters;
    for (const auto& row : dungeon->MonsterList()) {
        // A stored state wins over the table, so wounds carry over. With rows for positions 1, 2
        // and 3 and a stored state only for 2, the result has three entries in table order: the
        // second with its stored HP, the others at full health.
        auto monster = State().dimensionInfo->GetDimensionGapMonster(dungeonID, row->position);
        if (!monster) {
            monster = AtFullHealth(dungeonID, *row);
            monster->Level = row->unit_level;
            monster->Tier = row->unit_tier;
        }
        // Repeats what a new state already has; it matters for a stored one, whose id is brought
        // in line with the table.
        monster->monsterID = row->unit_id;
        monsters.push_back(monster);
    }
    return monsters;
}

std::int32_t GetCurrentDimensionGapScore()
{
    return State().dimensionInfo->DailyScore;
}

std::int32_t GetCurrentDimensionGapGroupID()
{
    return State().dimensionInfo->GroupID;
}

bool GetDimensionIsChangeParty()
{
    return State().dimensionInfo->IsChangeParty;
}

Ref<BRDimensionGapPlay> GetDimensionGapPlay(std::int32_t groupID)
{
    return FindFirst(State().dimensionGapPlay, [groupID](const BRDimensionGapPlay& play) {
        // The group alone is not enough, as a result from another week can bear the same GroupID.
        // A group with only such results gives null.
        return play.GroupID == groupID && CheckSeasonValue(SeasonType::Weekly, play.WeeklySeason);
    });
}

} // namespace BMUserInfo
