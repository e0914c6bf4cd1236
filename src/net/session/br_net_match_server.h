#pragma once

#include "base/enums/modes/mach_pvp_state.h"
#include "base/records/fwd.h"
#include "engine/scene/link.h"
#include "net/session/server_session.h"

namespace MatchServerC2S {
class Proxy;
} // namespace MatchServerC2S

namespace MatchServerS2C {
class Stub;
} // namespace MatchServerS2C

// The one session with the match server, which runs the world arena and the world raid. It is connected only while
// the player is in one of those, and never connects again by itself. Its handlers stand in match/.
class BRNetMatchServer final : public ServerSession {
public:
    // Makes the packet that holds the whole state of the running battle.
    using Snapshot = std::function<Ref<BRPlayGamePacket>()>;

    static BRNetMatchServer& Instance();

    BRNetMatchServer();
    ~BRNetMatchServer();

    // To the address that the login brought, unless it is connected or resuming. The result comes on OnConnnectServer.
    void Connect();
    // The same result, also for a server that closes before its hello and so reports none.
    Stream<std::int32_t> OnJoinEnded() const;

    // Drops the connection, if there is one. Only the loss of its requests is published; the relay stays as it is.
    void Disconnect();

    // Once a frame: pumps the connection, if there is one. A handler's error is logged.
    // A room tells everything once, so what comes while a scene is being opened waits until that listens.
    void Update();

    // Whether a live battle is being opened. The game server's messages wait for it too, for one may tell its end.
    bool IsBattleOpening() const;

    // Before a battle of the world arena, and one of the world raid: sets its relay and the packet counter back.
    void InitStartGameState();
    void InitStartRaidGameState();

    // Send a step to the room. The first two send a snapshot before it if onlineMatchServerPacket asks for one.
    void SendArenaSyncNot(const Ref<BRPlayGamePacket>& packet, const Snapshot& snapshot);
    void SendRaidSyncNot(const Ref<BRPlayGamePacket>& packet, const Snapshot& snapshot);
    void SendRaidNotCheckOfflineSyncNot(const Ref<BRPlayGamePacket>& packet);

    Ref<MatchServerC2S::Proxy> proxy;
    Ref<MatchServerS2C::Stub> stub;

    bool isConnectServer = false; // the last connect succeeded; stays set when the connection is lost

    // The two relays. Packets are held back, in the order of arrival, until the battle has loaded, played them and moved the
    // state on: Loading, LoadingReady, PlayingReady. The next step then makes it Playing.
    MachPvPState matchState = MachPvPState::Loading;
    std::vector<Ref<BRPlayGamePacket>> arenaSyncNotPacket;
    MachPvPState matchRaidState = MachPvPState::Loading;
    std::vector<Ref<BRPlayGamePacket>> raidSyncNotPacket;

    bool onlineMatchServerPacket = false; // a peer has come back, and needs a snapshot

    Link<const Component> openingBattle; // the scene of a live battle, from its creation until it listens

private:
    void OnJoinServerComplete(ErrorType errorType) override;
    void OnLeaveServer(ErrorType errorType) override;

    Owner lifetime;
    bool isSceneNew = false; // its start hooks run after this frame's sessions
};
