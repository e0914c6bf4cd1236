/*
 * Sets up and steers a battle against another player's stored party. The opponent given at
 * construction supplies the second team's units and, if he has arena info, its awaken stats. In
 * the chain phase all teams are dealt to before the enemy side is auto-played. The frenzied
 * variant changes only the start of a turn, where it may use one passive on every unit.
 */
#include "battle/modes/arena_mode.h"

#include "base/records/arenas/br_arena_info.h"
#include "battle/core/battle.h"
#include "battle/core/battle_end.h"
#include "battle/core/control_step.h"
#include "battle/core/dealing.h"
#include "battle/core/play_base_team.h"
#include "battle/core/start_passives.h"
#include "battle/units/base_play_unit.h"
#include "data/player/records/arena_match_user.h"
#include "data/rules/heroes/passives.h"

namespace {

constexpr std::int32_t FrenzyPassive = 4;
constexpr std::int32_t FirstFrenzyTurn = 5;

bool IsFrenzyTurn(std::int32_t turn)
{
    // Turns 5, 6, 8, 10 and so on qualify, while 7 and 9 do not.
    return turn == FirstFrenzyTurn || (turn > FirstFrenzyTurn && turn % 2 == 0);
}

} // namespace

ArenaMode::ArenaMode(ContentsType content, Ref<const ArenaMatchUser> opponent, ContentsType defence)
    : BattleMode(content), opponent(std::move(opponent)), defence(defence)
{
}

ArenaMode::~ArenaMode() = default;

void ArenaMode::CreateTeamInfo(Battle& battle)
{
    BattleMode::CreateTeamInfo(battle);
    for (const auto& team : battle.teamInfo)
        if (team->team != battle.myTeam && opponent->brArenaInfo)
            team->awakenRoleStat = BMUnit::GetUnitAwakenRoleStat(opponent->brArenaInfo->vecAwakenStat);
}

std::vector<PlayUnitInfo> ArenaMode::CreatePlayUnitInfoOtherTeam(Battle&, UnitTeam)
{
    auto units = opponent->GetPartyUnitInfo(defence);
    // The requested team is ignored: the opponent's units are put on Team2p in any case.
    for (auto& unit : units)
        unit.team = UnitTeam::Team2p;
    return units;
}

void ArenaMode::RM_CreateChainMode(Battle& battle, NextTrunSync& turn)
{
    battle.LogStep();
    DealToAllTeams(battle, turn);
    for (const auto& team : battle.teamInfo)
        if (team->teamType == TeamType::Enermy)
            AutoPlay(battle, team->team);
}

bool FrenziedArenaMode::RM_NextTurnBegin(Battle& battle, NextTrunSync& turn)
{
    // Past the turn limit the base class decides, even in a frenzy turn. A frenzy turn within the
    // limit does not reach the base class at all.
    if (IsPastTurnLimit(battle) || !IsFrenzyTurn(battle.currentTurn))
        return ArenaMode::RM_NextTurnBegin(battle, turn);
    if (const auto frenzy = BMUnit::GetPassive(FrenzyPassive))
        for (const auto& unit : battle.unitScriptList)
            UsePassive(battle, *unit, *frenzy);
    if (!battle.skipBattle)
        OnFrenzy.Publish();
    return true;
}
