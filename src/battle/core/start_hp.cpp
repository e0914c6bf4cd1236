/*
 * Sets the HP with which a unit enters a battle in the modes that store them outside it. Each
 * public function looks up what its mode has stored, and starts the unit whole where that side has
 * nothing stored or no record is found. Every path ends in Start, which writes the current and the
 * calculated state together so that they begin equal.
 */
#include "battle/core/start_hp.h"

#include "base/records/dungeons/br_event_dungeon_mon_info.h"
#include "base/records/dungeons/br_heart_heater_unit_info.h"
#include "battle/core/battle.h"
#include "battle/units/base_play_unit.h"
#include "data/player/battles/alien_dungeons.h"
#include "data/player/battles/dimension_gap.h"
#include "data/player/battles/dungeons.h"
#include "data/player/battles/guild_battles.h"
#include "data/player/battles/heart_heater.h"
#include "data/player/modes/user_dimension_gap_info.h"
#include "data/player/player_state.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/player/records/unit_state_save_data.h"

using namespace BMUserInfo;

namespace {

void Start(BasePlayUnit& unit, double hp, bool isDie)
{
    // The maximum may have fallen since: gear was taken off, or a companion who raised it is gone.
    unit.currentHP = unit.calcHP = std::max(std::min(hp, unit.GetMaxHP()), 0.0);
    unit.isRealDie = unit.isCalcDie = isDie;
}

void StartWith(BasePlayUnit& unit, double hp)
{
    // Stored HP of 0 or less mean that the unit enters dead.
    Start(unit, hp, hp <= 0);
}

void StartWhole(BasePlayUnit& unit)
{
    Start(unit, unit.GetMaxHP(), false);
}

void StartAsServerSays(BasePlayUnit& unit, std::int64_t hp, std::int64_t maxHP)
{
    // The stored maximum has to go in before the HP, because Start cuts them to GetMaxHP. The
    // other way round, 900 HP could be cut to an older maximum of 600.
    unit.baseAbility[ToInt(EUnitAbilityType::HP)] = static_cast<double>(maxHP);
    StartWith(unit, static_cast<double>(hp));
}

} // namespace

void StartHP::TrainingTower(BasePlayUnit& unit)
{
    if (unit.IsEnermy())
        return StartWhole(unit);
    auto& stored = State().unitLocalSaveData;
    stored.Add(unit.unitInfo->ID, Ref<UnitStateSaveData>::Of({.currentHP = unit.GetMaxHP(), .skillOnOff = unit.skillOnOff}));
    // Read back from the store and not from the record made above, so what is held under this ID
    // decides.
    StartWith(unit, stored.Get(unit.unitInfo->ID)->currentHP);
}

void StartHP::DimensionGap(BasePlayUnit& unit)
{
    // Full HP come first and stay if neither lookup below finds a record.
    StartWhole(unit);
    if (unit.IsEnermy()) {
        if (const auto stored =
                GetDimensionGapMonsterInfo(State().dimensionInfo->DungeonID, ToInt(unit.position), /*newInfo=*/false))
            StartWith(unit, stored->HP);
    } else if (const auto stored = GetCurrentDimensionGapUnitState(unit.unitInfo->UID, /*newInfo=*/false))
        StartWith(unit, stored->HP);
}

void StartHP::HeartHeater(BasePlayUnit& unit)
{
    // Heroes are found by UID, and monsters by position. A position says nothing of the wave, so
    // monsters of another wave are given no record, or they would take over the HP of those in the
    // current one.
    const auto stored = !unit.IsEnermy()                               ? GetHeartHeaterUnitInfo(unit.unitInfo->UID)
                        : unit.waveTurn == GetHeartHeaterCurrentWave() ? GetHeartHeaterMonsterInfo(unit.position)
                                                                       : nullptr;
    if (!stored)
        return StartWhole(unit);
    // This record has its own flag for death, so it is not worked out from the HP as in StartWith.
    Start(unit, static_cast<double>(stored->unitHP), stored->isDie);
}

void StartHP::Alien(BasePlayUnit& unit)
{
    if (unit.IsAlly())
        return StartWhole(unit);
    StartAsServerSays(unit, GetCurrentAlienDungeonMonsterHP(unit.position), GetCurrentAlienDungeonMonsterMaxHP(unit.position));
}

void StartHP::GuildDungeon(BasePlayUnit& unit)
{
    if (unit.IsAlly())
        return StartWhole(unit);
    const auto dungeon = unit.battle->dungeonID;
    StartAsServerSays(unit, GetCurrentGuildDungeonMonsterHP(dungeon, unit.position),
                      GetCurrentGuildDungeonMonsterMaxHP(dungeon, unit.position));
}

void StartHP::EventDungeon(BasePlayUnit& unit)
{
    // Allies get no record, and so share the whole start with monsters that have none stored.
    const auto stored = unit.IsAlly() ? nullptr : GetEventDungeonMonsterInfo(unit.battle->dungeonID, ToInt(unit.position));
    if (!stored)
        return StartWhole(unit);
    StartAsServerSays(unit, stored->HP, stored->InitHP);
}
