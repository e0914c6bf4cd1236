/*
 * Carries a series of skipped boss battles from scene to scene. The tallies are kept in the player
 * state, so they outlast the component, which starts anew with each scene. Count adds the ended
 * battle and either reloads the scene or lets Judge close the series. With enough wins, the server
 * is asked for the time of one play, the player chooses a number of plays, and a second request
 * sends them off. Leaving for the floor or the bosses clears the series.
 */
#include "battle/modes/boss_fast_repeat.h"

#include "battle/core/battle.h"
#include "battle/core/play_base_team.h"
#include "content/tables/constants.h"
#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "data/player/records/dungeon_repeat_play.h"
#include "data/rules/events/event_lookups.h"
#include "data/rules/heroes/game_speed.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/tweens.h"
#include "framework/popup_args/confirm.h"
#include "framework/popup_args/dungeons.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/message_popups.h"
#include "framework/scene_args/dungeons.h"
#include "framework/scenes/bm_scene.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/boss_dungeons.h"
#include "net/protocol/game/boss_dungeons.h"
#include "widgets/dungeons/boss_dungeon_icon.h"

COMPONENT(BossFastRepeat)

namespace {

constexpr std::int32_t NoPlayTimeText = 34140;
constexpr std::int32_t CancelledText = 34151;
constexpr std::int32_t TooFewWinsText = 34153;
constexpr std::int32_t MiscountedText = 35177;

constexpr double CancelPressSeconds = 2;
constexpr double SlideSeconds = 0.8;

DungeonRepeatFastPlay& Series()
{
    return *BMUserInfo::State().dungeonRepeatFastPlayInfo;
}

void LeaveTo(const Ref<SABossDungeon>& choice)
{
    // Cleared before the load, so that the next scene finds no running series.
    Series().Clear();
    BMScene::LoadScene(choice, {.stack = false});
}

void LeaveToFloor()
{
    LeaveTo(Ref<SABossDungeon>::Make(BMUserInfo::State().SelectDungeon));
}

void LeaveToBosses()
{
    LeaveTo(Ref<SABossDungeon>::Make());
}

// The event says by how many percent the server's time may fall short of the client's.
bool IsPlausible(std::int32_t serverSeconds)
{
    const std::int32_t tolerance = BMEvent::CheckAdventure5021(ToInt(ContentsType::BossDungeon)).value_or(0);
    const double own =
        BMResource::GetBackplayTimeCalc(Series().chainCount, Series().winCount, Series().dieCount, Series().partyMaxCount);
    // With a tolerance of 10 and an own estimate of 200 seconds, a server time of 180 passes and
    // 179 does not. A server time above the estimate passes too, since the difference is then
    // negative. A tolerance below 1, as when there is no event, turns the check off.
    return tolerance < 1 || own - serverSeconds <= own * tolerance / 100;
}

void Slide(Link<SceneObject> object, float heights)
{
    Tweens::MoveY(object, object->transform.Size().y * heights, SlideSeconds).SetEase(Ease::OutSine);
}

} // namespace

void BossFastRepeat::Start()
{
    Cover(Series().IsRepeat());
    skipBattleCancleBtn->OnPress().ThrottleFirst(CancelPressSeconds).Subscribe(this, [this] { Cancel(); });
}

void BossFastRepeat::Cover(bool isSkipped)
{
    Object()->Show(isSkipped);
    // playCount holds the finished battles, so after 3 of them the cover shows 4. Count passes the
    // plain number, because it has added the ended battle by then.
    ShowProgress(Series().playCount + 1);
    bossIcon->InitBossInfo(BMUserInfo::State().SelectDungeon);
}

void BossFastRepeat::ShowProgress(std::int32_t battleNumber)
{
    progressText->SetText(battleNumber, Series().repeatCount, Series().winCount, BMResource::GetPRAXIMOMinWinCount());
}

// The battle stands still once the scene is being left.
void BossFastRepeat::Cancel()
{
    // The scene's back action also comes here, without the button's throttle, so these guards must
    // stop repeated calls by themselves.
    if (bCancleSkip || !skipBattleCancleBtn->IsUsable() || BMScene::isMoveScene())
        return;
    // Keeps a battle that ends while the scene is being left from being counted.
    bCancleSkip = true;
    LeaveToFloor();
    BMPopupBox::ShowMessage(BMString::GetString(CancelledText));
}

void BossFastRepeat::Count(const Battle& ended)
{
    if (bCancleSkip)
        return;
    if (!Series().IsRepeat())
        return LeaveToFloor();

    const bool hasWon = ended.dungeonClear == DungeonClear::Won;
    // Both tallies are updated before IsEnded and CheckFail are asked, so the decision includes
    // this battle.
    Series().AddWinLoseCount(hasWon);
    Series().AddPlayCount();
    // Chains and fallen units are added for won battles alone, so the totals sent later describe
    // the wins. The chains are those of every team.
    if (hasWon) {
        std::int32_t chains = 0;
        for (const auto& team : ended.teamInfo)
            chains += team->realChainUseCount;
        Series().AddCount(chains, ended.GetDieTeamUnitCount(ended.myTeam));
    }

    ShowProgress(Series().playCount);
    // This also blocks Cancel, which tests the button, once the battle is counted.
    skipBattleCancleBtn->SetUsable(false);
    if (Series().IsEnded() || Series().CheckFail())
        Judge();
    else
        BMScene::ReloadScene();
}

void BossFastRepeat::Judge()
{
    BMUnit::SetCurrentGameSpeed(1);
    // The count is tested before the wins: 11 plays in a series of 10 lead to the bosses even if
    // enough were won.
    if (Series().repeatCount < Series().playCount)
        TellAndLeave(MiscountedText, LeaveToBosses);
    else if (Series().winCount < BMResource::GetPRAXIMOMinWinCount())
        TellAndLeave(TooFewWinsText, LeaveToFloor);
    else
        AskForPlayTime();
}

void BossFastRepeat::AskForPlayTime()
{
    const DungeonRepeatFastPlay& series = Series();
    request.Send(
        this,
        [&] {
            GameServer::DungeonAdventureCalcReq(BMUserInfo::State().SelectDungeon, series.chainCount, series.repeatCount,
                                                series.winCount, series.partyMaxCount, series.dieCount);
        },
        GameServer::OnDungeonAdventureCalcAck(), [this](std::int32_t seconds) { OfferBackgroundRun(seconds); },
        [this] { TellAndLeave(NoPlayTimeText, LeaveToBosses); });
}

void BossFastRepeat::OfferBackgroundRun(std::int32_t secondsForOnePlay)
{
    // A time of 0 is still accepted here. The series is tested again because it may have been
    // cleared while the request was under way.
    if (secondsForOnePlay < 0 || !Series().IsRepeat())
        return TellAndLeave(NoPlayTimeText, LeaveToBosses);
    // The sign gives the direction: the cover and the button slide opposite ways, each by
    // multiples of its own height.
    Slide(skipBattleImage, 2);
    Slide(skipBattleCancleBtn->Object(), -20);

    const auto question = Ref<PBBackGroundRepeatSet>::Make();
    question->dungeonID = BMUserInfo::State().SelectDungeon;
    question->dungeonClearTimeSec = secondsForOnePlay;
    question->cancleCallback.Subscribe(this, [] { LeaveToFloor(); });
    // The time is captured by value, so the one that was offered is also the one that is checked
    // and sent.
    question->repeatCallback.Subscribe(
        this, [this, secondsForOnePlay](std::int32_t plays) { StartBackgroundRun(plays, secondsForOnePlay); });
    BMPopupBox::ShowPopupBox(question);
}

void BossFastRepeat::StartBackgroundRun(std::int32_t plays, std::int32_t secondsForOnePlay)
{
    // Choosing no plays is treated like declining.
    if (plays < 1)
        return LeaveToFloor();
    if (!IsPlausible(secondsForOnePlay))
        return TellAndLeave(NoPlayTimeText, LeaveToBosses);

    // Success and failure both end at the bosses, so the series is cleared either way.
    request.Send(
        this,
        [&] {
            GameServer::DungeonAdventureSendReq(BMUserInfo::State().SelectDungeon, plays, secondsForOnePlay,
                                                fmt::format("wins {}", Series().winCount));
        },
        GameServer::OnDungeonAdventureSendAck(), [] { LeaveToBosses(); }, LeaveToBosses);
}

void BossFastRepeat::TellAndLeave(std::int32_t text, void (*leave)())
{
    BMPopupBox::ShowMessage(BMString::GetString(text))->subjectConfirm.Subscribe(this, [leave] { leave(); });
}
