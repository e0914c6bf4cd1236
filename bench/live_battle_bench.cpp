/*
 * Times a turn's first step on its way from one client to another's battle, with the servers run
 * by the same program. RelayedStep starts them, connects a bare CNetClient as the host, then the
 * game's own BRNetMatchServer as the guest, and SeatBoth gives both connections seats in one arena
 * room. Each round the host's proxy sends a step, the subscription hands what arrives to the
 * guest's route, and PassUntil keeps all sides moving until the battle has reached the new turn.
 */
#include "account/auth.h"
#include "app/game.h"
#include "base/enums/nation.h"
#include "battle/core/battle.h"
#include "battle/modes/world_arena_route.h"
#include "battle/steps/play_game_packet.h"
#include "battle/steps/step_payloads.h"
#include "bench/sandbox.h"
#include "content/rows/battle/passive_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/modes/world_arena_info.h"
#include "net/match_server/arena_rooms.h"
#include "net/protocol/match_server_c2s_proxy.h"
#include "net/session/br_net_match_server.h"
#include "net/transport/net_client.h"
#include "sample/server/core/database.h"
#include "sample/server/core/handler.h"
#include "sample/server/core/transaction.h"
#include "sample/server/match/arena_rooms.h"
#include "sample/server/plain_battle.h"
#include "sample/server/sample_servers.h"
#include "sample/server/sample_world.h"

#include <benchmark/benchmark.h>

#include <thread>

namespace {

constexpr double FrameSeconds = 1.0 / 60;
constexpr int MostFrames = 600;
constexpr std::int32_t HostID = 1001, GuestID = 1002;

// Both clients and the servers take their frames together, at the real pace. Answers how many it has taken.
int PassUntil(CNetClient& host, const std::function<bool()>& condition)
{
    // The condition is tested before the first sleep, so one that already holds answers 0 and
    // costs no frame.
    int frames = 0;
    for (; !condition(); ++frames) {
        // Throws after 601 frames, about ten seconds, so a lost message ends the benchmark instead
        // of hanging it.
        if (frames > MostFrames)
            throw std::runtime_error("the match server does not answer");
        std::this_thread::sleep_for(std::chrono::duration<double>(FrameSeconds));
        host.FrameMove();
        Frame::Step(FrameSeconds);
    }
    return frames;
}

// The two connections that the match server has become the players of a battle.
std::int64_t SeatBoth(SampleServers& servers, const std::array<Ref<Server::Visitor>, 2>& links)
{
    std::int64_t index = -1;
    // The index is read right after Run, as the port is in RelayedStep, so both count on Run
    // having finished its function when it returns.
    servers.Run([&] {
        const auto team = [](std::int32_t id) {
            return Ref<BRArenaMatchUser>::Of({.brArenaInfo = Ref<BRArenaInfo>::Of({.iAccountID = id})});
        };
        const auto room = Server::OpenArenaRoom(team(HostID), team(GuestID));
        room->stage = Server::ArenaStage::Battle;
        for (std::size_t seat = 0; seat < links.size(); ++seat) {
            room->seats[seat].hasJoined = true;
            // The connection takes its account from the seat, so the two agree; links[0] gets
            // seats[0], and the caller's order decides who is who.
            links[seat]->accountID = room->seats[seat].accountID;
        }
        index = room->index;
    });
    return index;
}

// From the host's sending of a turn's first step, over TCP and through the relay, until the guest's battle has begun it.
void RelayedStep(benchmark::State& state)
{
    const Sandbox sandbox;
    Game::Install();
    BMAuth::Unsaved().selectNationID = BMAuth::Unsaved().selectLanguage = ToInt(Nation::US);
    BMString::LoadBuildStringInfoScript();
    SampleWorld::InstallPacks();
    SampleWorld::LoadTables();
    Server::Database database;
    SampleServers servers(database);
    servers.Listen();
    std::int32_t port = 0;
    servers.Run([&] { port = Server::Transaction::Current().realm.matchPort; });
    const auto connections = [&] {
        std::vector<Ref<Server::Visitor>> visitors;
        servers.Run([&] { visitors = Server::Transaction::Current().realm.visitors; });
        return visitors;
    };

    CNetClient host;
    MatchServerC2S::Proxy hostProxy;
    host.AttachProxy(hostProxy);
    host.Connect({.port = port, .OnJoinServerComplete = [](ErrorType) {}, .OnLeaveServer = [](ErrorType) {}});
    // The host must be counted before the guest connects: SeatBoth gets the connections by
    // position, with the host expected at 0 and the guest at 1.
    PassUntil(host, [&] { return connections().size() == 1; });

    WorldArenaInfo& arena = *BMUserInfo::State().worldArenaInfo;
    arena.matchHostName = Server::Realm::Host;
    arena.matchHostport = port;
    BRNetMatchServer& guest = BRNetMatchServer::Instance();
    guest.Connect();
    PassUntil(host, [&] { return connections().size() == 2; });
    arena.roomIndex = SeatBoth(servers, {connections()[0], connections()[1]});
    guest.matchState = MachPvPState::Playing;

    const auto battle = PlainBattle().Begin(std::make_unique<WorldArenaRoute>());
    auto& route = static_cast<WorldArenaRoute&>(*battle->route);
    PlayWithoutFrames(*battle);
    battle->RoomManager = HostID;
    MatchServer::OnArenaSyncNot().Subscribe(battle.get(),
                                            [&](const Ref<BRPlayGamePacket>& step) { route.MultySyncNot(*battle, *step); });

    int mostFrames = 0;
    for (auto _ : state) {
        // Each round goes one turn further. With currentTurn at 4, the step carries countTurn 5
        // and the wait ends at 5, so a step left from an earlier round can't end it.
        const std::int32_t turn = battle->currentTurn + 1;
        route.CheckMultySyncNot(*battle, PlayPacketClassType::ENextTrunSyncInfo);
        const auto step = PlayGamePacket::Of(PlayPacketClassType::ENextTrunSyncInfo, NextTrunSyncPacket{.countTurn = turn});
        hostProxy.ArenaSyncNot(arena.roomIndex, Ref<BRPlayGamePacket>::Of(*step));
        // The comma plays the queued steps first and compares the turn afterwards. PassUntil asks
        // before each sleep, so the queue is played once a frame.
        const int frames = PassUntil(host, [&] { return PlayQueuedSteps(*battle), battle->currentTurn == turn; });
        mostFrames = std::max(mostFrames, frames);
    }
    state.counters["most frames"] = mostFrames;
    state.SetLabel("most frames 3");
}

// Real time, because the wait is mostly sleep and the servers' work, which this thread's processor
// time would leave out.
BENCHMARK(RelayedStep)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(100);

} // namespace
