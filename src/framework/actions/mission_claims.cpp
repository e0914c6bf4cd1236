#include "framework/actions/mission_claims.h"

#include "net/session/br_net_game_server.h"
#include "net/session/request_guard.h"

void ClaimMission(RequestGuard& claim, std::int32_t missionID)
{
    auto& session = BRNetGameServer::Instance();
    claim.Send([&] { session.proxy.GetMissionRewardReq({missionID}, /*bShowEnable*/ true); });
}
