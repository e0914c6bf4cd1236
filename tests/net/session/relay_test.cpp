#include "net/session/reply_test.h"

#include "base/enums/battle/play_packet_class_type.h"
#include "base/enums/modes/mach_pvp_state.h"
#include "base/records/arenas/br_arena_info.h"
#include "base/records/arenas/br_arena_match_user.h"
#include "base/records/arenas/br_play_game_packet.h"
#include "base/records/arenas/br_world_raid_room.h"
#include "base/step_packet_head.h"
#include "data/player/modes/world_arena_info.h"
#include "net/match_server/arena_rooms.h"
#include "net/match_server/raid_rooms.h"
#include "net/protocol/match_server_c2s_stub.h"
#include "net/transport/dialer.h"
#include "sample/server/memory_network.h"
#include "sample/server/protocol_server.h"
#include "support/sent_calls.h"

using enum MachPvPState;

namespace {

using Relay = ReplyTest;

Ref<BRPlayGamePacket> Packet(bool isSnapshot)
{
    const auto type = isSnapshot ? PlayPacketClassType::EStartSyncAllInfo : PlayPacketClassType::ENextTrunSyncInfo;
    return Ref<BRPlayGamePacket>::Of({{ToInt(type), packetCnt()++}});
}

} // namespace

TEST_F(Relay, HoldsPacketsBackUntilTheBattleCanPlayThem)
{
    const struct {
        MachPvPState state;
        bool isSnapshot;
        const char* route; // empty: held back
        MachPvPState after;
    } cases[] = {
        {Loading, true, "", Loading},
        {Loading, false, "", Loading},
        {LoadingReady, true, "sync", LoadingReady},
        {LoadingReady, false, "", LoadingReady},
        {PlayingReady, true, "sync", PlayingReady},
        {PlayingReady, false, "resume", Playing},
        {Playing, true, "sync", Playing},
        {Playing, false, "sync", Playing},
    };
    MatchServer::OnMultyReplaySyncNot().Subscribe(&lifetime, trace.Noting("resume"));
    for (const bool isRaid : {false, true}) {
        Owner listening;
        (isRaid ? MatchServer::OnRaidSyncNot : MatchServer::OnArenaSyncNot)().Subscribe(&listening, trace.Noting("sync"));
        MachPvPState& state = isRaid ? matchSession.matchRaidState : matchSession.matchState;
        const auto& heldBack = isRaid ? matchSession.raidSyncNotPacket : matchSession.arenaSyncNotPacket;
        for (const auto& [before, isSnapshot, route, after] : cases) {
            state = before;
            isRaid ? match.WorldRaidNotCheckOfflineSyncNot(Packet(isSnapshot)) : match.ArenaSyncNot(Packet(isSnapshot));
            EXPECT_EQ(trace.Take(), route);
            EXPECT_EQ(state, after);
        }
        EXPECT_EQ(heldBack.size(), 3u);

        isRaid ? matchSession.InitStartRaidGameState() : matchSession.InitStartGameState();
        EXPECT_TRUE(heldBack.empty() && state == Loading && packetCnt() == 0);
    }
}

TEST_F(Relay, KeepsTheBattleForAPlayerWhoIsStillOnHisWayBackIntoIt)
{
    matchSession.matchState = matchSession.matchRaidState = Playing;
    const auto anyone = Ref<BRArenaMatchUser>::Of({.brArenaInfo = Ref<BRArenaInfo>::Make()});
    match.CheckPlayStateAck(0, anyone, anyone);
    match.CheckWorldRaidPlayStateAck(0, Ref<BRWorldRaidRoom>::Make(), 0);
    match.ArenaSyncNot(Packet(true));
    match.WorldRaidSyncNot(Packet(true));
    EXPECT_EQ(matchSession.arenaSyncNotPacket.size(), 1u);
    EXPECT_EQ(matchSession.raidSyncNotPacket.size(), 1u);
}

TEST_F(Relay, APeerThatIsBackGetsOneSnapshotBeforeTheNextStep)
{
    MatchServerC2S::Stub server;
    const auto note = [&](std::int64_t room, const auto& packet) {
        return trace(fmt::format("{}/{}", room, packet->data[1])), true;
    };
    server.ArenaSyncNot = note;
    server.WorldRaidNotCheckOfflineSyncNot = note;
    const auto sent = SentCalls::Of(matchSession);
    player.worldArenaInfo->roomIndex = 6;

    matchSession.onlineMatchServerPacket = true;
    matchSession.SendRaidNotCheckOfflineSyncNot(Packet(false));
    for (int step = 0; step < 2; ++step)
        matchSession.SendArenaSyncNot(Packet(false), [] { return Packet(true); });
    sent->DeliverTo(server);
    EXPECT_EQ(trace.Take(), "-1/0 6/2 6/1 6/3");
}

TEST_F(Relay, ConnectsOnlyOnDemandAndKeepsItsStateAcrossConnections)
{
    ProtocolServer<MatchServerC2S::Stub, MatchServerS2C::Proxy> server;
    MemoryNetwork network([&](auto socket) { server.Accept(std::move(socket)); });
    CurrentDialer() = network.Dial();
    Note(MatchServer::OnConnnectServer, [](std::int32_t result) { return ErrorType(result); });
    const auto connect = [&] {
        for (int frame = 0; frame < 10; ++frame) {
            if (frame < 2)
                matchSession.Connect();
            Frames();
            network.Deliver();
        }
        return trace.Take();
    };

    EXPECT_EQ(connect(), "ErrorType_Ok");
    EXPECT_EQ(connect(), "");
    matchSession.matchState = Playing;
    matchSession.Disconnect();
    network.isReachable = false;
    EXPECT_THAT(connect(), testing::Not(testing::HasSubstr("Ok")));
    EXPECT_FALSE(matchSession.isConnectServer);

    network.isReachable = true;
    EXPECT_EQ(connect(), "ErrorType_Ok");
    EXPECT_TRUE(matchSession.isConnectServer && matchSession.matchState == Playing);
    matchSession.Disconnect();
}
