/*
 * Keeps screens and popups in step with the server's day and events. DayRefresh chains two
 * requests and then runs an action, with all its subscriptions under one owner so that they can be
 * dropped together. The free functions hang timers or reply streams on the screen or popup they
 * are given, and so stop when that ends. Those that load a scene or open a popup anew first wait
 * until no change of scene is under way.
 */
#include "framework/actions/day_refresh.h"

#include "base/enums/modes/season_type.h"
#include "base/records/account/br_season_value.h"
#include "content/texts/bm_string.h"
#include "data/player/seasons.h"
#include "framework/extensions/times.h"
#include "framework/popup_args/confirm.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/message_popups.h"
#include "framework/popups/popup_box_base.h"
#include "framework/scenes/bm_scene.h"
#include "framework/scenes/kept_drawn.h"
#include "net/game_server/login.h"
#include "net/game_server/server_info.h"
#include "net/game_server/session.h"
#include "net/session/br_net_game_server.h"

namespace {

constexpr std::int32_t NewDayText = 27513;
constexpr double SecondsBetweenRefills = 60;

} // namespace

bool DayRefresh::IsDue()
{
    // Without a daily season record nothing counts as due.
    const auto day = BMUserInfo::GetBRSeasonValue(SeasonType::Daily);
    return day && BromExtentions::IsTimeOver(day->tmEndDate);
}

void DayRefresh::Begin(bool awaitsEvents, std::function<void()> then)
{
    if (std::exchange(isPending, true))
        return;
    // Shared by both ways out. A login runs only this, so the refresh is dropped without `then`,
    // and the next Begin is accepted again.
    const auto end = [this] {
        isPending = false;
        waits.EndAll();
    };
    // The flag and the waits are cleared before `then` runs, so that `then` may itself begin
    // another refresh.
    const auto finish = [end, then] {
        end();
        if (!BMScene::isMoveScene())
            then();
    };

    auto& session = BRNetGameServer::Instance();
    session.CheckServerInfoReq();
    GameServer::OnCheckServerinfo().First().Subscribe(&waits, [this, &session, awaitsEvents, finish] {
        // The events are asked for in either case. Without awaitsEvents, finish runs right after
        // the request and ends the waits, so nothing here listens for that reply.
        session.CheckEventInfoReq();
        if (awaitsEvents)
            GameServer::OnCheckEventinfo().First().Subscribe(&waits, finish);
        else
            finish();
    });
    // After a new login no reply to an older request comes any more.
    GameServer::OnLogin().Subscribe(&waits, end);
}

void LeaveWhenTheDayEnds(Owner* screen)
{
    const auto end = BMUserInfo::GetSeasonEnd(SeasonType::Daily);
    if (!end)
        return;
    // The end is read once, when the screen calls this. A tick during a change of scene does not
    // match, so the question is put again a second later instead of being lost.
    const auto isOver = [end] { return BromExtentions::IsTimeOver(*end) && !BMScene::isMoveScene(); };
    Interval(1).First(isOver).Subscribe(screen, [screen] {
        const auto notice = BMPopupBox::ShowMessage(BMString::GetString(NewDayText));
        notice->subjectConfirm.Subscribe(screen, [] { BMScene::LoadScene(SceneType::EMenu); });
    });
}

void KeepTicketsFilled(Owner* screen)
{
    // StartWith raises the flag at once, and the interval raises it again after each 60 seconds.
    // Raising it while it is still up changes nothing.
    Interval(SecondsBetweenRefills).StartWith().Subscribe(screen, [] {
        BRNetGameServer::Instance().checkRefreshResourceReq = true;
    });
}

void FollowEvents(PopupBoxBase* popup, const Ref<PopupBoxArg>& arg, const std::function<std::vector<DateTime>()>& ends)
{
    // The ends shown at the time of the call are kept for comparison. If two events were shown and
    // one is gone, the lists differ, even though the other's end is the same.
    const auto haveChanged = [ends, shown = ends()] { return ends() != shown; };
    const auto renew = [popup, arg, ends] {
        popup->CloseSelf();
        if (!ends().empty())
            BMPopupBox::ShowPopupBoxAs(popup->popupboxType, arg);
    };
    // A login brings new events too, but the servers' time only after them.
    OnNewRecords().Subscribe(popup, [] {
        auto& session = BRNetGameServer::Instance();
        session.CheckServerInfoReq();
        session.CheckEventInfoReq();
    });
    // A reward or a question above it comes first.
    const auto canRenew = [popup] { return BMPopupBox::FrontPopup().Get() == popup && !BMScene::isMoveScene(); };
    // Replies that leave the ends as they were are passed over. The first that differs starts a
    // second wait, until the popup is in front, and only then is it renewed.
    GameServer::OnCheckEventinfo().AsSignal().First(haveChanged).Subscribe(popup, [popup, canRenew, renew] {
        Watch(canRenew).First(std::identity()).Subscribe(popup, renew);
    });
}

void FollowEvents(PopupBoxBase* popup, const Ref<PopupBoxArg>& arg, const std::function<std::optional<DateTime>()>& end)
{
    // No end becomes an empty list, which the other overload takes as no event left, so it closes
    // the popup without opening it again.
    FollowEvents(popup, arg, [end] {
        const auto only = end();
        return only ? std::vector{*only} : std::vector<DateTime>();
    });
}
