#include "screens/hero_pass/pass_progress.h"

#include "data/player/server_time.h"
#include "data/rules/events/hero_pass_events.h"
#include "net/session/br_net_game_server.h"

namespace PassProgress {

Stream<std::int32_t> OnMission()
{
    auto& session = BRNetGameServer::Instance();
    return session.OnGetMissionRewardAck().Merge(session.OnHeroPassEventCompleteMissionUseTicketAck());
}

Stream<> OnChange()
{
    auto& session = BRNetGameServer::Instance();
    return OnMission()
        .Merge(session.OnHeroPassEventPointRewardAck())
        .Merge(session.OnBuyShopGoodsAck())
        .Merge(session.OnCheckServerinfo()) // the reply to a claim may have been lost
        .AsSignal();
}

bool IsOver(std::int32_t passType)
{
    return BMUserInfo::IsTimeReached(BMEvent::GetHeroPass2EndTime(passType));
}

Stream<> OnceOver(std::int32_t passType)
{
    return Interval(1).StartWith().Where([passType] { return IsOver(passType); }).First();
}

} // namespace PassProgress
