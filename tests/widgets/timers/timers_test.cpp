#include "base/records/account/br_season_value.h"
#include "data/player/seasons.h"
#include "data/player/server_time.h"
#include "support/widget_test.h"
#include "widgets/timers/reset_timer_ui.h"
#include "widgets/timers/timer_button.h"
#include "widgets/timers/timer_ui.h"

using testing::ElementsAre;

namespace {

class Timers : public WidgetTest {
protected:
    static DateTime In(double seconds) { return BMUserInfo::GetTime().AddSeconds(seconds); }
};

TEST_F(Timers, TheyShowWhatIsLeftAndNeverLessThanZero)
{
    const auto hours = Place("common", "TimerUI");
    const auto days = Place("common", "DayTimerUI");
    const auto season = Place("common", "SeasonTimerUI");
    Frames();
    EXPECT_EQ(TextsOf(hours), "");
    EXPECT_EQ(TextsOf(season), "d h m left");

    const struct {
        double seconds;
        const char *hours, *days, *season;
    } cases[] = {{(26 * 60 + 3) * 60 + 4, "26:03:04", "1d 02:03:04", "1d 2h 3m left"},
                 {0.5, "00:00:00", "0d 00:00:00", "0d 0h 0m left"},
                 {-90'000, "00:00:00", "0d 00:00:00", "0d 0h 0m left"}};
    for (const auto& one : cases) {
        const DateTime end = In(one.seconds + 1);
        hours->Get<TimerUI>()->SetTime(end);
        days->Get<TimerUI>()->SetTime(end);
        BMUserInfo::AddSeasonValue(Ref<BRSeasonValue>::Of({.iSeasonType = ToInt(SeasonType::Weekly), .tmEndDate = end}));
        Pass(1);
        EXPECT_EQ(TextsOf(hours), one.hours);
        EXPECT_EQ(TextsOf(days), one.days);
        EXPECT_EQ(TextsOf(season), one.season);
        EXPECT_EQ(hours->Get<TimerUI>()->IsTimeOver(), one.seconds < 0);
    }
}

TEST_F(Timers, TheLabelsTakeTurnsUntilTheTimerIsStoppedForGood)
{
    const auto timer = Place("common", "TimerUI")->Get<TimerUI>();
    timer->SetTime(In(100));
    Frames();
    EXPECT_TRUE(timer->timerEffect->IsShown() && !timer->textTimer->IsShown());
    Pass(1);
    EXPECT_TRUE(!timer->timerEffect->IsShown() && timer->textTimer->IsShown());

    timer->Stop();
    Pass(1);
    EXPECT_EQ(TextsOf(timer->Object()), "00:00:00");
    timer->SetTimerText(1, 2, 3);
    timer->SetTime(In(100));
    Pass(2);
    EXPECT_EQ(TextsOf(timer->Object()), "01:02:03");
}

TEST_F(Timers, ARechargeEndsOnceAndItsListenerMayBeginTheNext)
{
    const auto timer = Place("common", "ResetTimerUI")->Get<ResetTimerUI>();
    timer->SetResetTime(60, In(0), true);
    Frames();
    EXPECT_EQ(TextsOf(timer->Object()), "Full");
    timer->SetResetTime(60, In(0), false);
    timer->SetResetTime(60, In(0), true);
    EXPECT_EQ(TextsOf(timer->Object()), "Full") << "it filled up before its time";

    int ends = 0;
    timer->OnResetTimerUI().Subscribe(&lifetime, [&] {
        if (++ends == 1)
            timer->SetResetTime(3700, BMUserInfo::GetTime(), false);
    });
    timer->SetResetTime(60, In(-58), false);
    EXPECT_EQ(TextsOf(timer->Object()), "00:02");
    Pass(2.1);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(TextsOf(timer->Object()), "61:40");

    timer->SetResetTime(1, BMUserInfo::GetTime(), false);
    Pass(5);
    EXPECT_EQ(ends, 2);
    EXPECT_EQ(TextsOf(timer->Object()), "Full");

    timer->SetResetTime(60, In(-61), false);
    EXPECT_EQ(TextsOf(timer->Object()), "00:30") << "the refill has not come, and is asked for again";
    Pass(31);
    EXPECT_EQ(ends, 3);
}

TEST_F(Timers, AButtonCountsDownPulsesAndTimesOutOnce)
{
    const auto button = Place("common", "TimerButton")->Get<TimerButton>();
    int timeOuts = 0;
    button->OnTimeOut().Subscribe(&lifetime, [&] { ++timeOuts; });
    button->Init(4);
    Pass(0.5);
    button->Init();
    std::vector<std::string> pulses;
    for (int second = 0; second < 16; ++second) {
        Pass(0.1);
        if (button->timerTextForAni->IsShown())
            pulses.push_back(button->timerTextForAni->text()->Text());
        EXPECT_EQ(timeOuts, 0);
        Pass(0.9);
    }
    Frames();
    EXPECT_THAT(pulses, ElementsAre("15", "10", "5", "3", "2", "1", "0"));
    EXPECT_EQ(timeOuts, 1);

    button->Init(1);
    button->StopTimer();
    Pass(3);
    EXPECT_EQ(timeOuts, 1);

    button->Init(1);
    Frames();
    button->Object()->Destroy(); // in the middle of a pulse
    Pass(3);
}

} // namespace
