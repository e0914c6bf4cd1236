#pragma once

#include "framework/lists/row_scroll_view.h"
#include "framework/popup_args/events.h"

class BCTMPro;
class Button;
class Image;
class Toggle;
struct EventList;

// The columns of the week around a day, Sunday first, that an event covers. None if it lies in another week.
struct WeekColumns {
    std::int32_t first = 0;
    std::int32_t last = 0;

    bool operator==(const WeekColumns&) const = default;
    static std::optional<WeekColumns> Of(const EventCalendar& event, DateTime now);
};

// An event as a bar across the days of this week. A press tells more of it.
class EventCalendarScrollViewItem : public Component {
public:
    Link<SceneObject> backObj;
    Link<Image> imageLine, iconImage;
    Link<Button> infoBtn;
    Link<BCTMPro> titleText;
    Link<SceneObject> arrowObj; // shown while the event's bubble is open
    FIELDS_OF(Component, backObj, imageLine, iconImage, infoBtn, titleText, arrowObj)

    void Init(const EventCalendar& entry, std::int32_t index);

    EventCalendar eventInfo;

private:
    void Place(WeekColumns columns);
};

class EventCalendarScrollView : public RowScrollView<EventCalendarScrollViewItem, EventCalendar> {
public:
    FIELDS_OF(RowScrollView)

protected:
    void InitFirstItem(Link<SceneObject> bar) override;
};

// The calendar of the event box: all events that the server has announced, or those that have a tab in this box.
class EventCalendartFormUI : public Component {
public:
    Link<EventCalendarScrollView> scrollView;
    Link<SceneObject> todayMark;
    Link<Toggle> toggleAllEvent, toggleUserEvent;
    FIELDS_OF(Component, scrollView, todayMark, toggleAllEvent, toggleUserEvent)

    // The events of this box, and the uids of all that have a tab there.
    void setEventList(std::vector<EventCalendar> events, std::vector<std::int32_t> tabs)
    {
        userEventList = std::move(events);
        tabUIDs = std::move(tabs);
    }
    void initCalendarForm();
    void initCalendarFormUser();

    // An event's tab is asked for, by its uid.
    Stream<std::int32_t> OnTabWanted() const { return tabWanted; }

protected:
    void Start() override;

private:
    void List(std::vector<EventCalendar> events);
    void ToggleBubble(Link<EventCalendarScrollViewItem> bar);

    std::vector<EventCalendar> userEventList;
    std::vector<std::int32_t> tabUIDs;
    DateTime today; // when the list was made
    Subject<std::int32_t> tabWanted;
};
