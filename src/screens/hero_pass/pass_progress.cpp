/*
 * Merges the server's replies into streams that tell the pass screens when to redraw, and checks a
 * pass's end time. OnChange builds on OnMission, so a listener to the wider stream need not
 * subscribe to both.
 */
#include "screens/hero_pass/pass_progress.h"

#include "data/player/server_time.h"
#include "data/rules/events/hero_pass_events.h"
#include "net/game_server/hero_pass.h"
#include "net/game_server/missions.h"
#include "net/game_server/purchases.h"
#include "net/game_server/server_info.h"

namespace PassProgress {

Stream<std::int32_t> OnMission()
{
    return GameServer::OnGetMissionRewardAck().Merge(GameServer::OnHeroPassEventCompleteMissionUseTicketAck());
}

Stream<> OnChange()
{
    return OnMission()
        .Merge(GameServer::OnHeroPassEventPointRewardAck())
        .Merge(GameServer::OnBuyShopGoodsAck())
        .Merge(GameServer::OnCheckServerinfo()) // the reply to a claim may have been lost
        .AsSignal();
}

bool IsOver(std::int32_t passType)
{
    return BMUserInfo::IsTimeReached(BMEvent::GetHeroPass2EndTime(passType));
}

Stream<> OnceOver(std::int32_t passType)
{
    // StartWith makes the first check at once, so a pass that is already over signals without
    // waiting a second. First ends the polling after one signal.
    return Interval(1).StartWith().Where([passType] { return IsOver(passType); }).First();
}

} // namespace PassProgress
