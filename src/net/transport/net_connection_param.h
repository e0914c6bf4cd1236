#pragma once

#include "net/transport/error_type.h"

#include <functional>
#include <string>

class Message;

// Where to connect, and whom to tell. All callbacks run inside CNetClient::FrameMove.
struct CNetConnectionParam {
    std::string hostname = "127.0.0.1";
    std::string scrHostname = "127.0.0.1"; // the IPv4 address to use when hostname resolves to nothing
    std::int32_t port = 10000;

    // How a connect came out. A resume that succeeds reports nothing.
    std::function<void(ErrorType)> OnJoinServerComplete;

    // The connection is lost for good.
    std::function<void(ErrorType)> OnLeaveServer;

    // Optional: a message that no receiver claimed.
    std::function<void(Message&)> OnReceiveMessage;

    bool IsValid() const { return OnJoinServerComplete && OnLeaveServer; }
};
