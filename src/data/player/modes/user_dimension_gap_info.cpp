/*
 * Keeps the player's dimension gap run as three maps, of stages, heroes and monsters, which
 * SetInfo rebuilds from the server's record. Stage records are shared as they came, while heroes
 * and monsters become larger entries whose InitInfo adds values from the owned units and the
 * dungeon tables. GetSendData goes the other way and builds a record from the run, and the
 * remaining methods read the maps.
 */
#include "data/player/modes/user_dimension_gap_info.h"

#include "base/enums/heroes/e_unit_ability_type.h"
#include "base/record_lists.h"
#include "base/records/dungeons/br_dimension_gap_info.h"
#include "base/records/dungeons/br_dimension_gap_stage_info.h"
#include "content/rows/battle/skill_rows.h"
#include "data/player/player_state.h"
#include "data/player/possessions/units.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/dungeon_rows.h"
#include "data/rules/heroes/abilities.h"
#include "data/rules/heroes/passives.h"
#include "data/rules/heroes/skills.h"
#include "engine/core/numbers.h"
#include "engine/core/sort.h"

void DimensionGapUnitInfo::InitInfo(const BRDimensionGapUnitInfo& info)
{
    // Assigning through the base touches the server's fields alone, so the maxima keep what they
    // held, which is 0 in the new entries that SetInfo makes.
    BRDimensionGapUnitInfo::operator=(info);
    // The maxima come from the owned hero, so the units must be loaded before SetInfo runs.
    const auto unit = BMUserInfo::GetUnitAndItemInfo(UnitUID);
    if (!unit)
        return;
    MaxHP = Truncate(BMUnit::GetTotalAbilityPassiveView(EUnitAbilityType::HP, unit));
    // A hero without a special skill keeps a MaxSP of 0.
    if (const auto skill = BMUnit::GetSpecialSkill(*unit))
        MaxSP = skill->SkillGauge;
}

Ref<BRDimensionGapUnitInfo> DimensionGapUnitInfo::GetSendInfo() const
{
    return Ref<BRDimensionGapUnitInfo>::Make(UnitUID, HP, SP);
}

void DimensionGapStageMonsterInfo::InitInfo(const BRDimensionGapStageMonsterInfo& info)
{
    BRDimensionGapStageMonsterInfo::operator=(info);
    const auto dungeon = BMContents::GetDungeonData(DungeonID);
    // Index is matched against the row's position, not used as a subscript into the list. Without
    // a dungeon or a matching row, a new entry stays at level 1, tier 0 and a MaxHP of 0.
    const auto row = dungeon ? FindBy(dungeon->MonsterList(), &BRDungeonMonsterData::position, Index) : nullptr;
    if (!row)
        return;
    MaxHP = Truncate(BMUnit::GetTotalAbility(EUnitAbilityType::HP, *row, {}));
    Level = row->unit_level;
    Tier = row->unit_tier;
}

Ref<BRDimensionGapStageMonsterInfo> DimensionGapStageMonsterInfo::GetSendInfo() const
{
    return Ref<BRDimensionGapStageMonsterInfo>::Make(DungeonID, Index, HP);
}

// Of entries with the same key the last stays.
void UserDimensionGapInfo::SetInfo(const BRDimensionGapInfo& info)
{
    GroupID = info.GroupID;
    SeasonDaily = info.SeasonDaily;
    DailyScore = info.DailyScore;
    DungeonID = info.DungeonID;
    IsChangeParty = info.IsChangeParty;
    IsAllClear = info.IsAllClear;

    // Clearing first drops entries that the new record no longer lists. Heroes and monsters are
    // made anew, so a reference taken before this call keeps the old values.
    stageInfo.clear();
    for (const auto& stage : info.vecStageInfo)
        stageInfo.Set(stage->DungeonID, stage);

    unitInfo.clear();
    for (const auto& carried : info.vecUnitInfo) {
        const auto unit = Ref<DimensionGapUnitInfo>::Make();
        unit->InitInfo(*carried);
        unitInfo.Set(unit->UnitUID, unit);
    }

    monsterInfo.clear();
    for (const auto& carried : info.vecMonsterInfo) {
        const auto monster = Ref<DimensionGapStageMonsterInfo>::Make();
        monster->InitInfo(*carried);
        // The key is read from the entry, so InitInfo must have copied the fields first.
        // GetDimensionGapMonster builds its key from the same two values in the same order.
        monsterInfo.Set(Type3Key::GetKey(monster->DungeonID, monster->Index), monster);
    }
}

Ref<BRDimensionGapInfo> UserDimensionGapInfo::GetSendData() const
{
    const auto run = Ref<BRDimensionGapInfo>::Make();
    run->GroupID = GroupID;
    run->SeasonDaily = SeasonDaily;
    run->DailyScore = DailyScore;
    run->DungeonID = DungeonID;
    run->IsChangeParty = IsChangeParty;
    run->IsAllClear = IsAllClear;
    // The stage follows SelectDungeon in the player state, not the DungeonID copied above. Without
    // a stored result the list stays empty.
    if (const auto stage = GetDimensionGapStageInfo(BMUserInfo::State().SelectDungeon))
        run->vecStageInfo.push_back(stage);
    return run;
}

Ref<BRDimensionGapStageInfo> UserDimensionGapInfo::GetDimensionGapStageInfo(std::int32_t dungeonID) const
{
    return stageInfo.Get(dungeonID);
}

Ref<DimensionGapUnitInfo> UserDimensionGapInfo::GetCurrentDimensionGapUnitState(std::int64_t uid) const
{
    return unitInfo.Get(uid);
}

Ref<DimensionGapStageMonsterInfo> UserDimensionGapInfo::GetDimensionGapMonster(std::int32_t dungeonID,
                                                                               std::int32_t position) const
{
    return monsterInfo.Get(Type3Key::GetKey(dungeonID, position));
}

std::vector<Ref<DimensionGapStageMonsterInfo>> UserDimensionGapInfo::GetDimensionGapMonsterList(std::int32_t dungeonID) const
{
    auto monsters = Filtered(monsterInfo.Values(), [dungeonID](const auto& monster) { return monster.DungeonID == dungeonID; });
    // Positions stored as 3, 1, 2 come out as 1, 2, 3.
    SortBy(monsters, [](const auto& monster) { return monster->Index; });
    return monsters;
}

std::vector<Ref<DimensionGapStageMonsterInfo>> UserDimensionGapInfo::GetCurrentDimensionGapMonsterList() const
{
    return GetDimensionGapMonsterList(DungeonID);
}
