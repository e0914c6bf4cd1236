/*
 * Carries the steps of a live battle between the players, and brings a player back into one that
 * was interrupted. Arena and raid each have a state and a list of held-back packets, but share one
 * routing rule, one packet counter and the flag that asks for a snapshot. Incoming packets wait or
 * are published according to the state. Outgoing ones are preceded by a snapshot when the flag is
 * set. Each new battle or return must first go through Reset, or packets of the previous one would
 * remain in the list.
 */
#include "base/enums/battle/play_packet_class_type.h"
#include "base/enums/modes/mach_pvp_state.h"
#include "base/records/account/br_play_state.h"
#include "base/records/arenas/br_arena_info.h"
#include "base/records/arenas/br_arena_match_user.h"
#include "base/records/br_pair_int2.h"
#include "base/step_packet_head.h"
#include "data/player/modes/world_arena_info.h"
#include "data/player/modes/world_raid_info.h"
#include "engine/core/log.h"
#include "net/match_server/arena_rooms.h"
#include "net/match_server/raid_rooms.h"
#include "net/protocol/match/arena_rooms.h"
#include "net/protocol/match/arena_rooms_replies.h"
#include "net/protocol/match/raid_rooms.h"
#include "net/protocol/match/raid_rooms_replies.h"
#include "net/session/match/handler.h"

using namespace MatchReplies;

namespace {

using Packet = Ref<BRPlayGamePacket>;

// The arena's notice names no host, so this fills the second place of the pair, where the raid's
// notice has an account.
constexpr std::int32_t NoHostNamed = -1;

// Routes one packet by state. While Loading, every packet waits; in LoadingReady only a snapshot
// passes. In PlayingReady the first ordinary step goes to OnMultyReplaySyncNot and turns the state
// to Playing, after which everything goes to sync. So steps 1 and 2 during Loading are held, a
// snapshot in LoadingReady is published, step 3 in PlayingReady resumes the battle, and step 4
// takes the normal way.
void Receive(const Packet& packet, MachPvPState& state, std::vector<Packet>& heldBack, const SessionStream<Packet>& sync)
{
    using enum MachPvPState;
    const bool isSnapshot = GetPacketClassType(*packet) == PlayPacketClassType::EStartSyncAllInfo;
    if (state == Loading || (state == LoadingReady && !isSnapshot)) {
        heldBack.push_back(packet);
    } else if (state == PlayingReady && !isSnapshot) {
        // Changed before publishing, so that a packet handled from within a subscriber is not
        // taken for the resuming step again.
        state = Playing;
        Publish(OnMultyReplaySyncNot, packet);
    } else {
        Publish(sync, packet);
    }
}

void Reset(MachPvPState& state, std::vector<Packet>& heldBack)
{
    // The counter and the flag belong to arena and raid together, so resetting one mode clears
    // them for the other too.
    packetCnt() = 0;
    heldBack.clear();
    Session().onlineMatchServerPacket = false;
    state = MachPvPState::Loading;
}

void TellOffline(std::int32_t accountID, std::int32_t hostAccountID)
{
    Publish(OnOfflineUserInfoNot, Ref<BRPairInt2>::Of({accountID, hostAccountID}));
}

} // namespace

void BRNetMatchServer::InitStartGameState()
{
    Reset(matchState, arenaSyncNotPacket);
}

void BRNetMatchServer::InitStartRaidGameState()
{
    Reset(matchRaidState, raidSyncNotPacket);
}

void BRNetMatchServer::SendArenaSyncNot(const Packet& packet, const Snapshot& snapshot)
{
    // Reads and clears the flag in one step, so one request yields one snapshot. It is sent ahead
    // of the packet, and the callable runs only when a snapshot is due.
    if (std::exchange(onlineMatchServerPacket, false))
        MatchServer::ArenaSyncNot(Arena().roomIndex, snapshot());
    MatchServer::ArenaSyncNot(Arena().roomIndex, packet);
}

void BRNetMatchServer::SendRaidSyncNot(const Packet& packet, const Snapshot& snapshot)
{
    if (std::exchange(onlineMatchServerPacket, false))
        MatchServer::WorldRaidSyncNot(Raid().RoomIndex(), snapshot());
    MatchServer::WorldRaidSyncNot(Raid().RoomIndex(), packet);
}

void BRNetMatchServer::SendRaidNotCheckOfflineSyncNot(const Packet& packet)
{
    MatchServer::WorldRaidNotCheckOfflineSyncNot(Raid().RoomIndex(), packet);
}

MESSAGE(ArenaSyncNot, Packet packet)
{
    Log::Info("ArenaSyncNot");
    Receive(packet, Session().matchState, Session().arenaSyncNotPacket, OnArenaSyncNot);
}

MESSAGE(WorldRaidSyncNot, Packet packet)
{
    Log::Info("WorldRaidSyncNot");
    Receive(packet, Session().matchRaidState, Session().raidSyncNotPacket, OnRaidSyncNot);
}

MESSAGE(WorldRaidNotCheckOfflineSyncNot, Packet packet)
{
    WorldRaidSyncNot(packet);
}

MESSAGE(FailArenaSyncNot, std::int32_t)
{
    Log::Info("FailArenaSyncNot");
}

MESSAGE(WorldRaidFailArenaSyncNot, std::int32_t error)
{
    FailArenaSyncNot(error);
}

// The peers.

MESSAGE(OfflineUserInfoNot, std::int32_t accountID)
{
    TellOffline(accountID, NoHostNamed);
}

MESSAGE(WorldRaidOfflineUserInfoNot, std::int32_t accountID, std::int32_t hostAccountID)
{
    Log::Info("WorldRaidOfflineUserInfoNot");
    TellOffline(accountID, hostAccountID);
}

MESSAGE(OnlineUserInfoNot, std::int32_t accountID)
{
    Publish(OnOnlineUserInfoNot, accountID);
}

MESSAGE(WorldRaidOnlineUserInfoNot, std::int32_t accountID)
{
    OnlineUserInfoNot(accountID);
}

// The way back into a running battle. Both store what they carry whatever the code, and leave the decision to the subscriber.
// The relay is set back, for the others may hand the battle over while its scene is still being opened.

MESSAGE(CheckPlayStateAck, std::int32_t error, Ref<BRArenaMatchUser> own, Ref<BRArenaMatchUser> opponent)
{
    Session().Refused(Requests::Rmi_CheckPlayStateReq, error);
    Session().InitStartGameState();
    WorldArenaInfo& arena = Arena();
    arena.hostAccountID = opponent->brArenaInfo->iAccountID; // whoever has stayed computes the rest
    arena.matchUser = opponent;
    arena.matchUserArenaInfo = opponent->brArenaInfo;
    arena.userPartyInfo = own->vceUnitPartyInfo;
    arena.userUnitInfo = own->vecUnitInfo;
    // SendArenaSyncNot addresses the room by this index. Without a stored play state it keeps its
    // former value.
    if (const auto& interrupted = BMUserInfo::State().brPlayState)
        arena.roomIndex = interrupted->RoomIndex;
    Publish(OnCheckPlayStateAck, error);
}

MESSAGE(CheckWorldRaidPlayStateAck, std::int32_t error, Ref<BRWorldRaidRoom> room, std::int32_t playState)
{
    Session().Refused(Requests::Rmi_CheckWorldRaidPlayStateReq, error);
    Session().InitStartRaidGameState();
    // Writes into the stored record itself, so the player's state shows the server's answer before
    // subscribers hear of it.
    if (const auto& interrupted = BMUserInfo::State().brPlayState)
        interrupted->iPlayState = playState;
    Raid().room = room;
    Publish(OnCheckWorldRaidPlayStateAck, error);
}
