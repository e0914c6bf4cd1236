/*
 * Takes a battle from the server's reply about its end to the result popup, or to the next battle
 * of a repeat series. Prepare subscribes Ended to the reply; Ended counts the battle into the
 * repeat record and then runs either StartNextOfSeries or Conclude. A series that stops between
 * battles also finishes through Conclude, so result and summary are shown from one place. The
 * repeat record lies in the player's state and not in the scene, which is how the counts carry
 * over when the scene is reloaded for the next battle.
 */
#include "battle/modes/dungeon_battle_scene.h"

#include "battle/core/battle.h"
#include "battle/scene/battle_controls.h"
#include "data/player/player_state.h"
#include "data/player/records/dungeon_repeat_play.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "engine/flow/clock.h"
#include "framework/actions/day_refresh.h"
#include "framework/actions/notices.h"
#include "framework/popup_args/battle.h"
#include "framework/popup_args/dungeon_result.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/dungeons.h"
#include "net/session/br_net_game_server.h"

namespace {

constexpr double SecondsAfterADefeat = 3;
constexpr double SecondsToOpenMessage = 0.2;
constexpr double SecondsToStop = 15;

DungeonRepeatPlay& Series()
{
    return *BMUserInfo::State().dungeonRepeatPlayInfo;
}

// The figures are copied before Clear wipes the record. It has to be cleared here, or the next
// series would start with these counts.
void EndSeries()
{
    const auto summary = Ref<PBDungeonRepeatResult>::Make();
    summary->repeatCount = Series().repeatCount;
    summary->repeatPlayCount = Series().playCount;
    summary->repeatReward = Series().rewards;
    summary->winCount = Series().winCount;
    summary->loseCount = Series().loseCount;
    BMPopupBox::ShowPopupBox(summary);
    Series().Clear();
}

} // namespace

Stream<DungeonBattleScene::Rewards> DungeonBattleScene::OnEndReply() const
{
    return GameServer::OnDungeonEnd();
}

Stream<std::int32_t> DungeonBattleScene::OnStartReply() const
{
    return GameServer::OnDungeonStart();
}

void DungeonBattleScene::Prepare()
{
    // First lets one reply through. A second one would count the battle twice and start a second
    // sequence beside the first.
    OnEndReply().First().Subscribe(this, [this](const Rewards& rewards) { Ended(rewards); });
}

bool DungeonBattleScene::IsInSeries() const
{
    return battle->repeatStatus != ERepeatStatus::None;
}

void DungeonBattleScene::Ended(const Rewards& rewards)
{
    endReport.Answered();
    if (IsInSeries()) {
        // Anything but a victory is passed as false, a battle that was given up included.
        Series().AddWinLoseCount(battle->dungeonClear == DungeonClear::Won);
        Series().AddCountAndReward(rewards);
    }
    // Asked after the counting, so that IsEnded already knows of this battle.
    if (IsInSeries() && battle->repeatStatus == ERepeatStatus::Repeat && !Series().IsEnded())
        Run(StartNextOfSeries(rewards));
    else
        Run(Conclude(rewards));
}

// A start that fails, as for want of tickets, ends the series with this battle. So does a stop: whoever is being asked about it
// has some time to answer. But the question also tells how the series stands, and may have been left open for the night.
Sequence DungeonBattleScene::StartNextOfSeries(Rewards rewards)
{
    controls->LockAutoAndRepeat();
    if (DayRefresh::IsDue()) // the next battles count for the new day
        BRNetGameServer::Instance().CheckServerInfoReq();
    co_await NextFrame();
    if (battle->dungeonClear != DungeonClear::Won)
        co_await Seconds(SecondsAfterADefeat);
    // The deadline is fixed once, when the lambda is made, and runs on the real clock. A question
    // still open after 15 seconds is closed below and the series goes on.
    co_await Until([end = Clock::RealTime() + ToMicros(SecondsToStop)] {
        return Clock::RealTime() > end || !BMPopupBox::CheckPopupBox("PopupboxDungeonRepeatStop"_popup);
    });
    BMPopupBox::ClosePopupBox("PopupboxDungeonRepeatStop"_popup);
    // Read again, because the status may have changed while the sequence was waiting.
    if (battle->repeatStatus != ERepeatStatus::Repeat)
        co_return co_await Conclude(rewards);
    // The failure handler copies the rewards, since this sequence and its parameter are gone by
    // the time it runs.
    start.Send(
        this, [&] { SendStartAgain(); }, OnStartReply(), BMScene::ReloadScene, [this, rewards] { Run(EndEarly(rewards)); });
}

Sequence DungeonBattleScene::EndEarly(Rewards rewards)
{
    co_await AwaitMessageRead();
    co_await Conclude(rewards);
}

// It opens in a later frame.
Sequence DungeonBattleScene::AwaitMessageRead()
{
    // Without this pause the popup count could still be 0, and the wait below would end before the
    // message is there.
    co_await RealSeconds(SecondsToOpenMessage);
    co_await Until([] { return BMPopupBox::GetCountActivePopupbox() == 0; });
}

Sequence DungeonBattleScene::Conclude(Rewards rewards)
{
    BMPopupBox::ClosePopupBox("PopupboxDungeonRepeatStop"_popup);
    co_await BeforeResult(rewards);
    ShowResult(rewards);
    AfterResult();
}

void DungeonBattleScene::ShowResult(const Rewards& rewards)
{
    const auto result = Ref<PBDungeonResult>::Make();
    result->dungeonID = battle->dungeonID;
    result->dungeonName = BMContents::DungeonName(result->dungeonID);
    result->clear = battle->dungeonClear == DungeonClear::Won;
    result->isBossStage = result->clear && battle->IsBossStage(); // a mode may call every end a victory
    result->listResource = rewards;
    SetUpResult(*result);
    BMPopupBox::ShowPopupBox(result);
    BMUserInfo::ShowWaitingRankUp();
    if (IsInSeries())
        EndSeries();
}
