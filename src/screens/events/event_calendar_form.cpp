/*
 * Draws events as bars across the seven days of the current week. The two toggles choose between
 * the events that the server announces and those given to setEventList; both ways lead through
 * List, which filters, sorts and hands them to the scroll view. Each bar then works out its
 * columns with WeekColumns::Of. A press on a bar opens or closes a bubble, through which the
 * event's tab can be asked for.
 */
#include "screens/events/event_calendar_form.h"

#include "base/enums/rewards/eevent.h"
#include "base/records/events/br_event_info.h"
#include "content/rows/event_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/server_time.h"
#include "data/rules/events/event_arguments.h"
#include "data/rules/events/event_list.h"
#include "data/rules/events/events.h"
#include "engine/core/sort.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/graphics/image.h"
#include "framework/extensions/times.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/server_info.h"
#include "screens/events/event_box_tab.h"
#include "widgets/cells/cell_parts.h"

COMPONENT(EventCalendarScrollViewItem)
COMPONENT(EventCalendarScrollView)
COMPONENT(EventCalendartFormUI)

namespace {

constexpr std::int32_t DaysInWeek = 7;
constexpr std::int32_t FirstColumnOfTheRightHalf = 4;

constexpr std::array<std::string_view, 8> LineColors{"#ffc425", "#3873e2", "#ff4ac6", "#51d8ff",
                                                     "#cddbff", "#00ffcc", "#fff459", "#14a2e7"};

// In an announcement Arg3 holds the uid of the event list row, Arg1 the start and Arg2 the end. A
// date that can't be parsed becomes a default DateTime instead of stopping the list.
EventCalendar Announced(const BREventInfo& event)
{
    return {BMEvent::ArgumentToInt(event.Arg3), DateTime::Parse(event.Arg1).value_or(DateTime()),
            DateTime::Parse(event.Arg2).value_or(DateTime())};
}

// The end itself no longer counts, so an event that ends at midnight does not cover the day that
// begins then. The start is the lower bound, which keeps an event of no length on its first day.
DateTime LastMomentOf(const EventCalendar& event)
{
    return std::max(event.tmStart, BromExtentions::LastMomentBefore(event.tmEnd));
}

} // namespace

std::optional<WeekColumns> WeekColumns::Of(const EventCalendar& event, DateTime now)
{
    // Goes back to the Sunday that began this week: on a Wednesday, day 3, that is three days
    // earlier.
    const DateTime sunday = now.Date().AddDays(-now.DayOfWeek());
    const DateTime lastMoment = LastMomentOf(event);
    if (lastMoment < sunday || event.tmStart >= sunday.AddDays(DaysInWeek))
        return std::nullopt;
    // Clamped to the week. An event from last Friday to this Tuesday gives -2 and 2, hence columns
    // 0 to 2; one that runs on into next week ends at column 6.
    return WeekColumns{std::max((event.tmStart - sunday).Days(), 0), std::min((lastMoment - sunday).Days(), DaysInWeek - 1)};
}

void EventCalendarScrollViewItem::Init(const EventCalendar& entry, std::int32_t index)
{
    eventInfo = entry;
    const auto event = BMResource::GetEventListInfo(entry.eventListUID);
    // Relies on List, which drops events outside this week or without a row: value() would throw
    // on the former, and the row is dereferenced below.
    Place(WeekColumns::Of(entry, BMUserInfo::GetTime()).value());
    const DateTime last = LastMomentOf(entry);
    titleText->SetText(BMString::GetString("event.days"_text, BMString::GetString(event->eventTabName), entry.tmStart.Month(),
                                           entry.tmStart.Day(), last.Month(), last.Day()));
    LoadEventIcon(this, iconImage, *event);
    // The colours repeat after the eighth bar: index 8 has that of index 0 again.
    imageLine->SetColor(*Color::Parse(LineColors[std::size_t(index) % LineColors.size()]));
    arrowObj->Show(false);
}

// The bar spans its days. The title may be longer, and goes on to whichever side has more room.
void EventCalendarScrollViewItem::Place(WeekColumns columns)
{
    // The right edge is that of the last column, hence the added one: columns 2 to 4 span from 2/7
    // to 5/7 of the width.
    const float from = float(columns.first) / DaysInWeek;
    const float to = float(columns.last + 1) / DaysInWeek;
    const bool leansRight = columns.first >= FirstColumnOfTheRightHalf;
    backObj->transform.SetAnchors({from, 0}, {to, 1});

    const auto words = titleText->Object()->Parent();
    // A bar over columns 2 to 3 has its title from 2/7 to the right end, aligned left. One over
    // columns 5 to 6 has it from the left end to 7/7, aligned right. The icon sits on the side
    // where the title begins or ends at the bar.
    words->transform.SetAnchors({leansRight ? 0 : from, 0}, {leansRight ? to : 1, 1});
    titleText->text()->SetAlign(leansRight ? TextAlign::Right : TextAlign::Left);
    iconImage->Object()->transform.SetAnchor({leansRight ? 1.0f : 0.0f, 0.5f});
}

void EventCalendarScrollView::InitFirstItem(Link<SceneObject> bar)
{
    const auto item = bar->Get<EventCalendarScrollViewItem>();
    item->infoBtn->OnPress().Subscribe(item.Get(), [this, item] { itemClickSubject.Publish(item); });
}

void EventCalendartFormUI::Start()
{
    toggleAllEvent->OnPress().NotNone().Subscribe(this, [this] { initCalendarForm(); });
    toggleUserEvent->OnPress().NotNone().Subscribe(this, [this] { initCalendarFormUser(); });
    scrollView->OnItemSelect().Subscribe(this, [this](Link<EventCalendarScrollViewItem> bar) { ToggleBubble(bar); });
    // The columns and the mark of today depend on the date, so the list is made again only when
    // the date differs from the one List kept. The toggle tells which of the two lists is in view.
    GameServer::OnCheckServerinfo().Subscribe(this, [this] {
        if (today != BMUserInfo::GetTime().Date())
            toggleUserEvent->IsOn() ? initCalendarFormUser() : initCalendarForm();
    });
}

void EventCalendartFormUI::initCalendarForm()
{
    std::vector<EventCalendar> events;
    for (const auto& event : BMEvent::TryGetEventTime(EventKind::Announcement))
        events.push_back(Announced(*event));
    List(std::move(events));
}

void EventCalendartFormUI::initCalendarFormUser()
{
    // With no events of its own the box leaves the list as it is. List gets a copy, so its
    // filtering and sorting don't touch the stored events.
    if (!userEventList.empty())
        List(userEventList);
}

// Events of this week that have a name, the earliest first.
void EventCalendartFormUI::List(std::vector<EventCalendar> events)
{
    const DateTime now = BMUserInfo::GetTime();
    today = now.Date();
    const float column = float(now.DayOfWeek());
    // The mark fills one column: on a Wednesday from 3/7 to 4/7.
    todayMark->transform.SetAnchors({column / DaysInWeek, 0}, {(column + 1) / DaysInWeek, 1});

    // Both conditions are what EventCalendarScrollViewItem::Init needs of an entry.
    std::erase_if(events, [now](const EventCalendar& event) {
        return !WeekColumns::Of(event, now) || !BMResource::GetEventListInfo(event.eventListUID);
    });
    // Of events that start together, the one that ends first comes first.
    SortBy(events, [](const EventCalendar& event) { return std::pair(event.tmStart, event.tmEnd); });
    scrollView->SetItemList(std::move(events));
}

void EventCalendartFormUI::ToggleBubble(Link<EventCalendarScrollViewItem> bar)
{
    const auto Bubble = "PopupboxEventInfo"_popup;
    // While a bubble is open, a press on any bar only closes it; the next press opens a new one.
    if (BMPopupBox::CheckContainPopupbox(Bubble))
        return BMPopupBox::ClosePopupBox(Bubble);

    const auto info = Ref<PBEventInfo>::Make();
    info->eventInfo = bar->eventInfo;
    info->position = CellParts::ScreenPointOf(*bar->iconImage->Object()).value_or(Vec3{});
    // Tells the bubble whether this box has a tab for the event, by the uids from setEventList.
    info->hasTab = std::ranges::count(tabUIDs, info->eventInfo.eventListUID) > 0;
    info->subject.Subscribe(this, [this, uid = info->eventInfo.eventListUID] { tabWanted.Publish(uid); });
    // The arrow belongs to the pressed bar, so the bar owns this subscription, while the form owns
    // the one above.
    info->subjectArrow.Subscribe(bar.Get(), [bar](bool isOpen) { bar->arrowObj->Show(isOpen); });
    BMPopupBox::ShowPopupBox(info, {.hasOverlay = false, .isOverlayClear = true});
}
