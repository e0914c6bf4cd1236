/*
 * Answers questions about running events by reading their text arguments, and tells whether
 * attendance rewards are waiting. TryGetEventTime first narrows the server's list to events of a
 * kind that run now; a helper then takes its value from the first or the last of them. The world
 * arena's hours start from the full list instead, since closed hours are wanted too. The
 * attendance checks compare days reached with rewards taken. Nothing is cached, so an answer can
 * change as the server's time moves on.
 */
#include "data/rules/events/event_lookups.h"

#include "base/enums/rewards/eevent.h"
#include "base/records/events/br_attendance_event.h"
#include "base/records/events/br_attendance_event2.h"
#include "base/records/events/br_attendance_info.h"
#include "base/records/events/br_event_info.h"
#include "content/rows/event_rows.h"
#include "content/tables/row_search.h"
#include "data/player/offers/events.h"
#include "data/player/player_state.h"
#include "data/player/server_time.h"
#include "data/rules/events/event_arguments.h"
#include "data/rules/events/event_list.h"
#include "data/rules/events/events.h"
#include "engine/core/date_time.h"
#include "engine/core/enum.h"
#include "engine/core/numbers.h"

namespace BMEvent {

namespace {

constexpr EEVENT ChatNotice = EEVENT::EVENT_ID_1001;
constexpr EEVENT Fiesta = EEVENT::EVENT_ID_1012;
constexpr EEVENT Slang = EEVENT::EVENT_ID_1016;
constexpr EEVENT RelayPackage = EEVENT::EVENT_ID_5006;
constexpr EEVENT Adventure = EEVENT::EVENT_ID_5021;
constexpr EEVENT TagArenaLevelCap = EEVENT::EVENT_ID_5022;
constexpr EEVENT WorldArenaHours = EEVENT::EVENT_ID_7000;

// The first argument of the first running event.
std::optional<std::int32_t> SettingOf(EEVENT kind)
{
    const auto events = TryGetEventTime(kind);
    if (events.empty())
        return std::nullopt;
    // Unreadable text gives 0, which differs from the nullopt of no running event.
    return ArgumentToInt(events.front()->Arg1);
}

// The ids in the second argument of the last running event.
std::vector<std::int32_t> LatestIDsOf(EEVENT kind)
{
    const auto events = TryGetEventTime(kind);
    if (events.empty())
        return {};
    // Here the last event in the server's order decides, whereas SettingOf uses the first. When
    // two overlap, the ids of the earlier one are ignored.
    return ArgumentToIDs(events.back()->Arg2);
}

} // namespace

std::optional<std::int32_t> CheckAdventure5021(std::int32_t modeType)
{
    // Several of these events may run at once, one for each mode; the first whose first argument
    // names the mode decides. An unreadable first argument counts as mode 0.
    for (const auto& event : TryGetEventTime(Adventure))
        if (ArgumentToInt(event->Arg1) == modeType)
            return ArgumentToInt(event->Arg2);
    return std::nullopt;
}

std::optional<std::int32_t> CheckTagArenaMaxLevel5022()
{
    // No hero has a level below 1, so such a cap is none.
    const auto cap = SettingOf(TagArenaLevelCap);
    // An empty optional compares as less than 1, so no event and a cap of 0 both end as nullopt,
    // while a cap of 30 is passed on.
    return cap >= 1 ? cap : std::nullopt;
}

std::optional<std::int32_t> CheckRelayMission()
{
    return SettingOf(EventKind::MissionRelay);
}

std::vector<std::int32_t> GetRelayPackageEventGoodsIDList()
{
    return LatestIDsOf(RelayPackage);
}

std::vector<std::int32_t> GetFiestaEventDungeonIDList()
{
    return LatestIDsOf(Fiesta);
}

std::vector<std::string> GetEventSlang()
{
    // An empty word would be found in every text.
    std::vector<std::string> words;
    // An event with an empty argument yields one empty word from ArgumentToTexts, which is why the
    // words are tested one by one.
    for (const auto& event : TryGetEventTime(Slang))
        for (auto& word : ArgumentToTexts(event->Arg1))
            if (!word.empty())
                words.push_back(std::move(word));
    return words;
}

std::optional<std::string> TryGetEventChatNotice()
{
    for (const auto& event : TryGetEventTime(ChatNotice)) {
        // ParseInt is used directly so that an unreadable or empty device stays distinct from
        // device 0; such a notice is shown on every device.
        const auto deviceType = ParseInt(event->Arg3);
        const bool isShown = ArgumentToInt(event->Arg5) == 1;
        // The first notice that passes wins, and its fourth argument stands in when the second is
        // empty.
        if (isShown && (!deviceType || AddressesThisDevice(*deviceType)))
            return event->Arg2.empty() ? event->Arg4 : event->Arg2;
    }
    return std::nullopt;
}

std::vector<Ref<BREventInfo>> TryGetWorldArenaEventTimeOnToday()
{
    // Events count the weekdays from 1, beginning with Sunday.
    const std::int32_t today = BMUserInfo::GetTime().DayOfWeek() + 1;
    // The full list is filtered, not the running events, so hours that are over or yet to come
    // today are included. An unreadable weekday never equals today.
    return Filtered(vecEventInfo(), [&](const BREventInfo& event) {
        return event.ID == ToInt(WorldArenaHours) && ParseInt(event.Arg1) == today;
    });
}

bool CheckWorldArenaEventTime()
{
    const DateTime now = BMUserInfo::GetTime();
    // The weekday alone is not enough: one of today's events must also have the present time
    // inside its window.
    return std::ranges::any_of(TryGetWorldArenaEventTimeOnToday(), [&](const auto& event) { return IsInWindow(*event, now); });
}

bool GetIsSevenDayEventAlram()
{
    if (!CheckEvent(EventKind::SevenDays))
        return false;
    const auto attendance = BMUserInfo::GetAttendanceEvent2Info();
    return std::ranges::any_of(BMResource::GetAttendaceEvent2Info(), [&](const auto& reward) {
        // With 2 rewards taken and 4 days attended, days 3 and 4 are waiting; a day beyond the
        // fourth is not yet reached.
        return attendance->RewardCount < reward->Day && reward->Day <= attendance->AttendanceCount;
    });
}

bool GetIsForeDayEventAlram()
{
    const auto running = BMUserInfo::GetAttendanceEventType();
    // The running attendance may be absent, so it is tested before its type is read below.
    if (!CheckEvent(EventKind::Welcome) || !running)
        return false;

    return HasUnclaimedDay(*BMUserInfo::GetAttendanceEventInfo(ToInt(running->type)));
}

bool GetIsAttendanceAlram()
{
    const auto& attendance = BMUserInfo::State().Attendance;
    return attendance->iRewardCount < attendance->iAttendanceCount;
}

bool HasUnclaimedDay(const BRAttendanceEvent& attendance)
{
    // The last day comes from the rows of the player's nation. If there are none, the answer is
    // false.
    const auto lastDay = LargestOf(BMResource::GetAttendaceEventInfo(attendance.EventType), &AttendanceEventInfo::Day);
    // Attendance can run past the last reward. With 7 days in the table, 9 attended and 7 taken, 7
    // < min(7, 9) is false; without the cap the alarm would never go out.
    return lastDay && attendance.RewardCount < std::min(*lastDay, attendance.AttendanceCount);
}

} // namespace BMEvent
