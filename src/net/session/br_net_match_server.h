#pragma once

#include "net/protocol/match_server_c2s_proxy.h"
#include "net/session/match_reply_streams.h"
#include "net/session/server_session.h"

namespace MatchServerS2C {
class Stub;
} // namespace MatchServerS2C

// The one session with the match server, which runs the world arena and the world raid. It is connected only while
// the player is in one of those.
class BRNetMatchServer : public ServerSession, public MatchReplyStreams {
public:
    static BRNetMatchServer& Instance();

    BRNetMatchServer();
    ~BRNetMatchServer();

    // Drops the connection, if there is one. Only the loss of its requests is published.
    void Disconnect();

    // Once a frame: pumps the connection, if there is one. A handler's error is logged.
    void Update();

    MatchServerC2S::Proxy proxy;
    Ref<MatchServerS2C::Stub> stub;

    bool isConnectServer = false; // the last connect succeeded; stays set when the connection is lost
};
