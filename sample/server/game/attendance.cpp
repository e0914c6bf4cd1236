// Attendance. The first visit of a day counts as one, and the gifts are taken in the order of the days.
#include "base/enums/rewards/counters.h"
#include "content/rows/event_rows.h"
#include "content/tables/row_search.h"
#include "content/tables/table_store.h"
#include "data/player/offers/events.h"
#include "data/rules/events/event_list.h"
#include "data/rules/events/events.h"
#include "sample/server/core/handler.h"
#include "sample/server/core/mail.h"
#include "server/calls/game/events.h"

namespace Server {

namespace {

using enum UserCondition;

constexpr std::int32_t FirstSet = 1;
constexpr std::int32_t DaysToCome = 14; // from the first visit on, for an event's gifts
constexpr std::int32_t DaysAsNew = 7;
constexpr std::int32_t DaysOfAbsence = 14; // after which a player has returned

// Compares dates, not hours: visits at 23:59 and at 00:01 fall on two days.
bool IsNewDay(DateTime& lastVisit)
{
    return NotAhead(lastVisit).Date() < Now().Date();
}

void AttendDaily()
{
    BRAttendanceInfo& record = *State().Attendance;
    if (!IsNewDay(record.tmLastAttendanceTime))
        return;
    const std::int32_t days = CountOf(BMResource::GetAttendanceInfo(record.iRewardSetID));
    // The next set comes only on a new day, and only when all gifts of this one are taken. After
    // the last set it starts over with the first.
    if (record.iRewardCount >= days) {
        const bool hasNext = !BMResource::GetAttendanceInfo(record.iRewardSetID + 1).empty();
        record = {.iRewardSetID = hasNext ? record.iRewardSetID + 1 : FirstSet};
    }
    // The count never passes the number of gifts. The days are still those of the former set when
    // it has just changed; the max lets the first visit count as 1 even if that set had no rows,
    // where 0 would come out otherwise.
    record.iAttendanceCount = std::min(record.iAttendanceCount + 1, std::max(days, 1));
    record.tmLastAttendanceTime = Now();
    Count(Counters::Attendances);
}

// The player's nation is known to the client alone. All nations get the same.
Rows<AttendanceEventInfo> GiftsOf(const BRAttendanceEvent& record)
{
    const auto ofType =
        BMResource::AllWith(BMResource::tables->attendanceEventInfo, &AttendanceEventInfo::EventType, record.EventType);
    // Takes the rows of whichever nation comes first, so that a day's gift isn't listed once for
    // each nation. The check for empty must come first, as front() needs a row.
    return ofType.empty() ? ofType : BMResource::AllWith(ofType, &AttendanceEventInfo::NationID, ofType.front()->NationID);
}

// The record isn't looked at. This overload lets the templates below serve both kinds of event.
Rows<AttendanceEventInfo> GiftsOf(const BRAttendanceEvent2&)
{
    return BMResource::GetAttendaceEvent2Info();
}

template<class Record> bool IsRunning(const Record& record)
{
    return record.tmStartEvent <= Now() && Now() <= record.tmEndEvent;
}

// What he had come for, but not taken in time, comes by mail.
template<class Record> void SendUntakenGifts(Record& record)
{
    const auto gifts = GiftsOf(record);
    std::vector<Ref<BRResourceInfo>> untaken;
    // With 5 days attended and 3 gifts taken, sends those at index 3 and 4 and leaves RewardCount
    // at 5, so a second call finds nothing to send. The min keeps at() within the table.
    for (; record.RewardCount < std::min(record.AttendanceCount, CountOf(gifts)); ++record.RewardCount)
        untaken.push_back(gifts.at(static_cast<std::size_t>(record.RewardCount))->ToBRResource());
    SendLateRewards(untaken);
}

template<class Record> void Begin(Record& record)
{
    record.AttendanceCount = record.RewardCount = 0;
    record.tmStartEvent = Now().Date();
    // The first day counts in full: begun on the 1st at any hour, the event ends on the 14th at
    // 23:59:59.
    record.tmEndEvent = Now().Date().AddDays(DaysToCome).AddSeconds(-1);
    // Cleared so that the Attend that follows counts this same day.
    record.tmLastAttendance = {};
}

template<class Record> void Attend(Record& record)
{
    if (!IsNewDay(record.tmLastAttendance))
        return;
    record.AttendanceCount = std::min(record.AttendanceCount + 1, CountOf(GiftsOf(record)));
    record.tmLastAttendance = Now();
}

// Refuses when there is nothing to take.
template<class Record> void TakeNextGift(Record& record)
{
    Require(IsRunning(record) && record.RewardCount < record.AttendanceCount);
    // RewardCount is also the index of the next gift: with 2 taken, index 2 is the third.
    Grant(*GiftsOf(record).at(static_cast<std::size_t>(record.RewardCount))->ToBRResource());
    ++record.RewardCount;
}

Ref<BRAttendanceEvent> RunningWelcome()
{
    const auto running = BMUserInfo::GetAttendanceEventType();
    return running ? BMUserInfo::GetAttendanceEventInfo(ToInt(running->type)) : nullptr;
}

UserCondition ConditionOfPlayer()
{
    // Being new is checked first, so an absence within the first 7 days doesn't make a returning
    // player. The check for absence needs LastLoginDate to hold the former login still.
    if (Now() < State().RegDate.AddDays(DaysAsNew))
        return Event1003_Condition_New;
    return State().LastLoginDate.AddDays(DaysOfAbsence) < Now() ? Event1003_Condition_Return : Event1003_Condition_Old;
}

void AttendWelcome()
{
    auto record = RunningWelcome();
    if (!record) {
        // None is running here, so all in the list are over. Those settled before are passed
        // without sending anything again, as their RewardCount has caught up.
        for (const auto& former : BMUserInfo::GetAttendaceEventList())
            SendUntakenGifts(*former);
        // The condition is fixed when the event begins: a player who started as new keeps that
        // type, though his first 7 days pass meanwhile.
        record = Ref<BRAttendanceEvent>::Of({.Season = Season(), .EventType = ToInt(ConditionOfPlayer())});
        Begin(*record);
        BMUserInfo::AddEventAttendance(record);
    }
    Attend(*record);
}

void AttendSevenDays()
{
    BRAttendanceEvent2& record = *BMUserInfo::GetAttendanceEvent2Info();
    // This event has a single record that is used again, so the untaken gifts must be sent before
    // Begin sets the counts to zero.
    if (!IsRunning(record)) {
        SendUntakenGifts(record);
        Begin(record);
    }
    Attend(record);
}

} // namespace

HANDLER(AttendanceReward)
{
    BRAttendanceInfo& record = *State().Attendance;
    // Asks only for untaken days, not for a new one, so gifts left from several days can be taken
    // one after the other.
    Require(record.iRewardCount < record.iAttendanceCount);
    Grant(*BMResource::GetAttendanceInfo(record.iRewardSetID).at(static_cast<std::size_t>(record.iRewardCount))->ToBRResource());
    ++record.iRewardCount;
    Reply(Changes());
}

HANDLER(GetAttendanceEventReward)
{
    TakeNextGift(*Require(RunningWelcome()));
    Reply(Changes());
}

HANDLER(AttendanceEvent2Reward)
{
    TakeNextGift(*BMUserInfo::GetAttendanceEvent2Info());
    Reply(Changes());
}

WHEN(TimePasses)
{
    // Neighbours don't collect attendance.
    if (IsNeighbour(AccountID()))
        return;
    AttendDaily();
    if (BMEvent::CheckEvent(EventKind::Welcome))
        AttendWelcome();
    if (BMEvent::CheckEvent(EventKind::SevenDays))
        AttendSevenDays();
}

// He has come and taken his gifts on the day before.
WHEN(MadeVeteran)
{
    const DateTime yesterday = Now().AddDays(-1);
    // All 11 attended days are taken, and the last visit was yesterday, so a visit today counts as
    // a new day.
    State().Attendance = Ref<BRAttendanceInfo>::Of(
        {.iRewardSetID = FirstSet, .iAttendanceCount = 11, .iRewardCount = 11, .tmLastAttendanceTime = yesterday});

    const auto welcome = Ref<BRAttendanceEvent>::Of({.Season = Season(), .EventType = ToInt(Event1003_Condition_Old)});
    Begin(*welcome);
    BMUserInfo::AddEventAttendance(welcome);
    BRAttendanceEvent2& sevenDays = *BMUserInfo::GetAttendanceEvent2Info();
    Begin(sevenDays);
    // Must come after both calls of Begin, which set the counts to zero and clear the last visit.
    welcome->AttendanceCount = welcome->RewardCount = sevenDays.AttendanceCount = sevenDays.RewardCount = 1;
    welcome->tmLastAttendance = sevenDays.tmLastAttendance = yesterday;
}

} // namespace Server
