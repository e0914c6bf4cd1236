/*
 * Keeps the room's record of the host in step with the match server's notices and chooses how each
 * packet of a raid is sent. Both notices also go to the base class, and target choices take a
 * different way from all other packets.
 */
#include "battle/modes/world_raid_route.h"

#include "base/step_packet_head.h"
#include "battle/core/control_step.h"
#include "data/player/modes/world_raid_info.h"
#include "data/player/player_state.h"
#include "data/rules/events/locks.h"
#include "net/session/br_net_match_server.h"

void WorldRaidRoute::OnOfflineUserInfoNot(Battle& battle, std::int32_t account, std::int32_t hostAccount)
{
    // An account of -1 names no new host, so the record stays. Otherwise it is updated before the
    // base class handles the notice.
    if (hostAccount != -1)
        BMUserInfo::State().worldRaidInfo->SetRoomHostUserAccount(hostAccount);
    MatchRoute::OnOfflineUserInfoNot(battle, account, hostAccount);
}

void WorldRaidRoute::OnOnlineUserInfoNot(Battle& battle, std::int32_t account)
{
    MatchRoute::OnOnlineUserInfoNot(battle, account);
    // Follows the base class's handling of the return, and can be turned off by the system lock.
    if (!BMEvent::CheckSystemFunctionOff(SystemFunction::RepeatingTheTarget))
        RepeatSelectTarget(battle);
}

// A player's choice of a target is part of no step, and waits for nobody.
void WorldRaidRoute::Pass(const Ref<BRPlayGamePacket>& packet, const Snapshot& snapshot)
{
    BRNetMatchServer& match = BRNetMatchServer::Instance();
    // The snapshot goes along with every packet except a choice of target.
    if (GetPacketClassType(*packet) == PlayPacketClassType::ESelectTarget)
        match.SendRaidNotCheckOfflineSyncNot(packet);
    else
        match.SendRaidSyncNot(packet, snapshot);
}
