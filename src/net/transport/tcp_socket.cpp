#include "net/transport/tcp_socket.h"

#include "engine/core/log.h"
#include "net/transport/ipv6_supporter.h"

#include <asio/executor_work_guard.hpp>
#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>
#include <asio/post.hpp>
#include <asio/write.hpp>

#include <netinet/tcp.h>
#include <system_error>
#include <thread>

#ifndef TCP_KEEPIDLE
#define TCP_KEEPIDLE TCP_KEEPALIVE // its other name
#endif

using asio::ip::tcp;

namespace {

constexpr std::size_t ChunkSize = 64 * 1024;

struct Threads {
    ~Threads()
    {
        sockets.stop();
        worker.join();
    }

    // Not a pool of one thread: that lets what others post overtake what it has posted itself.
    asio::io_context sockets;
    asio::executor_work_guard<asio::io_context::executor_type> keepRunning{sockets.get_executor()};
    std::thread worker{[this] { sockets.run(); }};
};

const std::shared_ptr<Threads>& SharedThreads()
{
    static const auto threads = std::make_shared<Threads>();
    return threads;
}

// Blocks, and throws if there is no such place.
tcp::endpoint FindEndpoint(const ServerAddress& address)
{
    if (!std::in_range<std::uint16_t>(address.port))
        throw std::out_of_range(fmt::format("{} is no port", address.port));

    CIPv6Supporter::HostInfo host = CIPv6Supporter::ConvertHostInfo(address.hostname);
    if (host.convertedHost.empty()) {
        host = {address.scrHostname, CIPv6Supporter::ADDRESSFAM::IPv4};
        Log::Info("convertedHost:{}", host.convertedHost);
    }
    if (host.convertedHost.empty())
        throw std::runtime_error("there is no address to connect to");

    const tcp family = host.convertedFamily == CIPv6Supporter::ADDRESSFAM::IPv6 ? tcp::v6() : tcp::v4();
    asio::io_context own;
    tcp::resolver resolver(own);
    return *resolver.resolve(family, host.convertedHost, std::to_string(address.port), tcp::resolver::numeric_service).begin();
}

// The half of a socket that lives on the sockets' thread, for as long as an operation is under way.
class TcpStream : public std::enable_shared_from_this<TcpStream> {
public:
    // The one way in from other threads.
    void Post(std::function<void(TcpStream&)> action)
    {
        asio::post(SharedThreads()->sockets, [self = shared_from_this(), action = std::move(action)] { action(*self); });
    }

    void Adopt(int descriptor)
    {
        asio::error_code error;
        socket.assign(tcp::v4(), descriptor, error);
        if (error)
            Log::Error("a connected socket could not be taken over: {}", error.message());
    }

    void Start(std::shared_ptr<SocketListener> newListener, const std::optional<ServerAddress>& address)
    {
        listener = std::move(newListener);
        if (!address)
            return Open();
        try {
            std::thread(LookUp, weak_from_this(), std::weak_ptr(SharedThreads()), *address).detach();
        } catch (const std::system_error& error) { // there is no thread to be had
            Fail(error.what());
        }
    }

    void Send(std::string bytes)
    {
        outgoing.push_back(std::move(bytes));
        if (outgoing.size() == 1)
            SendOldest();
    }

    // Answers the listener, which hears nothing more from here.
    std::shared_ptr<SocketListener> Close()
    {
        asio::error_code ignored;
        socket.shutdown(tcp::socket::shutdown_both, ignored);
        socket.close(ignored);
        return std::exchange(listener, nullptr);
    }

    void Abort()
    {
        asio::error_code ignored;
        socket.set_option(tcp::socket::linger(true, 0), ignored);
        socket.close(ignored);
        listener = nullptr;
    }

private:
    // While no name server answers, a look-up takes up to a minute and can't be interrupted. So each has a thread that nobody
    // waits for: neither the next connection nor the end of the program.
    static void LookUp(const std::weak_ptr<TcpStream>& asker, const std::weak_ptr<Threads>& running, const ServerAddress& address)
    {
        std::function<void(TcpStream&)> next;
        try {
            next = [endpoint = FindEndpoint(address)](TcpStream& stream) { stream.Connect(endpoint); };
        } catch (const std::exception& error) {
            Log::Error("BeginConnect error: {}", error.what());
            next = [reason = std::string(error.what())](TcpStream& stream) { stream.Fail(reason); };
        }
        const auto threads = running.lock();
        if (const auto stream = threads ? asker.lock() : nullptr)
            stream->Post(std::move(next));
    }

    void Connect(const tcp::endpoint& endpoint)
    {
        if (!listener)
            return;
        socket.async_connect(endpoint, [this, self = shared_from_this()](asio::error_code error) {
            if (GoesOn(error))
                Open();
        });
    }

    void Open()
    {
        // Requests are small and the player waits for them: they must not be held back to fill a packet.
        asio::error_code ignored;
        socket.set_option(tcp::no_delay(true), ignored);
        WatchIdleLink();
        listener->OnOpened();
        Receive();
    }

    // While a machine sleeps the other end may go without a word, and who only listens would never learn of it.
    void WatchIdleLink()
    {
        asio::error_code ignored;
        socket.set_option(asio::socket_base::keep_alive(true), ignored);
        constexpr int SecondsToFirstProbe = 15, SecondsBetween = 5, Probes = 4;
        for (const auto& [option, value] :
             {std::pair(TCP_KEEPIDLE, SecondsToFirstProbe), {TCP_KEEPINTVL, SecondsBetween}, {TCP_KEEPCNT, Probes}})
            setsockopt(socket.native_handle(), IPPROTO_TCP, option, &value, sizeof value);
#ifdef TCP_USER_TIMEOUT
        // Nothing is probed while bytes are under way: those would be sent again for a quarter of an hour.
        constexpr int LongestSilence = 1000 * (SecondsToFirstProbe + Probes * SecondsBetween);
        setsockopt(socket.native_handle(), IPPROTO_TCP, TCP_USER_TIMEOUT, &LongestSilence, sizeof LongestSilence);
#endif
    }

    void Receive()
    {
        socket.async_read_some(asio::buffer(chunk), [this, self = shared_from_this()](asio::error_code error, std::size_t count) {
            // A reset is told only once. If a send was told, this read sees a clean end: let that send report first.
            if (error == asio::error::eof)
                return Post(&TcpStream::EndByPeer);
            if (!GoesOn(error))
                return;
            listener->OnReceived({chunk.data(), count});
            Receive();
        });
    }

    void SendOldest()
    {
        const auto bytes = asio::buffer(outgoing.front());
        asio::async_write(socket, bytes, [this, self = shared_from_this()](asio::error_code error, std::size_t) {
            if (!GoesOn(error))
                return;
            outgoing.pop_front();
            listener->OnSent();
            if (!outgoing.empty())
                SendOldest();
        });
    }

    // False if the operation has failed, which is then reported, or if the stream was closed meanwhile.
    bool GoesOn(asio::error_code error)
    {
        if (error)
            Fail(error.message());
        return listener != nullptr;
    }

    void Fail(std::string_view reason)
    {
        if (const auto last = Close())
            last->OnFailed(reason);
    }

    void EndByPeer()
    {
        if (const auto last = Close())
            last->OnClosedByPeer();
    }

    tcp::socket socket{SharedThreads()->sockets};
    std::shared_ptr<SocketListener> listener; // none once closed
    std::deque<std::string> outgoing;         // the oldest is being sent
    std::array<char, ChunkSize> chunk;
};

class TcpSocket final : public Socket {
public:
    explicit TcpSocket(ServerAddress address) : address(std::move(address)) {}

    explicit TcpSocket(int descriptor)
    {
        shared->Post([descriptor](TcpStream& stream) { stream.Adopt(descriptor); });
    }

    ~TcpSocket() override { shared->Post(&TcpStream::Close); }

    void Start(std::shared_ptr<SocketListener> listener) override
    {
        shared->Post([listener, address = address](TcpStream& stream) { stream.Start(listener, address); });
    }

    void Send(std::string bytes) override
    {
        shared->Post([bytes = std::move(bytes)](TcpStream& stream) mutable { stream.Send(std::move(bytes)); });
    }

    void Abort() override { shared->Post(&TcpStream::Abort); }

private:
    std::optional<ServerAddress> address; // none if it came connected
    std::shared_ptr<TcpStream> shared = std::make_shared<TcpStream>();
};

} // namespace

std::unique_ptr<Socket> DialTcp(const ServerAddress& address)
{
    return std::make_unique<TcpSocket>(address);
}

std::unique_ptr<Socket> AdoptTcp(int descriptor)
{
    return std::make_unique<TcpSocket>(descriptor);
}
