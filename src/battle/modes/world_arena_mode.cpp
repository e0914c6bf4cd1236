/*
 * Gives an arena battle its rules: line-ups taken from stored records, a bonus passive in each of
 * the first ten turns, and a decision by comparison at the dungeon's turn limit. At the start of a
 * turn the bonus comes before the look at the limit, so the turn that ends the battle has had its
 * bonus too. The live variant keeps these rules, but builds the teams and reads the final packet
 * so that each client sees its own player as the ally.
 */
#include "battle/modes/world_arena_mode.h"

#include "base/play_unit_info.h"
#include "base/records/arenas/br_arena_info.h"
#include "base/records/arenas/br_arena_match_user.h"
#include "battle/core/battle.h"
#include "battle/core/battle_end.h"
#include "battle/core/dealing.h"
#include "battle/core/play_base_team.h"
#include "battle/core/start_passives.h"
#include "battle/modes/line_up.h"
#include "battle/steps/next_trun_sync.h"
#include "battle/steps/step_payloads.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/held_passives.h"
#include "content/rows/battle/passive_rows.h"
#include "data/player/modes/world_arena_info.h"
#include "data/player/player_state.h"
#include "data/player/possessions/awakening.h"
#include "data/rules/battles/battle_parameters.h"
#include "data/rules/dungeons/dungeon_data.h"

namespace {

constexpr std::int32_t Blocks = 10;
constexpr std::int32_t FirstBonusPassive = 30;

// It is noted in the turn, so that the other client has it too.
void WorldArenaBonusBuff(Battle& battle, NextTrunSync& turn)
{
    if (battle.currentTurn < 1 || battle.currentTurn > WorldArenaMode::BonusTurns)
        return;
    // The bonus passives have consecutive IDs: turn 1 takes 30, turn 2 takes 31 and turn 10 takes
    // 39.
    const auto bonus = BMUnit::GetPassive(FirstBonusPassive + battle.currentTurn - 1);
    if (!bonus)
        return;
    for (const auto& unit : battle.unitScriptList)
        UsePassive(battle, *unit, *bonus);
    // A second pass, so that the counts noted are those after all units have had the passive.
    for (const auto& unit : battle.unitScriptList)
        PassiveSyncCount(*unit, turn.GetUnitTarget(*unit));
}

std::int32_t BreakTie(const Battle& battle)
{
    // The first check with a verdict decides: if the count of living units settles it, HP is not
    // compared. The last check's answer is returned as it is, even if it is undecided.
    for (const auto check : {CheckGameEndTotalLiveUnitCount, CheckGameEndTotalCurrentHP})
        if (const std::int32_t verdict = check(battle); verdict != DungeonClear::Undecided)
            return verdict;
    return CheckGameEndTotalCurrentHPTotalHP(battle);
}

} // namespace

WorldArenaMode::WorldArenaMode(Ref<const BRArenaMatchUser> opponent)
    : BattleMode(ContentsType::WorldArena), opponent(std::move(opponent))
{
}

WorldArenaMode::~WorldArenaMode() = default;

std::int32_t WorldArenaMode::ControlChainMaxCount(UnitTeam) const
{
    return Blocks;
}

std::vector<PlayUnitInfo> WorldArenaMode::CreatePlayUnitInfoMyTeam(Battle& battle, UnitTeam team)
{
    const WorldArenaInfo& arena = *BMUserInfo::State().worldArenaInfo;
    // The battle gets the same party that the line-up is made from, so slots and units match.
    battle.userParty = arena.userPartyInfo;
    return LineUp(arena.userPartyInfo, arena.userUnitInfo, team);
}

std::vector<PlayUnitInfo> WorldArenaMode::CreatePlayUnitInfoOtherTeam(Battle&, UnitTeam team)
{
    return LineUp(opponent->vceUnitPartyInfo, opponent->vecUnitInfo, team);
}

// A host that has left may have counted beyond the limit.
bool WorldArenaMode::RM_NextTurnBegin(Battle& battle, NextTrunSync& turn)
{
    WorldArenaBonusBuff(battle, turn);
    const std::int32_t limit = BMContents::GetCheckLimitCount(battle.dungeonID);
    // With a limit of 10, turn 9 goes on as usual, and turn 10 or a later one ends the battle. A
    // limit of 0 or less means that there is none.
    if (limit <= 0 || battle.currentTurn < limit)
        return BattleMode::RM_NextTurnBegin(battle, turn);
    EndAtTurnLimit(battle, BreakTie(battle));
    // The base class is not asked, so its own start of a turn is left out once the battle has been
    // decided.
    return false;
}

void WorldArenaMode::RM_CreateChainMode(Battle& battle, NextTrunSync& turn)
{
    battle.LogStep();
    DealToAllTeams(battle, turn);
}

void LiveWorldArenaMode::CreateTeamInfo(Battle& battle)
{
    const BRArenaInfo& rival = *BMUserInfo::State().worldArenaInfo->matchUserArenaInfo;
    // The roles depend on the client: the team that equals myTeam becomes the ally here and the
    // enemy on the other side. Its awakening stats come from the local player, those of the other
    // team from the rival's record.
    for (const UnitTeam id : ClearTeams(battle))
        if (id == battle.myTeam)
            AddTeam(battle, id, TeamType::Ally, BMUserInfo::State().AccountID).awakenRoleStat =
                BMUserInfo::GetLocalUserUnitAwakenRoleStat();
        else
            AddTeam(battle, id, TeamType::Enermy, rival.iAccountID).awakenRoleStat =
                BMUnit::GetUnitAwakenRoleStat(rival.vecAwakenStat);
}

// The packet names the winner as the room manager sees him.
void LiveWorldArenaMode::EndGameNot(Battle& battle, const EndGameSyncPacket& end)
{
    // Equal answers mean a win. If the packet names Enermy, the room manager compares false with
    // true and has lost, while the other client compares false with false and has won.
    const bool hasWon = (end.winTeamType == TeamType::Ally) == battle.IsRoomManager();
    const bool isAlwaysWon = battle.currentDungeonData && battle.currentDungeonData->playerWin == 1;
    battle.winTeam = hasWon ? TeamType::Ally : TeamType::Enermy;
    // Where playerWin is 1 the dungeon counts as won even after a defeat, while winTeam still
    // names the side that really won.
    battle.dungeonClear = hasWon || isAlwaysWon ? DungeonClear::Won : DungeonClear::Lost;
    TakeDamageMeter(battle, end);
}
