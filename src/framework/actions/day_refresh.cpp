#include "framework/actions/day_refresh.h"

#include "base/enums/modes/season_type.h"
#include "base/records/account/br_season_value.h"
#include "data/player/seasons.h"
#include "framework/extensions/times.h"
#include "net/session/br_net_game_server.h"

bool DayRefresh::IsDue()
{
    const auto day = BMUserInfo::GetBRSeasonValue(SeasonType::Daily);
    return day && BromExtentions::IsTimeOver(day->tmEndDate);
}

void DayRefresh::Begin(bool awaitsEvents, std::function<void()> then)
{
    if (std::exchange(isPending, true))
        return;
    const auto end = [this] {
        isPending = false;
        waits.EndAll();
    };
    const auto finish = [end, then] {
        end();
        then();
    };

    auto& session = BRNetGameServer::Instance();
    session.CheckServerInfoReq();
    session.OnCheckServerinfo().First().Subscribe(&waits, [this, &session, awaitsEvents, finish] {
        session.CheckEventInfoReq();
        if (awaitsEvents)
            session.OnCheckEventinfo().First().Subscribe(&waits, finish);
        else
            finish();
    });
    // After a new login no reply to an older request comes any more.
    session.OnLogin().Subscribe(&waits, end);
}
