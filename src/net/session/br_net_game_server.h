#pragma once

#include "base/records/fwd.h"
#include "engine/flow/sequence.h"
#include "engine/scene/link.h"
#include "net/session/deferred_requests.h"
#include "net/session/server_session.h"

class BRNetCenterServer;

namespace GameServerC2S {
class Proxy;
} // namespace GameServerC2S

namespace GameServerS2C {
class Stub;
} // namespace GameServerS2C

// The one session with the game server, for the whole run. What screens ask it and hear of it stands in
// net/game_server, by topic:
//     GameServer::UnitLevelUpReq(hero->UID);
// Once connected it logs in by itself, and it finds its way back when the connection is lost. Its handlers stand in replies/.
class BRNetGameServer final : public ServerSession, public DeferredRequests, public Owner {
public:
    static BRNetGameServer& Instance();

    BRNetGameServer();
    ~BRNetGameServer();

    // Drops the present connection for a fresh client.
    void InitGameServerObject();

    // For a request whose fate must be known: the link may be dead without a sign, and only a new login tells whether the server
    // has acted on it.
    void LogInAnew();

    // To hostname and port, unless it is connected or resuming.
    void Connect();

    // Drops the connection, and gives up a reconnection. The session rests until it is told to connect.
    void DisconnectBackground();

    // Drops the connection and starts over from the center server, and again every 20 s until the login is complete. Never after
    // a kick.
    void ConnectCenterServer();

    // Drops the center session of a reconnection.
    void InitCenterServer();

    // True when the current account has no platform id: it then disconnects, and tells the player, who is signed out.
    bool CheckGetIDLogout();

    // Once a frame: watches the connection, sends a deferred request and pumps. A handler's error is logged.
    void Update();

    // For the login's handlers: a reply has come, and others follow; its last reply is applied; it was refused in a way that
    // trying again can't mend.
    void AwaitRestOfLogin();
    void CompleteLogin();
    void StopRetrying() { reconnectDeadline.reset(); }

    Ref<GameServerC2S::Proxy> proxy;
    Ref<GameServerS2C::Stub> stub;

    // The game server's address, as the center server gave it.
    std::string hostname;
    std::int32_t port = 0;

    bool isConnectServer = false; // the connection has joined and the login was asked for
    bool reconnectServer = false; // from the start of a reconnection until its login is complete
    bool userKick = false;        // the kick notice was shown; the session is silent for the rest of the run

    // The pages of a ranking so far. Arena and world arena share the first.
    std::vector<Ref<BRRanker>> arenaBattleRanker;
    std::vector<Ref<BRRanker>> tagArenaBattleRanker;

    bool checkGetScriptShopInfo = false; // the shop's goods have arrived

private:
    void OnJoinServerComplete(ErrorType errorType) override;
    void OnLeaveServer(ErrorType errorType) override;

    void DropClient();
    void ProgressReq();
    Sequence CheckPatchVersionInfo();

    // The watchdog and the reconnection, in game_reconnection.cpp.
    void OnReplyOverdue() override { LogInAnew(); }
    void WatchConnection();
    void WatchReconnection();
    void WaitForConnection();
    void ShowWaitPopup(bool show);
    void EndReconnection();
    void OnServerGroups();
    void OnGameServerNamed();
    void ShowGameServerUnavailable();
    void ShowCenterError(std::int32_t error);
    void ShowReconnectionError(std::string text, std::function<void()> confirmAction);

    RunSlot login;
    bool isLoggingIn = false; // from the connect until the last reply of its login

    Link<BRNetCenterServer> centerServer;
    bool centerServerInit = false;             // the center session has done its work, and goes in the next frame
    DateTime checkReconnectionServerTime;      // when the wait for a lost connection began
    std::optional<DateTime> reconnectDeadline; // when the reconnection starts over
    bool isWaitingAtSignIn = false;            // where no popup shows the wait

    // The uids of the session's own popups, or -1.
    std::int32_t waitPopup = -1;
    std::int32_t errorPopup = -1;
    Slot errorAnswer;
};
