#pragma once

#include "net/transport/socket.h"

#include <limits>
#include <vector>

// A network without threads, ports or waiting: nothing travels until Deliver is called.
//     MemoryNetwork network([&](auto socket) { server.Accept(std::move(socket)); });
//     CNetClient client(network.Dial());
class MemoryNetwork {
public:
    using Taker = std::function<void(std::unique_ptr<Socket>)>;

    // The taker gets the server's end of each connection.
    explicit MemoryNetwork(Taker take) : take(std::move(take)) {}

    Dialer Dial();

    // Goes on until nothing is under way. Answers how many things have happened.
    int Deliver();

    // Breaks every link. What was under way is lost.
    void Cut();

    bool holdsReplies = false;                                       // what the server sends stays under way
    bool isReachable = true;                                         // otherwise connects are refused
    std::size_t chunkSize = std::numeric_limits<std::size_t>::max(); // the most bytes that arrive at once

private:
    struct End;
    class Handle;

    bool Step(const std::shared_ptr<End>& end);
    void Connect(const std::shared_ptr<End>& end);

    Taker take;
    std::vector<std::shared_ptr<End>> ends;
};
