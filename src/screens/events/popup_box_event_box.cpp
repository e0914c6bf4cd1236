/*
 * Builds a tab for each running event and shows either the calendar or the form of the chosen
 * event. Start makes the tabs first, since the calendar and the first choice both read them, and
 * then subscribes to the replies after which an alarm may differ. Select alone changes the choice:
 * it stores the index, asks for the form on the first visit and leaves the showing and hiding to
 * ShowSelected. A form comes later than it is asked for, so its arrival runs ShowSelected once
 * more.
 */
#include "content/rows/event_rows.h"
#include "data/rules/events/events.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_area.h"
#include "engine/ui/controls/toggle.h"
#include "framework/actions/day_refresh.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/popup_box_base.h"
#include "net/game_server/events.h"
#include "net/game_server/server_info.h"
#include "screens/events/event_box_tab.h"
#include "screens/events/event_calendar_form.h"
#include "screens/events/event_tabs.h"

namespace {

constexpr double ReplyLull = 0.3;
// Multiplied by the tab's place counted from one: the first face gets 0.01, the tenth 0.1.
constexpr double SecondsBetweenTabs = 0.01;

} // namespace

// The running events, each with a tab and the form that its row names. The usual box begins with a calendar.
class PopupBoxEventBox : public PopupBoxBase {
public:
    Link<Button> closeBtn;
    Link<SceneObject> dummyEventImage; // stands in for the calendar while no event is chosen
    Link<Toggle> calendarToggle;
    Link<EventCalendartFormUI> CalendarObj;
    Link<Toggle> tabDummy; // copied for each event
    Link<SceneObject> toggleBase, formBase;
    FIELDS_OF(PopupBoxBase, closeBtn, dummyEventImage, calendarToggle, CalendarObj, tabDummy, toggleBase, formBase)

    // Another popup's argument opens the usual box.
    void InitPopupbox(Ref<PopupBoxArg> boxArg) override
    {
        // With an argument of another type the default made with the member stays, so arg is never
        // null in Start.
        if (const auto own = boxArg.As<PBEventBox>())
            arg = own;
    }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        tabDummy->Object()->Show(false);
        calendarToggle->Object()->Show(!arg->calendarOff);

        for (auto& event : GatherEventTabs(arg->mainContainerIcon))
            MakeTab(std::move(event));
        if (!arg->calendarOff)
            OpenCalendar();
        else
            Select(tabs.empty() ? Calendar : 0);

        // Debounce waits for 0.3 s of quiet: replies at 0, 0.1 and 0.2 s lead to one update at
        // about 0.5 s. StartWith comes after it, so the first update doesn't wait.
        GameServer::OnGetAttendanceEventRewardAck()
            .Merge(GameServer::OnAttendanceEvent2RewardAck())
            .Merge(GameServer::OnCheckServerinfo()) // a new day may have come
            .Debounce(ReplyLull)
            .AsSignal()
            .StartWith()
            .Subscribe(this, [this] { UpdateAlarms(); });
        FollowEvents(this, arg, [icon = arg->mainContainerIcon] { return FirstEndOfEvents(icon); });
    }

private:
    // Larger than a tab index can be, so the bounds test in Select asks for no form and no tab
    // matches it in ShowSelected.
    static constexpr std::size_t Calendar = std::numeric_limits<std::size_t>::max();

    struct Tab {
        EventTab event;
        Link<Toggle> toggle;
        Link<SceneObject> form; // once it has been made
        bool isFormAsked = false;
    };

    void MakeTab(EventTab event)
    {
        const auto toggle = tabDummy->Object()->Copy(toggleBase)->Get<Toggle>();
        toggle->Object()->name = fmt::format("Event{}", event.window.eventListUID);
        toggle->Object()->Show(true);
        if (const auto face = toggle->Object()->Get<EventBoxTab>()) {
            face->initTab(*event.form.event);
            face->Appear(SecondsBetweenTabs * double(tabs.size() + 1));
        }
        // The index is taken before push_back and so is this tab's own. It stays right because
        // tabs are only added, never removed or reordered.
        toggle->OnPress().Subscribe(this, [this, index = tabs.size()] { Select(index); });
        tabs.push_back({std::move(event), toggle, {}});
    }

    void OpenCalendar()
    {
        std::vector<EventCalendar> windows;
        std::vector<std::int32_t> uids;
        for (const auto& tab : tabs) {
            // The UIDs of all tabs go to the calendar, but the windows only of those marked for
            // it.
            uids.push_back(tab.event.window.eventListUID);
            if (tab.event.isInCalendar)
                windows.push_back(tab.event.window);
        }
        CalendarObj->setEventList(std::move(windows), std::move(uids));
        CalendarObj->initCalendarForm();
        // The calendar names an event by its UID while Select wants an index, hence the search.
        // The scroll position falls as the index grows: of four tabs the first gives 0.75 and the
        // last 0.
        CalendarObj->OnTabWanted().Subscribe(this, [this](std::int32_t eventListUID) {
            const auto uidOf = [](const Tab& tab) { return tab.event.window.eventListUID; };
            const auto index = std::size_t(std::ranges::find(tabs, eventListUID, uidOf) - tabs.begin());
            Select(index);
            // The tab may be out of sight.
            toggleBase->GetAbove<ScrollArea>()->SetVerticalPosition(1 - float(index + 1) / float(tabs.size()));
        });
        calendarToggle->OnPress().Subscribe(this, [this] { Select(Calendar); });
        Select(Calendar);
    }

    void Select(std::size_t index)
    {
        selected = index;
        // The exchange marks the form as asked for before it arrives, so a second press in the
        // meantime doesn't make another.
        if (index < tabs.size() && !std::exchange(tabs[index].isFormAsked, true))
            MakeForm(index);
        ShowSelected();
        BMPopupBox::ClosePopupBox("PopupboxEventInfo"_popup);
    }

    // The form may arrive when another tab has been chosen.
    void MakeForm(std::size_t index)
    {
        BMResource::InstantiateEventFormObj(tabs[index].event.form.event->eventFormID)
            .Subscribe(this, [this, index](Link<SceneObject> form) {
                if (!form)
                    return;
                // Hidden before it is attached and filled; ShowSelected then shows it only if its
                // tab is still the chosen one.
                form->Show(false);
                form->SetParent(formBase);
                tabs[index].form = form;
                form->Get<EventFormUI>()->InitForm(tabs[index].event.form);
                ShowSelected();
            });
    }

    // Derives what is visible from selected, arg and the forms that have come, and changes none of
    // them, so it can be run again after each change.
    void ShowSelected()
    {
        dummyEventImage->Show(arg->calendarOff && selected == Calendar);
        CalendarObj->Object()->Show(!arg->calendarOff && selected == Calendar);
        calendarToggle->SetOn(selected == Calendar);
        for (std::size_t index = 0; index < tabs.size(); ++index) {
            tabs[index].toggle->SetOn(index == selected);
            if (tabs[index].form)
                tabs[index].form->Show(index == selected);
        }
    }

    void UpdateAlarms()
    {
        // An empty hasAlarm counts as no alarm. Otherwise it is called afresh on each update, and
        // its answer isn't kept.
        for (const auto& tab : tabs)
            if (const auto face = tab.toggle->Object()->Get<EventBoxTab>())
                face->SetAlram(tab.event.hasAlarm && tab.event.hasAlarm());
    }

    Ref<PBEventBox> arg = Ref<PBEventBox>::Make();
    std::vector<Tab> tabs;
    std::size_t selected = Calendar;
};
COMPONENT(PopupBoxEventBox)
