/*
 * Counts down to a resource's next refill and requests it from the server. One stream draws the
 * countdown anew on the server's answers and when the stock becomes full or stops being so. The
 * other sends the request when the countdown ends or an auto-play reward comes in. The answer to
 * that request feeds the first stream, which sets the next countdown.
 */
#include "base/records/account/br_resource_info.h"
#include "content/rows/resource_rows.h"
#include "data/player/possessions/resources.h"
#include "data/rules/resources.h"
#include "net/game_server/idle_rewards.h"
#include "net/game_server/login.h"
#include "net/game_server/server_info.h"
#include "net/game_server/session.h"
#include "net/protocol/game/session.h"
#include "net/session/request_guard.h"
#include "widgets/resources/user_resource_state_bar.h"
#include "widgets/timers/reset_timer_ui.h"

// Beside a UserResourceStateBar whose resource refills: counts down to the next refill, and asks the server for it.
class UserResourceRefreshStatusBar : public Component {
public:
    Link<ResetTimerUI> resetTicketTime;
    FIELDS_OF(Component, resetTicketTime)

protected:
    void Start() override
    {
        GameServer::OnCheckRefreshResourceAck()
            .AsSignal()
            .Merge(GameServer::OnLogin().AsSignal())
            .Merge(GameServer::OnCheckServerinfo().AsSignal())                               // puts the clock right
            .Merge(Watch([this] { return BMUserInfo::CheckMaxResource(Key()); }).AsSignal()) // rewards may fill it
            .Subscribe(this, [this] { CountDown(); });
        // StartWith stands after Where, so the request at the start goes out without the test for
        // a full stock; the later ones pass through it.
        GameServer::OnDungeonAutoPlayRewardMainAsObservable()
            .AsSignal()
            .Merge(resetTicketTime->OnResetTimerUI().AsSignal())
            .Where([this] { return !BMUserInfo::CheckMaxResource(Key()); })
            .StartWith()
            .Subscribe(this, [this] { refill.Send([&] { GameServer::CheckRefreshResourceReq(); }); });
    }

private:
    // Needs a UserResourceStateBar on the same object. It is asked each time, so a bar set to
    // another resource later is followed.
    Type3Key Key() const { return Object()->Get<UserResourceStateBar>()->Key(); }

    void CountDown()
    {
        // A resource without a rule doesn't refill, and its timer is hidden.
        const auto rule = BMResource::GetResourceRefreshInfo(Key());
        resetTicketTime->Object()->Show(rule != nullptr);
        if (rule)
            resetTicketTime->SetResetTime(rule->ChargeTime * 60, BMUserInfo::GetResourceInfo(Key())->RegDate,
                                          BMUserInfo::CheckMaxResource(Key()));
    }

    RequestGuard refill;
};
COMPONENT(UserResourceRefreshStatusBar)
