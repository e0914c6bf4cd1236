/*
 * Runs the part of a turn in which blocks are arranged, from laying out the bars to requesting the
 * turn. Battle::isControlOpen is the gate: OnGameStartBtn raises it unless the battle has ended,
 * and OnClickStartBtn lowers it, whether the player or auto play presses. AutoPlay and
 * OfflineAutoMode arrange single teams and do not look at that gate. The functions at the end keep
 * the target that a player has chosen and publish its mark.
 */
#include "battle/core/control_step.h"

#include "battle/core/battle.h"
#include "battle/core/play_base_team.h"
#include "battle/steps/step_payloads.h"
#include "battle/steps/step_requests.h"
#include "battle/steps/step_route.h"
#include "battle/units/base_play_unit.h"
#include "data/player/local_settings.h"
#include "data/player/player_state.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/heroes/game_speed.h"

namespace {

constexpr std::array DungeonsWithoutAutoPlay{60000, 60001, 60010, 60011, 60020, 60021, 60030, 60031, 60040, 60050};
constexpr std::int32_t FirstDungeon = 1;

// Real seconds, at either speed.
constexpr float WaitBeforeArranging = 0.5f;
constexpr float WaitBeforeStart = 1;

void ArrangeMyTeam(Battle& battle)
{
    // A fusion that could still be undone is settled first, so that automatic fusing starts from
    // final blocks.
    battle.board.DragFusionChainListClear();
    AutoPlay(battle, battle.myTeam);
    battle.board.UpdatePlayChainList();
}

// The start button stops it.
Sequence AutoPlayAtLeisure(Link<Battle> battle)
{
    co_await Guarded(battle->view->Wait(BMUnit::ConvertDefaltTimeScale(WaitBeforeArranging)));
    ArrangeMyTeam(*battle);
    co_await Guarded(battle->view->Wait(BMUnit::ConvertDefaltTimeScale(WaitBeforeStart)));
    OnClickStartBtn(*battle);
}

void PlayOrOfferControl(Battle& battle)
{
    // Auto play may be switched, or the battle skipped, while no step is open. The flags then
    // wait, and are read when OnGameStartBtn opens the next one.
    if (!battle.isControlOpen)
        return;
    if (battle.autoPlayOn || battle.skipBattle || battle.IsTagArena() || battle.currentPartType == ContentsType::ArenaReplay)
        AutoPlayMyTeam(battle);
    else
        battle.OnOfferControl.Publish();
}

void MarkTarget(Battle& battle, const PlayBaseTeam& team, bool enable)
{
    if (team.selectUnit)
        battle.OnTargetMark.Publish({team.selectUnit, team.team, enable});
}

} // namespace

void BeginControlStep(Battle& battle)
{
    battle.board.currentStep.Set(EPlayStepType::WaitCount);
    battle.board.UpdatePlayChainList();
    battle.multyState = MultyPlayGamePartState::WaitContol;
    battle.route->UpdateOnlineUserInfoNot(battle);

    // The first turn takes up the saved choice. Later turns keep autoPlayOn as it stands and only
    // tell the listeners.
    if (battle.currentTurn == 1)
        UpdateAuto(battle, StartsOnAutoPlay(battle));
    else
        battle.OnUpdateAuto.Publish();
    OnGameStartBtn(battle);
}

void OnGameStartBtn(Battle& battle)
{
    battle.isControlOpen = !battle.checkGameEnd;
    // Cleared for each step, so that auto play is announced and its sequence started anew.
    battle.autoPlayed = false;
    PlayOrOfferControl(battle);
}

void OnClickStartBtn(Battle& battle)
{
    // The gate is read and closed in one go, so a second press finds it closed and the turn is
    // requested once for each opening.
    if (!std::exchange(battle.isControlOpen, false))
        return;
    battle.LogStep();
    // The player may press while auto play is still waiting. Without the stop it would go on to
    // rearrange blocks that have been sent.
    battle.autoPlay.Stop();
    battle.board.DragFusionChainListClear();
    battle.route->CheckMultySyncNot(battle, PlayPacketClassType::EStartBtnSyncInfo);
    battle.board.currentStep.Set(EPlayStepType::UnitAction);
    StartTurnReq(battle);
}

bool IsAutoPlayOffered(const Battle& battle)
{
    return std::ranges::count(DungeonsWithoutAutoPlay, battle.dungeonID) == 0;
}

bool StartsOnAutoPlay(const Battle& battle)
{
    const auto content = battle.content;
    return content != ContentsType::ArenaAttack && content != ContentsType::WorldArena && IsAutoPlayOffered(battle) &&
           BMUserInfo::GetContentsAutoState(content) && BMContents::CheckDungeonClear(FirstDungeon);
}

void UpdateAuto(Battle& battle, bool isOn)
{
    // In a dungeon such as 60040, switching on leaves autoPlayOn false and the saved choice
    // untouched, so the choice made for the rest of that content survives.
    battle.autoPlayOn = isOn && IsAutoPlayOffered(battle);
    if (IsAutoPlayOffered(battle))
        BMUserInfo::SetContentsLocalDataAuto(battle.content, isOn);
    battle.OnUpdateAuto.Publish();
    PlayOrOfferControl(battle);
}

void SkipRestOfBattle(Battle& battle)
{
    battle.skipBattle = true;
    PlayOrOfferControl(battle);
}

void AutoPlayMyTeam(Battle& battle)
{
    if (!battle.isControlOpen)
        return;
    battle.LogStep();
    // A repeated call finds autoPlayed set and does not start a second sequence. A skip still gets
    // through while the first is waiting, because the branch for it does not ask isUnderWay.
    const bool isUnderWay = std::exchange(battle.autoPlayed, true);
    if (!isUnderWay)
        battle.OnAutoPlay.Publish();

    if (battle.skipBattle || BMUserInfo::State().tagArenaSkipAni) {
        ArrangeMyTeam(battle);
        OnClickStartBtn(battle);
    } else if (!isUnderWay)
        battle.autoPlay = RunWith(&battle, AutoPlayAtLeisure(&battle));
}

void AutoPlay(Battle& battle, UnitTeam team)
{
    const auto state = battle.GetBaseTeam(team);
    if (!state || state->controlPacket)
        return;
    // Fusing comes before placing, so that the slots are filled with the grown blocks.
    battle.board.autoModeSumChain(team);
    battle.board.AutoActiveChain(*state);
}

void OfflineAutoMode(Battle& battle)
{
    for (const auto& team : battle.teamInfo)
        if (team->offlineMode && team->accountID != -1 && !team->controlPacket) {
            AutoPlay(battle, team->team);
            battle.board.UpdateSortActiveChain();
        }
}

void SelectTarget(Battle& battle, const BasePlayUnit& unit)
{
    const auto account = BMUserInfo::State().AccountID;
    // Pressing the unit that is already the target sends enable as false, which clears it.
    if (const auto team = battle.GetBaseTeamAccountID(account))
        SelectTarget(battle, SelectTargetPacket{account, unit.team, unit.position, team->selectUnit.Get() != &unit});
}

void RepeatSelectTarget(Battle& battle)
{
    const auto account = BMUserInfo::State().AccountID;
    const auto team = battle.GetBaseTeamAccountID(account);
    const auto place = UnitTargetPacket::Of(team ? team->selectUnit.Get() : nullptr);
    SelectTarget(battle, SelectTargetPacket{account, place.team, place.position, place.team != UnitTeam::None});
}

void RA_SelectTarget(Battle& battle, const SelectTargetPacket& choice)
{
    const auto team = battle.GetBaseTeamAccountID(choice.accountID);
    // Teams played by the computer carry the account -1, so a choice under that number must not
    // reach one of them.
    if (!team || choice.accountID == -1)
        return;
    // MarkTarget reads the unit from the team, so the old mark has to go before selectUnit
    // changes. The second call publishes nothing when the choice has cleared the target.
    MarkTarget(battle, *team, false);
    team->selectUnit = choice.enable ? battle.GetUnit(choice.targetTeam, choice.targetPosition) : nullptr;
    MarkTarget(battle, *team, true);
}
