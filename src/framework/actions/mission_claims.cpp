/*
 * Wraps a reward request for a single mission in the caller's guard, which decides whether it goes
 * out.
 */
#include "framework/actions/mission_claims.h"

#include "net/protocol/game/missions.h"
#include "net/session/request_guard.h"

void ClaimMission(RequestGuard& claim, std::int32_t missionID)
{
    claim.Send([&] { GameServer::GetMissionRewardReq({missionID}, /*bShowEnable=*/true); });
}
