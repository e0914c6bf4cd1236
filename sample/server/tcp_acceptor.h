#pragma once

#include "net/transport/socket.h"

#include <chrono>

// Takes TCP connections on the loopback address, on a thread of its own.
class TcpAcceptor {
public:
    using Taker = std::function<void(std::unique_ptr<Socket>)>;

    static constexpr std::chrono::milliseconds PauseAfterFailure{200};

    // Port 0 is any that is free. Throws std::system_error when the port is taken.
    TcpAcceptor(std::uint16_t port, Taker take);
    ~TcpAcceptor();

    std::uint16_t Port() const { return port; }

private:
    struct Loop;

    std::unique_ptr<Loop> loop;
    std::uint16_t port = 0;
};
