/*
 * Accepts connections one at a time on a single thread of its own, on which take is called too.
 * Each accept asks for the next, after a failure only when a pause is over, so that a lasting
 * error does not keep the thread spinning.
 */
#include "sample/server/tcp_acceptor.h"

#include "engine/core/log.h"
#include "net/transport/tcp_socket.h"

#include <asio/ip/tcp.hpp>
#include <asio/steady_timer.hpp>
#include <asio/thread_pool.hpp>

using asio::ip::tcp;

struct TcpAcceptor::Loop {
    Loop(std::uint16_t port, Taker take) : take(std::move(take)), acceptor(thread, {asio::ip::address_v4::loopback(), port}) {}

    void AcceptNext()
    {
        acceptor.async_accept([this](asio::error_code error, tcp::socket socket) {
            if (error)
                return AcceptLater(error);
            take(AdoptTcp(socket.release()));
            AcceptNext();
        });
    }

    // As when the descriptors have run out.
    void AcceptLater(asio::error_code error)
    {
        Log::Warning("the server cannot take a connection: {}", error.message());
        pause.expires_after(PauseAfterFailure);
        pause.async_wait([this](asio::error_code) { AcceptNext(); });
    }

    Taker take;
    // Declared before the acceptor and the timer, which are built on it and must be destroyed
    // before it.
    asio::thread_pool thread{1};
    tcp::acceptor acceptor;
    asio::steady_timer pause{thread};
};

TcpAcceptor::TcpAcceptor(std::uint16_t wantedPort, Taker take)
    : loop(std::make_unique<Loop>(wantedPort, std::move(take))), port(loop->acceptor.local_endpoint().port())
{
    loop->AcceptNext();
}

TcpAcceptor::~TcpAcceptor()
{
    // A pending accept would keep join waiting, hence the stop. After the join no handler runs
    // that could still use the loop.
    loop->thread.stop();
    loop->thread.join();
}
