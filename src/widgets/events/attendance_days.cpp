/*
 * Draws an attendance event as a row of day slots. AttendanceDays pairs slots with rows by
 * position, StateOfDay compares the row's day with the two counts, and AttendanceDay draws the
 * result. Presses from all the slots are merged into one claim stream.
 */
#include "widgets/events/attendance_days.h"

#include "base/records/account/br_resource_info.h"
#include "content/rows/event_rows.h"
#include "data/rules/resources.h"
#include "engine/ui/controls/button.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/resource_reward.h"

COMPONENT(AttendanceDay)
COMPONENT(AttendanceDays)

DayState StateOfDay(std::int32_t day, std::int32_t attendanceCount, std::int32_t rewardCount)
{
    // Taken is tested first, since a taken day usually passes the attendance test too. With 3 days
    // attended and 2 gifts taken, day 2 is Taken, day 3 Claimable and day 4 Ahead.
    if (rewardCount >= day)
        return DayState::Taken;
    return attendanceCount >= day ? DayState::Claimable : DayState::Ahead;
}

void AttendanceDay::Draw(const AttendanceEventInfo& row, DayState state)
{
    const auto reward = row.ToBRResource();
    const bool isClaimable = state == DayState::Claimable;
    dayCount->SetText(row.Day);
    if (dayCount2)
        dayCount2->SetText(row.Day);
    dayReward->Init(reward);
    dayResourceName->ShowText(BMResource::GetResourceName(reward));
    dayClear->Show(isClaimable);
    ShowPart(dayClearEffect, isClaimable);
    dayComplete->Show(state == DayState::Taken);
    // Only a claimable day leaves its button usable, which is what lets OnClaim merge every slot
    // without looking at states.
    dayBtn->SetUsable(isClaimable);
}

void AttendanceDays::Draw(const Rows<AttendanceEventInfo>& rows, std::int32_t attendanceCount, std::int32_t rewardCount)
{
    std::size_t index = 0;
    for (const auto& slot : Object()->GetAllBelow<AttendanceDay>()) {
        const bool hasRow = index < rows.size();
        slot->Object()->Show(hasRow);
        // The position picks the row, but the state follows from the row's own Day. Surplus slots
        // are hidden before a row is read, so the index stays in range.
        if (hasRow)
            slot->Draw(*rows[index], StateOfDay(rows[index]->Day, attendanceCount, rewardCount));
        ++index;
    }
}

Stream<> AttendanceDays::OnClaim()
{
    Stream<> claims = Stream<>::Empty();
    // The merged stream carries no day. It covers the slots that exist at the time of this call.
    for (const auto& slot : Object()->GetAllBelow<AttendanceDay>())
        claims = claims.Merge(slot->dayBtn->OnPress());
    return claims;
}
