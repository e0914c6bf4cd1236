/*
 * Runs a battle on screen: it plays the queued steps frame by frame, listens to the battle's
 * events, and at the end poses the winners and reports the result. Start launches Begin, which
 * leads to FollowBattle, where the events are bound. Update drives the queue, and OnEnd starts
 * ShowEnd, which leads to GameEndCommon. A skipped battle takes the same route, but plays many
 * steps a frame and goes without poses and last words.
 */
#include "battle/scene/play_base_scene.h"

#include "account/firebase_message.h"
#include "battle/core/battle_end.h"
#include "battle/core/battle_mode.h"
#include "battle/core/control_step.h"
#include "battle/scene/battle_camera.h"
#include "battle/scene/hud/in_game_alram_box.h"
#include "battle/scene/panel/chain_gestures.h"
#include "battle/scene/panel/play_control_pannel2.h"
#include "battle/steps/multi_play_unit_change_info.h"
#include "battle/steps/play_skill_action_packet.h"
#include "battle/steps/step_route.h"
#include "battle/units/base_play_unit.h"
#include "battle/view/unit_figure.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/world_raid.h"
#include "data/player/local_settings.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/rules/events/locks.h"
#include "engine/scene/scene_object.h"
#include "framework/popups/message_popups.h"
#include "framework/scenes/bm_scene.h"
#include "net/protocol/game/dungeons.h"

COMPONENT(PlayBaseScene)

namespace {

constexpr std::int32_t TurnsLeftText = 11612;

// Of the fifty or so of a whole battle. Counted, not timed, so that it lasts as many frames on every machine.
constexpr int SkippedPlaysPerFrame = 20;
constexpr float DecidedRestShare = 0.3f;
constexpr double SecondsToPose = 2;
constexpr double PoseSeconds = 3;

VoiceType LastWord(const Battle& battle, bool hasWon)
{
    if (battle.content == ContentsType::ArenaAttack)
        return hasWon ? VoiceType::vIngameWin_2 : VoiceType::vIngameLose_2;
    return hasWon ? VoiceType::vIngameWin_1 : VoiceType::vIngameLose_1;
}

} // namespace

// Defined here and not in the header, where ChainGestures is only declared: the unique_ptr needs
// the whole type to delete it.
PlayBaseScene::PlayBaseScene() = default;
PlayBaseScene::~PlayBaseScene() = default;

// Whoever hears that the scene has loaded knows it for a battle.
void PlayBaseScene::Created()
{
    BMScene::SetIngameScene();
}

void PlayBaseScene::Start()
{
    RunWith(this, Begin());
}

void PlayBaseScene::Destroyed()
{
    BMUserInfo::SaveUserLocalInfo(); // auto play and speed
    // Either may be missing: the battle if the scene goes before CreateBattle, the gestures if
    // CreateControlPannel hasn't run.
    if (battle)
        battle->Close();
    if (gestures)
        gestures->Close();
    fieldUnits.Close();
    // Ends the wait for a reply, so that the report isn't sent again after a login once the scene
    // is gone.
    endReport.Answered();
}

void PlayBaseScene::FollowBattle()
{
    battle->OnLoadingComplete.Subscribe(this, [this] { LoadingComplete(); });
    battle->OnStepClosed.Subscribe(this, [this] {
        // Worked out when a step closes and kept until the next turn, so that Rest can shorten its
        // pauses without asking the battle.
        isFieldDecided = battle->GetLiveUnit(TeamType::Enermy).empty() || battle->GetLiveUnit(TeamType::Ally).empty();
    });
    battle->OnNextTurn.Subscribe(this, [this] {
        isFieldDecided = false;
        PlaceAlarmBox();
        NextTurnView();
    });
    battle->OnNextWave.Subscribe(this, [this] { NextWaveView(); });
    battle->OnRemainTurnCount.Subscribe(
        this, [](std::int32_t turns) { BMPopupBox::ShowToast(BMString::GetString(TurnsLeftText, turns)); });
    battle->OnAlarm.Subscribe(this, [this](const BattleAlarm& alarm) {
        // The box is missing if its template gave nothing, and a skipped battle shows no alarms.
        if (!alramBox || battle->skipBattle)
            return;
        if (alarm.alramType == WarningAlramType::WaitSkillTurn)
            alramBox->AddAlramWaitSkillTurn(alarm.alramStringID, alarm.turns);
        else
            alramBox->AddAlramActiveSkill(alarm.alramStringID);
    });
    battle->OnEnd.Subscribe(this, [this] { RunWith(this, ShowEnd()); });
}

void PlayBaseScene::Update()
{
    // Others play on in a live battle, whatever this player looks at. A scene that is being left plays no more.
    if (!battle || BMScene::isMoveScene() || (Clock::IsPaused() && !battle->route->IsLive()))
        return;
    CheckTimer();
    if (battle->skipBattle)
        PlaySkipped();
    else
        PlayQueuedSteps(*battle);
}

void PlayBaseScene::PlaySkipped()
{
    // Repeated in each frame, so the panel is hidden even if skipBattle turns true after the panel
    // was made.
    ShowPart(pannel, false);
    // The condition does the playing, so the body is empty. The loop ends after 20 plays or as
    // soon as PlayQueuedSteps returns false.
    for (int plays = 0; plays < SkippedPlaysPerFrame && PlayQueuedSteps(*battle); ++plays) {
    }
}

Sequence PlayBaseScene::SyncUnitActionPart(Ref<PlaySkillActionPacket> action, Ref<PlayTargetSkillPartPacket> part)
{
    // A unit without a figure, as in a skipped battle, has nothing to sync, and the step goes on
    // at once.
    if (const auto figure = UnitFigure::Of(battle->GetUnit(*action->skillUnit)))
        co_await figure->SyncUnitActionPart(part);
}

Sequence PlayBaseScene::Rest(float seconds)
{
    // Once a side is down, a rest of 2 seconds takes 0.6. Wait below keeps its full length.
    co_await Seconds(isFieldDecided ? seconds * DecidedRestShare : seconds);
}

Sequence PlayBaseScene::Wait(float seconds)
{
    co_await Seconds(seconds);
}

void PlayBaseScene::ChangeState(EPlayStepType step)
{
    const bool isActing = step == EPlayStepType::UnitAction;
    ShowPart(chainBlind, isActing);
    // The panel is there by now: DungeonStartSequence binds this method, and CreateControlPannel
    // has run before it.
    pannel->ChangeState(step);
    if (alramBox)
        alramBox->ChangeState(step);
    // The field only makes room for a panel that is there.
    if (isActing || !pannel->Object()->IsShown())
        BattleCamera::ShowAction();
    else
        BattleCamera::ShowControl(*battle);
}

void PlayBaseScene::OnClickStartBtn()
{
    ::OnClickStartBtn(*battle);
}

void PlayBaseScene::Puase()
{
    controls->Puase();
}

void PlayBaseScene::ApplicationPaused(bool paused)
{
    Log::Info("[TEST LOG] onApplicationPause event called, pause statue is {}", paused ? "True" : "False");
    // A hero's sheet has stopped it already. A battle that can't be given up would only say so.
    if (paused && battle && !Clock::IsPaused() && controls->CanBeGivenUp() &&
        !BMEvent::CheckSystemFunctionOff(SystemFunction::PauseInTheBackground) && BMUserInfo::IsPlayingSingleGame())
        Puase();
}

Sequence PlayBaseScene::ShowEnd()
{
    const bool hasWon = battle->dungeonClear == DungeonClear::Won;
    // A loss or a skipped battle is reported at once. A win that is shown is reported after the
    // pose, 2 + 3 = 5 seconds later.
    if (battle->skipBattle || !hasWon)
        GameEndCommon();
    if (battle->skipBattle)
        co_return;

    co_await Seconds(SecondsToPose);
    fieldUnits.Speak(battle->lastAttacker, LastWord(*battle, hasWon), /*soundDelayLock=*/false);
    // A loss has been reported above; only the last word was left to play.
    if (!hasWon)
        co_return;
    for (const auto& unit : battle->GetLiveUnit(TeamType::Ally))
        if (const auto figure = UnitFigure::Of(unit))
            figure->PlayUnitAnimation(EUnitAnimation::Win, {.loop = true});
    co_await Seconds(PoseSeconds);
    GameEndCommon();
}

void PlayBaseScene::GameEndCommon()
{
    // The changed slots are saved before the mode's end request, and both are repeated if the
    // report is sent again.
    const auto report = [this] {
        SaveSkillGameEnd();
        GameEnd();
    };
    // Only a live WorldArena battle isn't sent again after a login.
    const bool isLiveDuel = battle->route->IsLive() && battle->content == ContentsType::WorldArena;
    endReport.Send(report, /*againAfterLogin=*/!isLiveDuel);
}

void PlayBaseScene::SaveSkillGameEnd()
{
    // Without a changed slot no request goes out.
    if (const auto changed = GetChangedSkillSlots(*battle); !changed.empty())
        GameServer::ChangePartyReq(ToInt(BMUserInfo::ConvertPartyInfo(battle->currentPartType)), changed);
}

void PlayBaseScene::WinAtOnce()
{
    // The second check keeps a repeated press from deciding a battle whose end has been sent.
    if (BMFirebaseMessage::IsReal() || endReport.IsSent())
        return;
    DecideBattle(*battle, DungeonClear::Won);
    battle->Close();
    GameEndCommon();
}

void PlayBaseScene::SavePlayData()
{
    if (!BMFirebaseMessage::IsReal())
        ::SavePlayData(*battle);
}

void PlayBaseScene::TestLoadPlayData()
{
    if (BMFirebaseMessage::IsReal())
        return;
    // Set before the reload, and kept in the player state, which outlasts this scene.
    BMUserInfo::State().checkSaveGameData = true;
    BMScene::LoadScene(BMScene::CurrentScene(), {.stack = false, .refresh = true});
}
