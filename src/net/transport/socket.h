#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

// Hears what happens to one socket: on any thread, one call at a time, and never from within a call of that socket.
class SocketListener {
public:
    virtual ~SocketListener() = default;

    virtual void OnOpened() = 0;
    virtual void OnReceived(std::string_view bytes) = 0;

    // The oldest Send has left whole. That does not mean that it has arrived.
    virtual void OnSent() = 0;

    // One of these two is the last call: the other end has closed in good order, or the socket has failed.
    virtual void OnClosedByPeer() = 0;
    virtual void OnFailed(std::string_view reason) = 0;
};

// A stream of bytes to one peer. No call waits. Destroying it closes it; its listener may still hear what was under way.
class Socket {
public:
    virtual ~Socket() = default;

    virtual void Start(std::shared_ptr<SocketListener> listener) = 0;

    // Only once it has opened. Sends leave in the order of the calls.
    virtual void Send(std::string bytes) = 0;

    // Ends it as a broken link would: the other end sees a failure.
    virtual void Abort() = 0;
};

struct ServerAddress {
    std::string hostname;
    std::string scrHostname; // used over IPv4 when hostname resolves to nothing
    std::int32_t port = 0;
};

// Makes a socket that connects to the address when it is started.
using Dialer = std::function<std::unique_ptr<Socket>(const ServerAddress&)>;
