/*
 * Runs the day and week mission tabs of the first pass. Each tab button works out for itself
 * whether it is locked and whether it shows an alarm, and redraws the alarm when a mission is
 * claimed or bought off. The week screen gives its buttons the newest open week, keeps the chosen
 * week in currentOpenType, and passes that week to the list below. The day screen has a single
 * button and no choice to keep.
 */
#include "base/enums/bm_error.h"
#include "data/player/alarms.h"
#include "data/rules/shops/hero_passes.h"
#include "engine/ui/controls/toggle.h"
#include "framework/popups/error_popups.h"
#include "framework/text/bctm_pro.h"
#include "screens/hero_pass/hero_pass_tab.h"
#include "screens/hero_pass/pass_mission_list.h"
#include "screens/hero_pass/pass_progress.h"

// Stands above a list of missions: today's, or those of one week.
class PopupboxHeroPassMissionTabButton : public Component {
public:
    bool bDay = false;
    std::int32_t openType = 0; // its week
    Link<Toggle> btn;
    Link<SceneObject> alarm;
    Link<SceneObject> lockMark;
    Link<BCTMPro> dayText;
    Color activeColor = Color::White(), deactiveColor = Color::White();
    std::int32_t dayStringID = -1, weekStringID = -1;
    FIELDS_OF(Component, bDay, openType, btn, alarm, lockMark, dayText, activeColor, deactiveColor, dayStringID, weekStringID)

    // The newest week that is open.
    void SetWeekValue(std::int32_t week)
    {
        heroPassEventWeekValue = week;
        Draw();
    }

    // With 2 as the newest week, weeks 1 and 2 are open and week 3 is locked. A day tab is open
    // whatever the week value is.
    bool IsOpen() const { return bDay || openType <= heroPassEventWeekValue; }

protected:
    void Start() override
    {
        Draw();
        PassProgress::OnMission().Subscribe(this, [this] { InitAlarm(); });
    }

private:
    void Draw()
    {
        dayText->SetStringID(bDay ? dayStringID : weekStringID, IsOpen() ? activeColor : deactiveColor);
        dayText->SetText(openType);
        lockMark->Show(!IsOpen());
        InitAlarm();
    }

    void InitAlarm()
    {
        // A locked week shows no alarm, and its missions are not even asked about.
        alarm->Show(bDay ? BMUserInfo::IsAlarmHeroPassDayEvent() : IsOpen() && BMUserInfo::IsAlarmHeroPassWeekEvent(openType));
    }

    std::int32_t heroPassEventWeekValue = -1;
};
COMPONENT(PopupboxHeroPassMissionTabButton)

class HeroPassMissionDayUI : public HeroPassTab {
public:
    Link<PopupboxHeroPassMissionDayScrollView> scrollView;
    Link<PopupboxHeroPassMissionTabButton> tabButton;
    FIELDS_OF(HeroPassTab, scrollView, tabButton)

protected:
    void SetUp() override
    {
        tabButton->btn->SetOn(true);
        scrollView->UpdateUI();
    }
};
COMPONENT(HeroPassMissionDayUI)

// The weeks open one after the other, as the server hands out their missions.
class HeroPassMissionWeekUI : public HeroPassTab {
public:
    Link<PopupboxHeroPassMissionWeekScrollView> scrollView;
    std::int32_t maxWeek = 4;
    std::vector<Link<PopupboxHeroPassMissionTabButton>> tabButtons;
    FIELDS_OF(HeroPassTab, scrollView, maxWeek, tabButtons)

    void UpdateTabButton(std::int32_t week)
    {
        currentOpenType = week;
        MarkWeek();
        scrollView->UpdateUI(week);
    }

protected:
    void SetUp() override
    {
        const std::int32_t newest = BMResource::GetHeroPassMissionWeekGroup();
        for (const auto& tab : tabButtons) {
            tab->SetWeekValue(newest);
            // The tab is captured by value because the callback outlives this loop and its
            // reference.
            tab->btn->OnPress().Subscribe(this, [this, tab] {
                if (tab->IsOpen())
                    return UpdateTabButton(tab->openType);
                // The press may have changed the toggles, so the marks are put back to the week
                // that is still listed.
                MarkWeek();
                BMPopupBox::ShowClientError(BMError::Error_FiestaEventNotOpenNDayMissions);
            });
        }
        // The newest week may lie beyond the last tab: with maxWeek 4, a newest week of 6 selects
        // 4, and a newest week of 2 selects 2.
        UpdateTabButton(std::min(newest, maxWeek));
        PassProgress::OnChange().Subscribe(this, [this] { // a new week may have begun
            // Only the locks, colours and alarms are renewed. The chosen week stays, so the player
            // is not moved away from the list being read.
            for (const auto& tab : tabButtons)
                tab->SetWeekValue(BMResource::GetHeroPassMissionWeekGroup());
        });
    }

private:
    void MarkWeek()
    {
        for (const auto& tab : tabButtons)
            tab->btn->SetOn(tab->openType == currentOpenType);
    }

    std::int32_t currentOpenType = -1;
};
COMPONENT(HeroPassMissionWeekUI)
