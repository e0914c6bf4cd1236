/*
 * Shows the points of the event that eventUID names on two tracks, with the time that is left.
 * UpdateUI reads everything anew after a claimed reward, a new event list or new server
 * information.
 */
#include "screens/events/event_action_play_ui.h"

#include "base/records/events/br_action_event.h"
#include "data/player/offers/events.h"
#include "data/player/server_time.h"
#include "framework/scenes/kept_drawn.h"
#include "net/game_server/events.h"
#include "net/game_server/server_info.h"
#include "net/game_server/session.h"
#include "screens/events/point_track.h"
#include "widgets/timers/timer_ui.h"

COMPONENT(EventActionPlayUI)

void EventActionPlayUI::Start()
{
    // The points come with the event list, which the hub asks for as it opens.
    KeepDrawn(
        this, [this] { UpdateUI(); }, GameServer::OnGetActionEventRewardAck(), GameServer::OnCheckEventinfo(),
        GameServer::OnCheckServerinfo());
}

void EventActionPlayUI::UpdateUI()
{
    const auto event = BMUserInfo::GetActionEvent(eventUID);
    // Without such an event the end is the present moment, so no time is left. The tracks are
    // drawn in either case.
    if (timer)
        timer->SetTime(event ? event->tmEnd : BMUserInfo::GetTime());
    dailyTrack->Draw(eventUID);
    totalTrack->Draw(eventUID);
}
