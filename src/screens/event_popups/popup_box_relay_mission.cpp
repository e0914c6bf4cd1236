/*
 * Runs a relay of mission groups, where a group opens once the one before it is wholly cleared.
 * IsGroupOpen is the one rule behind the tab colours, the lock over the list and the group shown
 * at the start. Choosing a tab goes through UpdateTabButton, which marks the tabs and has the
 * scroll view collect the missions of that group. The rows extend the shared mission row with the
 * relay's claim rule, a second claim button and a way to the scene of the mission.
 */
#include "base/enums/rewards/eevent.h"
#include "base/records/events/br_event_info.h"
#include "data/player/alarms.h"
#include "data/rules/events/event_list.h"
#include "data/rules/events/event_lookups.h"
#include "data/rules/missions/missions.h"
#include "engine/ui/controls/button.h"
#include "framework/actions/day_refresh.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"
#include "screens/event_popups/day_missions.h"
#include "widgets/missions/mission_move_scene_button.h"
#include "widgets/missions/mission_state.h"

namespace {

// The first group has none before it.
bool IsGroupOpen(std::int32_t group)
{
    // Group 3 opens when all of group 2 is clear; 1 and below need nothing.
    return group <= 1 || BMMission::CheckAllClearRelayMissionGroup(group - 1);
}

std::optional<DateTime> EndOfTheRelay()
{
    const auto events = BMEvent::TryGetEventTime(EventKind::MissionRelay);
    // Without an event there is no end; with several, the first one's end counts.
    return events.empty() ? std::nullopt : std::optional(events.front()->tmEnd);
}

} // namespace

class PopupboxRelayMissionScrollViewItem : public DayMissionRow {
public:
    Link<Button> receiveBtn2;                  // optional
    Link<MissionMoveSceneButton> moveSceneBtn; // optional
    Link<SceneObject> completeObj2;
    FIELDS_OF(DayMissionRow, receiveBtn2, moveSceneBtn, completeObj2)

protected:
    void Start() override
    {
        DayMissionRow::Start();
        // The base has wired receiveBtn. This one gets the same handler, so either button claims.
        if (receiveBtn2)
            ClaimOnPress(receiveBtn2);
    }

    // Decides both whether a press claims and whether the buttons are usable.
    bool IsClaimable() const override { return BMMission::CheckClearRelayMission(missionInfo); }

    void ShowState(const MissionState& state) override
    {
        DayMissionRow::ShowState(state);
        completeObj2->Show(state.isReceived);
        for (const auto& button : {receiveBtn, receiveBtn2}) {
            // A cleared mission shows its claim buttons even while IsClaimable says no; they are
            // then visible but not usable.
            ShowPart(button, state.isClear);
            if (button)
                button->SetUsable(IsClaimable()); // a later leg waits for its turn
        }
        if (!moveSceneBtn)
            return;
        moveSceneBtn->Init(*state.mission);
        moveSceneBtn->Object()->Show(!state.isClear && !state.isReceived);
    }
};
COMPONENT(PopupboxRelayMissionScrollViewItem)

class PopupboxRelayMissionScrollView : public StripedMissionList<PopupboxRelayMissionScrollViewItem> {
public:
    Link<SceneObject> lockObj; // lies over a group whose turn has not come
    FIELDS_OF(StripedMissionList, lockObj)

    void UpdateUI(std::int32_t group)
    {
        // A closed group is still listed; the lock only lies over it.
        lockObj->Show(!IsGroupOpen(group));
        ShowMissions(DayMissions::OpeningWith(MissionType::RelayMissionEvent, MissionOpenType::RelayMission, group));
    }
};
COMPONENT(PopupboxRelayMissionScrollView)

class PopupboxRelayMissionTabButton : public DayMissionTab {
public:
    FIELDS_OF(DayMissionTab)

protected:
    bool IsOpen() const override { return IsGroupOpen(openType); }
    bool HasClaimable() const override { return BMUserInfo::IsAlarmRelayMissionTab(openType); }
};
COMPONENT(PopupboxRelayMissionTabButton)

// Missions in groups, each of which can be claimed once the one before it has been. It opens on the last one that is open.
class PopupBoxRelayMission : public PopupBoxBase {
public:
    Link<Button> closeBtn;
    Link<PopupboxRelayMissionScrollView> scrollView;
    std::vector<Link<PopupboxRelayMissionTabButton>> tabButtons;
    FIELDS_OF(PopupBoxBase, closeBtn, scrollView, tabButtons)

    void UpdateTabButton(std::int32_t group)
    {
        DayMissions::MarkTab(tabButtons, group);
        scrollView->UpdateUI(group);
    }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        if (!BMEvent::CheckRelayMission())
            return CloseSelf(); // it has ended while this was loaded
        for (const auto& tab : tabButtons)
            tab->btn->OnPress().Subscribe(this, [this, tab] { UpdateTabButton(tab->openType); });
        // With groups 1 to 3 open out of 5, this ends at 3. The order of the tabs does not matter,
        // and without an open tab it stays at 1.
        std::int32_t current = 1;
        for (const auto& tab : tabButtons)
            if (IsGroupOpen(tab->openType))
                current = std::max(current, tab->openType);
        UpdateTabButton(current);
        // The function itself is handed over, not its result, so the end can be asked for afresh.
        FollowEvents(this, PopupBoxArg::empty, EndOfTheRelay);
    }
};
COMPONENT(PopupBoxRelayMission)
