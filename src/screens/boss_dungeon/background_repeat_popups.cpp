#include "battle/core/test_tools.h"
#include "content/tables/constants.h"
#include "data/player/player_state.h"
#include "data/player/records/dungeon_repeat_play.h"
#include "data/player/server_time.h"
#include "engine/ui/graphics/label.h"
#include "framework/extensions/numbers.h"
#include "framework/popup_args/dungeons.h"
#include "widgets/cells/post_resource_reward_scroll_view.h"
#include "widgets/dungeons/boss_dungeon_icon.h"
#include "widgets/popups/repeat_count_popup.h"
#include "widgets/timers/timer_ui.h"

namespace {

void ShowTime(BCTMPro& label, std::int64_t seconds)
{
    const TimeSpan time = TimeSpan::FromSeconds(seconds);
    label.SetText(time.Hours(), time.Minutes(), time.Seconds());
}

std::string TestersLine(const DungeonRepeatFastPlay& series)
{
    return fmt::format(
        "chainCount:{} repeatCount:{} partyMaxCount:{} winCount:{} deadCount:{} ClientCalctime:{}", series.chainCount,
        series.repeatCount, series.partyMaxCount, series.winCount, series.dieCount,
        BMResource::GetBackplayTimeCalc(series.chainCount, series.winCount, series.dieCount, series.partyMaxCount));
}

} // namespace

// Asks how many battles the team is to fight while the player is away, and tells how long that takes.
class PopupboxBackGroundRepeatSet : public RepeatCountPopup {
public:
    Link<BCTMPro> oneclearTime, completeTime;
    Link<Label> qaCount;
    Link<Button> closeBtn;
    Link<BossDungeonIcon> bossIcon;
    FIELDS_OF(RepeatCountPopup, oneclearTime, completeTime, qaCount, closeBtn, bossIcon)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBBackGroundRepeatSet>(boxArg); }
    void ClosePopup() override { (isConfirmed ? arg->repeatCallback : arg->cancleCallback).Publish(chooser->count.Value()); }

protected:
    void Start() override
    {
        bossIcon->InitBossInfo(arg->dungeonID);
        ShowTime(*oneclearTime, arg->dungeonClearTimeSec);
        qaCount->Object()->Show(AreTestToolsOn());
        qaCount->SetText(TestersLine(*BMUserInfo::State().dungeonRepeatFastPlayInfo));

        OfferPlaysOf(arg->dungeonID);
        chooser->count.Subscribe(
            this, [this](std::int32_t count) { ShowTime(*completeTime, std::int64_t{count} * arg->dungeonClearTimeSec); });
        AnswerOnPress(okBtn, [this] {
            isNotClose = false;
            isConfirmed = true;
        });
        for (const auto& button : {cancelBtn, closeBtn})
            CloseOnPress(button, [this] { isNotClose = false; });
    }

private:
    Ref<PBBackGroundRepeatSet> arg;
    bool isConfirmed = false;
};
COMPONENT(PopupboxBackGroundRepeatSet)

// How far such a run has come. It offers to stop it.
class PopupboxBackGroundRepeatStop : public PopupBoxBase {
public:
    Link<BCTMPro> remainRepeatCount;
    Link<Button> repeatStopBtn, cancelBtn;
    Link<TimerUI> timer;
    Link<BossDungeonIcon> bossIcon;
    FIELDS_OF(PopupBoxBase, remainRepeatCount, repeatStopBtn, cancelBtn, timer, bossIcon)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBBackGroundRepeatStop>(boxArg); }

protected:
    void Start() override
    {
        bossIcon->InitBossInfo(arg->dungeonID);
        AnswerOnPress(repeatStopBtn, [this] { arg->repeatStopCallback.Publish(0); });
        CloseOnPress(cancelBtn);
        timer->SetTime(arg->endTime);
        Interval(1).StartWith().Subscribe(this, [this] { UpdateText(); });
    }

private:
    void UpdateText()
    {
        const DateTime now = BMUserInfo::GetTime();
        if (arg->endTime < now)
            timer->Stop();
        const std::int64_t seconds = (std::min(now, arg->endTime) - arg->startTime).TotalSeconds();
        const std::int64_t plays = arg->oneClearTimeSec > 0 ? std::max<std::int64_t>(seconds, 0) / arg->oneClearTimeSec : 0;
        remainRepeatCount->SetText(plays, BromExtentions::ValueToString(arg->repeatCount));
    }

    Ref<PBBackGroundRepeatStop> arg;
};
COMPONENT(PopupboxBackGroundRepeatStop)

// What such a run has brought.
class PopupboxBackGroundRepeatResult : public PopupBoxBase {
public:
    Link<Button> okBtn;
    Link<BCTMPro> repeatCount, returnCount;
    Link<ResourceRewardScrollView> scrollView, postScrollView;
    Link<SceneObject> returnObj;
    Link<BossDungeonIcon> bossIcon;
    FIELDS_OF(PopupBoxBase, okBtn, repeatCount, returnCount, scrollView, postScrollView, returnObj, bossIcon)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBBackGroundRepeatResult>(boxArg); }

protected:
    void Start() override
    {
        bossIcon->InitBossInfo(arg->dungeonID);
        CloseOnPress(okBtn);
        returnObj->Show(arg->returnTicketCount >= 1);
        returnCount->SetText(arg->returnTicketCount);
        repeatCount->SetText(arg->repeatPlayCount);
        ShowSplitRewards(arg->repeatReward, scrollView, postScrollView);
    }

private:
    Ref<PBBackGroundRepeatResult> arg;
};
COMPONENT(PopupboxBackGroundRepeatResult)
