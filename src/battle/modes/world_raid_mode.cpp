/*
 * Decides when a world raid's wave or battle ends, by holding the number of fallen foes against
 * the current wave's goal. The two turn hooks return false once they have ended the battle, at the
 * last goal or at the turn limit, while CheckGameEnd moves on to the next wave or settles the
 * matter when no hero is left. Once the goal of wave 0 is met, running out of heroes or turns
 * counts as won. The live variant fills the teams from the room's slots, stops at the last goal in
 * any raid and has its own verdict for a defeat.
 */
#include "battle/modes/world_raid_mode.h"

#include "base/play_unit_info.h"
#include "base/records/arenas/br_room_user_info.h"
#include "battle/core/battle.h"
#include "battle/core/battle_end.h"
#include "battle/core/play_base_team.h"
#include "battle/modes/line_up.h"
#include "battle/steps/next_trun_sync.h"
#include "battle/steps/step_payloads.h"
#include "battle/units/base_play_unit.h"
#include "data/player/modes/world_raid_info.h"
#include "data/player/player_state.h"
#include "data/player/possessions/awakening.h"
#include "data/rules/battles/battlefield.h"
#include "data/rules/battles/unit_util.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/modes/world_raid.h"
#include "data/rules/modes/world_raid_rows.h"

namespace {

// Waves are counted from 0.
constexpr std::int32_t FirstWave = 0;
constexpr std::int32_t UsualBlocks = 8, BlocksOfSecondOfTwo = 4;

const WorldRaidInfo& Raid()
{
    return *BMUserInfo::State().worldRaidInfo;
}

bool IsLastWave(const Battle& battle)
{
    return battle.currentWave == BMContents::GetWorldRaidMaxWave(battle.dungeonID);
}

// False in a wave without a goal, however many foes have fallen. With a goal of 30, the 30th death
// is enough.
bool HasReachedGoal(const Battle& battle)
{
    const auto goal = WorldRaidMode::KillsToEnd(battle, battle.currentWave);
    return goal && battle.GetEnemyDieCount() >= *goal;
}

bool HasLivingAlly(const UnitList& units)
{
    return std::ranges::any_of(units, [](const auto& unit) { return unit->IsAlly() && !unit->IsDie(); });
}

} // namespace

std::optional<std::int32_t> WorldRaidMode::KillsToEnd(const Battle& battle, std::int32_t wave)
{
    // A missing reward row becomes an empty optional, so callers must tell "no goal" from a goal
    // of 0.
    const auto reward = BMContents::GetWorldRaidWaveMonsterKillCount(battle.dungeonID, wave);
    return reward ? std::optional(reward->monsterKillCount) : std::nullopt;
}

bool WorldRaidMode::HasReachedFirstGoal(const Battle& battle)
{
    // Compares with wave 0's goal whichever wave is running. Without such a goal the bound is -1,
    // which even a count of 0 meets.
    return battle.GetEnemyDieCount() >= KillsToEnd(battle, FirstWave).value_or(-1);
}

// An endless raid has no last goal to stop at, so RM_PreNextTurnBegin lets every turn of it begin.
bool WorldRaidMode::GoesOnAfterLastGoal(const WorldRaidDungeonList& raid) const
{
    return raid.groupID == BMContents::EndlessRaidGroup;
}

std::int32_t WorldRaidMode::Defeat() const
{
    return DungeonClear::GivenUp;
}

// A wave that no reward belongs to can't be won.
bool WorldRaidMode::RM_PreNextTurnBegin(Battle& battle, NextTrunSync&)
{
    if (GoesOnAfterLastGoal(*battle.currentDungeonData->worldRaidDungeonList))
        return true;
    const bool hasGoal = KillsToEnd(battle, battle.currentWave).has_value();
    // Only the last wave ends the battle here. With a goal of 30, 30 deaths in an earlier wave let
    // the turn begin, since CheckGameEnd handles the change of wave; in the last wave they end the
    // battle as won.
    if (hasGoal && !(IsLastWave(battle) && HasReachedGoal(battle)))
        return true;
    EndAtTurnLimit(battle, hasGoal ? DungeonClear::Won : DungeonClear::Lost);
    return false;
}

bool WorldRaidMode::RM_NextTurnBegin(Battle& battle, NextTrunSync& turn)
{
    // Within the limit the base class decides about the turn. Past it, the goal of wave 0 alone
    // tells a win from a battle given up.
    if (!IsPastTurnLimit(battle))
        return BattleMode::RM_NextTurnBegin(battle, turn);
    EndAtTurnLimit(battle, HasReachedFirstGoal(battle) ? DungeonClear::Won : DungeonClear::GivenUp);
    return false;
}

// It goes on without a living foe: they all come back.
std::int32_t WorldRaidMode::CheckGameEnd(Battle& battle)
{
    // Only the room manager judges, and only until the battle is decided. Any other call returns
    // the standing verdict unchanged.
    if (!battle.IsRoomManager() || battle.checkGameEnd)
        return battle.dungeonClear;
    // Comes before the look at the heroes, so a wave whose goal is met moves on even if the last
    // hero fell at the same time.
    if (!IsLastWave(battle) && HasReachedGoal(battle))
        return battle.dungeonClear = DungeonClear::NextWave;

    // Heroes still waiting to enter count as alive. If only those are left, or no foe is living at
    // the moment, neither branch runs and dungeonClear keeps its value.
    if (!HasLivingAlly(battle.unitScriptList) && !HasLivingAlly(battle.waitUnitScriptList))
        DecideBattle(battle, HasReachedFirstGoal(battle) ? DungeonClear::Won : Defeat());
    else if (HasLivingAlly(battle.unitScriptList) && !battle.GetLiveUnit(TeamType::Enermy).empty())
        battle.dungeonClear = DungeonClear::Undecided;
    return battle.dungeonClear;
}

std::int32_t LiveWorldRaidMode::Defeat() const
{
    return DungeonClear::Lost;
}

std::int32_t LiveWorldRaidMode::ControlChainMaxCount(UnitTeam team) const
{
    // The dungeon or its raid row may be absent, and then each team gets the usual 8. In a raid
    // for two, the second team gets 4 and the first keeps 8.
    const auto dungeon = BMContents::GetCurrentDungeonData();
    const bool isForTwo = dungeon && dungeon->worldRaidDungeonList && dungeon->worldRaidDungeonList->partyCount == 2;
    return isForTwo && team == UnitTeam::Team2p ? BlocksOfSecondOfTwo : UsualBlocks;
}

// The computer's teams count as left by their players, so that nobody waits for them.
void LiveWorldRaidMode::CreateTeamInfo(Battle& battle)
{
    // A player's slot number is also his team's number. It is stored both in the battle and in
    // UnitUtil before any team is added.
    if (const auto own = Raid().GetRoomUserInfo())
        UnitUtil::myTeam() = battle.myTeam = static_cast<UnitTeam>(own->SlotIndex);

    for (const UnitTeam id : ClearTeams(battle)) {
        const auto side = BMContents::GetTeamType(id);
        // Only allied teams are looked up in the room. A team without a player gets account -1 and
        // is offline from the start.
        const auto player = side == TeamType::Ally ? Raid().GetRoomUserInfo(ToInt(id)) : nullptr;
        PlayBaseTeam& team = AddTeam(battle, id, side, player ? player->AccountID : -1);
        team.offlineMode = !player || player->bOffline;
        if (player)
            team.awakenRoleStat = BMUnit::GetUnitAwakenRoleStat(player->vecAwakenStat);
    }
}

std::vector<PlayUnitInfo> LiveWorldRaidMode::CreatePlayUnitInfoMyTeam(Battle& battle, UnitTeam team)
{
    // Without an entry in the room, the error is published and the team stays empty, with
    // userParty left as it was.
    const auto own = Raid().GetRoomUserInfo(ToInt(team));
    if (!own) {
        OnMissingPlayer.Publish(BMError::Error_NotEnoughWorldRaidRoomUser1);
        return {};
    }
    battle.userParty = own->vecPartyInfo;
    return LineUp(own->vecPartyInfo, own->vecUnitInfo, team);
}

std::vector<PlayUnitInfo> LiveWorldRaidMode::CreatePlayUnitInfoOtherTeam(Battle& battle, UnitTeam team)
{
    if (const auto player = Raid().GetRoomUserInfo(ToInt(team)))
        return LineUp(player->vecPartyInfo, player->vecUnitInfo, team);
    // No player sits in that slot, so the base class supplies the line-up.
    return WorldRaidMode::CreatePlayUnitInfoOtherTeam(battle, team);
}

void LiveWorldRaidMode::EndGameNot(Battle& battle, const EndGameSyncPacket& end)
{
    WorldRaidMode::EndGameNot(battle, end);
    TakeDamageMeter(battle, end);
}
