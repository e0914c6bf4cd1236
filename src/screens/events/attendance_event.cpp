/*
 * Shows the days of an attendance event and claims the gift that is due. ShowWelcome and
 * ShowSevenDays store the timer and then call Follow, which ties claims and redraws to the
 * server's answers. Whether type is set decides which record and gift table UpdateUI reads and
 * which request Claim sends.
 */
#include "screens/events/attendance_event.h"

#include "base/records/events/br_attendance_event.h"
#include "base/records/events/br_attendance_event2.h"
#include "data/player/offers/events.h"
#include "data/rules/events/events.h"
#include "framework/scenes/kept_drawn.h"
#include "net/game_server/events.h"
#include "net/game_server/server_info.h"
#include "net/protocol/game/events.h"
#include "widgets/timers/timer_ui.h"

COMPONENT(AttendanceEventDays)
COMPONENT(EventAttendanceUI)

void AttendanceEventDays::ShowWelcome(UserCondition userType, Link<TimerUI> countdown)
{
    type = userType;
    timer = countdown;
    // UpdateUI dereferences this record, so Follow must not run for a kind of player that has
    // none.
    if (BMUserInfo::GetAttendanceEventInfo(ToInt(userType)))
        Follow();
}

void AttendanceEventDays::ShowSevenDays(Link<TimerUI> countdown)
{
    timer = countdown;
    Follow();
}

void AttendanceEventDays::Follow()
{
    // The server's information may bring a new day.
    OnClaim().Subscribe(this, [this] { Claim(); });
    // The answers of both events are followed, whichever is shown; UpdateUI chooses by type each
    // time.
    KeepDrawn(
        this, [this] { UpdateUI(); }, GameServer::OnGetAttendanceEventRewardAck(), GameServer::OnAttendanceEvent2RewardAck(),
        GameServer::OnCheckServerinfo());
}

void AttendanceEventDays::UpdateUI()
{
    const auto draw = [this](const auto& record, const Rows<AttendanceEventInfo>& gifts) {
        timer->SetTime(record.tmEndEvent);
        Draw(gifts, record.AttendanceCount, record.RewardCount);
    };
    // Only ShowWelcome sets type, so an empty one means the event of ShowSevenDays.
    if (type)
        draw(*BMUserInfo::GetAttendanceEventInfo(ToInt(*type)), BMResource::GetAttendaceEventInfo(ToInt(*type)));
    else
        draw(*BMUserInfo::GetAttendanceEvent2Info(), BMResource::GetAttendaceEvent2Info());
}

void AttendanceEventDays::Claim()
{
    request.Send([&] { type ? GameServer::GetAttendanceEventRewardReq() : GameServer::AttendanceEvent2RewardReq(); });
}
