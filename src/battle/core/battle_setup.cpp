/*
 * Takes a battle from its selected dungeon to the first control step. InitScene resets what
 * battles share and makes the teams; the room manager then loads and equips the units and queues a
 * start packet, which StartSyncAllInfoNot plays. `startGame` tells the two roles apart: where it
 * is set the units are already in place, otherwise they are loaded and arranged after the packet's
 * records. A further start packet may follow the first, so units are compared with those on the
 * field and only the new ones enter.
 */
#include "battle/core/battle_setup.h"

#include "base/type3_key.h"
#include "battle/core/battle.h"
#include "battle/core/battle_mode.h"
#include "battle/core/control_step.h"
#include "battle/core/dealing.h"
#include "battle/core/play_base_team.h"
#include "battle/core/start_passives.h"
#include "battle/core/turn_loop.h"
#include "battle/core/unit_loading.h"
#include "battle/steps/apply_deltas.h"
#include "battle/steps/step_payloads.h"
#include "battle/steps/step_requests.h"
#include "battle/steps/step_route.h"
#include "battle/units/base_play_unit.h"
#include "data/player/player_state.h"
#include "data/player/records/dungeon_repeat_play.h"
#include "data/rules/battles/battlefield.h"
#include "data/rules/battles/damage_meter.h"
#include "data/rules/battles/unit_util.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "framework/actions/battle_skipping.h"

namespace {

bool TakeSkipRequest(const Battle& battle)
{
    auto& player = BMUserInfo::State();
    const bool isFastRepeat = battle.IsDungeonOf(ContentsType::BossDungeon) && player.dungeonRepeatFastPlayInfo->repeatCount > 0;
    // The exchange stands first, so that it always runs and the player's request is used up by
    // this one battle.
    return std::exchange(player.SkipBattle, false) || isFastRepeat || BMContents::CheckArenaPlaySkip() ||
           BMContents::CheckTagArenaPlaySkip() || BMContents::CheckHeartHeaterPlaySkip();
}

void CreateTeams(Battle& battle)
{
    // The own team is set before the teams are made, and the board comes last, because InitPannel
    // makes one wait bar for each entry of `teamInfo`.
    UnitUtil::myTeam() = battle.myTeam;
    battle.mode->CreateTeamInfo(battle);
    battle.board.InitPannel();
}

// A client learns only now which team is its own, and so who is friend and who is foe.
void FindMyTeam(Battle& battle, const StartSyncAllInfo& start)
{
    const auto mine = std::ranges::find(start.teamList, BMUserInfo::State().AccountID, &MultiPlayTeamInfo::accountID);
    // CreateTeams replaces all team objects, so it runs only while no unit is loaded, and only if
    // the packet's team exists here.
    if (mine != start.teamList.end() && mine->team != battle.myTeam && battle.unitList.empty() &&
        battle.GetBaseTeam(mine->team)) {
        battle.myTeam = mine->team;
        CreateTeams(battle);
    }
    // Must follow CreateTeams, which gives the teams their default accounts again.
    for (const auto& record : start.teamList)
        if (const auto team = battle.GetBaseTeam(record.team))
            team->accountID = record.accountID;
}

void TakeCounters(Battle& battle, const StartSyncAllInfo& start)
{
    battle.currentTurn = start.currentTurn;
    battle.currentWave = start.currentWave;
    battle.currentEnemyDieCount = start.currentEnemyDieCount;
    battle.currentEnemyLiveCount = start.currentEnemyLiveCount;
    battle.changeManaCount = start.changeManaCount;
    BMContents::SetCurrentWave(battle.currentWave);
}

// The loaded units that the records name, each once.
UnitList FindLoaded(const Battle& battle, const std::vector<MultiPlayUnitInfo>& records)
{
    UnitList units;
    for (const auto& record : records) {
        // Wave, team and position together identify a unit; the position alone comes back in later
        // waves.
        const auto found = std::ranges::find_if(battle.unitList, [&](const auto& unit) {
            return unit->waveTurn == record.waveTurn && unit->team == record.team && unit->position == record.position;
        });
        // A record that matches no loaded unit is passed over, and so is a second record of the
        // same unit.
        if (found != battle.unitList.end() && std::ranges::count(units, Link(found->get())) == 0)
            units.push_back(found->get());
    }
    return units;
}

UnitList Without(UnitList units, const UnitList& others)
{
    std::erase_if(units, [&](const auto& unit) { return std::ranges::count(others, unit) > 0; });
    return units;
}

// Puts the units where the room manager has them, and answers those that are new to the field. After a first start packet
// that is only a later wave.
UnitList SetSyncPlayInfo(Battle& battle, const StartSyncAllInfo& start)
{
    // All waves are loaded once, at the first packet; later packets only rearrange these units.
    if (battle.unitList.empty())
        PlayInfoLoading(battle);
    // The new field is found first, and the old one is kept in `before` to tell who has left and
    // who is new. With A and B before and B and C in the packet, A leaves and C enters.
    const auto before = std::exchange(battle.unitScriptList, FindLoaded(battle, start.unitList));
    battle.waitUnitScriptList.clear();
    // A unit that the packet names in both lists stays on the field.
    for (const auto& unit : Without(FindLoaded(battle, start.waitUnitScriptList), battle.unitScriptList))
        LetWait(battle, *unit);
    if (const auto gone = Without(before, battle.unitScriptList); !gone.empty())
        battle.OnUnitsLeave.Publish(gone);

    const auto entering = Without(battle.unitScriptList, before);
    InitUnitScriptInfo(battle, entering);
    return entering;
}

void SyncTeamsAndUnits(Battle& battle, const StartSyncAllInfo& start)
{
    std::vector<MultiPlayChainInfo> activeBar;
    for (const auto& record : start.teamList) {
        if (const auto team = battle.GetBaseTeam(record.team))
            team->SetSyncInfo(battle, record);
        // Wait bars are kept by team, but the active bar is one list for all, so its records are
        // collected here and set together after the loop.
        battle.board.SyncChain(record.team, record.controlSkillBlock);
        activeBar.insert(activeBar.end(), record.playSkillBlock.begin(), record.playSkillBlock.end());
    }
    for (const auto& record : start.unitList)
        if (const auto unit = battle.GetUnit(record))
            InitSyncUnitAbility(battle, *unit, record);
    battle.board.InitActiveChains(activeBar);
    // The collected records lie team by team; this brings them into the order in which they act.
    battle.board.UpdateSortActiveChain();
}

void CompleteLoading(Battle& battle, EPlayStepType step)
{
    battle.board.UpdatePlayChainList();
    for (const auto& unit : battle.unitScriptList) {
        AddHPView(battle, *unit);
        unit->InitSkillNeedUnitState(SkillNeedUnitState::ShootCountTurn);
        unit->InitSkillNeedUnitState(SkillNeedUnitState::TotalHeal);
    }
    battle.OnLoadingComplete.Publish();

    // The packet came while units were acting, so the route takes over instead of a new control
    // step.
    if (step == EPlayStepType::UnitAction)
        return battle.route->JoinAmidTurn(battle);
    // No turn has been counted yet, so the first one is asked for.
    if (battle.currentTurn == 0)
        return RM_NextTurn(battle);
    battle.OnUpdateAuto.Publish();
    OnGameStartBtn(battle);
}

} // namespace

void InitScene(Battle& battle)
{
    // Read before the teams are made, since ClearTeams takes their number from it.
    battle.currentDungeonData = BMContents::GetDungeonData(battle.dungeonID);
    battle.skipBattle = TakeSkipRequest(battle);
    battle.autoPlayOn = StartsOnAutoPlay(battle);
    BMUserInfo::State().uidPlayObject = 0;
    BMContents::dealmeta().clear();
    BMContents::SetCurrentWave(battle.currentWave);
    CreateTeams(battle);
}

void RM_PlayGameInfoLoading(Battle& battle)
{
    battle.route->CheckMultySyncNot(battle, PlayPacketClassType::EStartSyncAllInfo);
    battle.LogStep();
    // Also tells StartSyncAllInfoNot later that this client has placed its units itself.
    battle.startGame = battle.IsRoomManager();
    if (!battle.startGame)
        return;

    PlayInfoLoading(battle);
    battle.mode->SetPlayInfo(battle);
    SetTeamInfo(battle);
    SetInitMana(battle);
    // The bonus passives must be in the units before SetPassive, and the start packet is queued
    // last, when all of this has been done.
    battle.mode->SetBonusPassive(battle);
    SetGuildPassive(battle);
    SetPassive(battle, battle.unitScriptList);
    InitUnitScriptInfo(battle, battle.unitScriptList);
    PlayGameReq(battle);
}

Sequence StartSyncAllInfoNot(Link<Battle> battle, Ref<StartSyncAllInfo> start)
{
    const bool isFirst = !std::exchange(battle->syncInfo, start);
    // Compared before TakeCounters overwrites `currentWave`; afterwards the two would always be
    // equal.
    const bool hasNewMap = isFirst || battle->currentWave != start->currentWave;
    // The board refuses the player's moves while this is false, so no block is moved while the
    // bars are being replaced.
    battle->isControlOpen = false;
    TakeCounters(*battle, *start);
    FindMyTeam(*battle, *start);
    if (hasNewMap)
        co_await Guarded(battle->view->MapLoading());

    // The room manager's units are all new to the view; elsewhere only those that weren't on the
    // field before enter.
    const auto entering = battle->startGame ? battle->unitScriptList : SetSyncPlayInfo(*battle, *start);
    // Once a boss has entered, this stays true for later packets.
    battle->isBossStatge |= HasBoss(entering);
    co_await Guarded(battle->view->InitObjectUnits(entering));

    if (!battle->startGame)
        SyncTeamsAndUnits(*battle, *start);
    battle->board.currentStep.SetAndNotify(start->playstepType);
    if (isFirst)
        co_await Guarded(battle->view->DungeonStartSequence());
    // Comes last, because it may start the next turn at once.
    CompleteLoading(*battle, start->playstepType);
}
