/*
 * Turns a won battle into stars by testing the dungeon's three missions against the state of the
 * battle. CheckMissionClear looks the missions up and gathers the bits, and CheckMissionSlot
 * judges one mission by its type and value. Neither changes the battle.
 */
#include "battle/core/star_missions.h"

#include "battle/core/battle.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/unit_elements.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/stars.h"

namespace {

// The missionType in the dungeon data is cast to this, so the order gives the numbers, from 0 for
// Clear to 6 for AliveCount.
enum class DungeonMissionType { Clear, Turn, DieCount, RoleType, ElementType, Mana, AliveCount };

bool CheckTeamAllRoleType(const Battle& battle, EUnitRoleplayType role)
{
    return std::ranges::all_of(battle.GetTeamUnits(battle.myTeam), [role](const auto& unit) { return unit->roleType == role; });
}

bool CheckTeamAllElementType(const Battle& battle, ElementType element)
{
    return std::ranges::all_of(battle.GetTeamUnits(battle.myTeam),
                               [element](const auto& unit) { return CheckGetElimentalType(*unit, element); });
}

} // namespace

std::int32_t CheckMissionClear(const Battle& battle)
{
    const auto& dungeon = battle.currentDungeonData;
    if (battle.dungeonClear != DungeonClear::Won || !dungeon)
        return 0;
    std::int32_t stars = 0;
    std::int32_t star = 1;
    for (const auto id : {dungeon->star_1_MissionID, dungeon->star_2_MissionID, dungeon->star_3_MissionID}) {
        if (const auto mission = BMContents::GetDungeonInstanceMission(id); mission && CheckMissionSlot(battle, *mission))
            stars |= star;
        // Moves on even when a mission has no data or is not met, so that each bit keeps its
        // place: the first and third alone give 1 + 4 = 5.
        star <<= 1;
    }
    return stars;
}

bool CheckMissionSlot(const Battle& battle, const DungeonMissionData& mission)
{
    const auto value = mission.missionValue;
    // The value is a limit, a role or an element, depending on the type. Limits include the value
    // itself: with 10, a win in turn 10 still counts.
    switch (static_cast<DungeonMissionType>(mission.missionType)) {
    case DungeonMissionType::Clear: return battle.dungeonClear == DungeonClear::Won;
    case DungeonMissionType::Turn: return battle.currentTurn <= value;
    case DungeonMissionType::DieCount: return battle.GetDieTeamUnitCount(battle.myTeam) <= value;
    case DungeonMissionType::RoleType: return CheckTeamAllRoleType(battle, static_cast<EUnitRoleplayType>(value));
    case DungeonMissionType::ElementType: return CheckTeamAllElementType(battle, static_cast<ElementType>(value));
    case DungeonMissionType::Mana: return battle.useMana <= value;
    case DungeonMissionType::AliveCount: return battle.GetLiveUnitCount(battle.myTeam) >= value;
    }
    return false;
}
