/*
 * Serves files over HTTP from a folder or from memory, and can spoil, delay or cut its answers on
 * request. One thread runs the io context: Accept makes a Connection for each socket, which reads
 * a request, has Site build the whole answer, and sends it chunk by chunk as the pretended line
 * allows. Other threads change the settings under the mutex, so a change takes effect with the
 * next answer or chunk. A connection carries one request, and closing it ends the answer.
 */
#include "sample/server/content_server.h"

#include "engine/core/files.h"
#include "sample/server/tcp_acceptor.h"

#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>
#include <asio/read_until.hpp>
#include <asio/steady_timer.hpp>
#include <asio/write.hpp>
#include <fmt/format.h>

#include <atomic>
#include <map>
#include <mutex>
#include <random>
#include <sstream>
#include <thread>

using asio::ip::tcp;

namespace {

constexpr std::size_t LongestRequest = 8 * 1024;
constexpr std::size_t ChunkSize = 16 * 1024;

using NetClock = asio::steady_timer::clock_type;

NetClock::duration LengthOf(double seconds)
{
    return std::chrono::duration_cast<NetClock::duration>(std::chrono::duration<double>(seconds));
}

struct Answer {
    std::string bytes;
    bool staysOpen = false;
};

std::string Head(std::string_view status, std::size_t length)
{
    return fmt::format("HTTP/1.1 {}\r\nContent-Length: {}\r\nConnection: close\r\n\r\n", status, length);
}

Answer Whole(std::string_view status, std::string_view body)
{
    return {Head(status, body.size()).append(body)};
}

Answer Refusal(std::string_view status)
{
    return Whole(status, status);
}

Answer Spoiled(ContentServer::Fault fault, std::string file)
{
    using enum ContentServer::Fault;
    // For 1001 bytes half is 500. Stall and Cut announce 1001 and send 500, the first leaving the
    // socket open; TooShort announces 500, so only a check of the content finds it out; Garbled
    // keeps the length and flips one bit of the byte at index 500.
    const std::string half = file.substr(0, file.size() / 2);
    switch (fault) {
    case NotFound: return Refusal("404 Not Found");
    case ServerError: return Refusal("500 Internal Server Error");
    case Stall:
    case Cut: return {Head("200 OK", file.size()) + half, fault == Stall};
    case TooShort: return Whole("200 OK", half);
    case Garbled: file.at(half.size()) ^= 1; return Whole("200 OK", file);
    }
    return {};
}

} // namespace

struct ContentServer::Site {
    struct Injected {
        Fault fault;
        int times;
    };

    Site(std::string folder, std::uint16_t port)
        : folder(std::move(folder)), acceptor(io, {asio::ip::address_v4::loopback(), port})
    {
    }

    void Accept();
    Answer AnswerTo(const std::string& request);
    Answer FileAt(const std::string& path);

    // When the next answer may begin, and when so many bytes of one may follow those that have been sent.
    NetClock::time_point AnswerTime();
    NetClock::time_point TimeFor(std::size_t bytes);

    const std::string folder;
    asio::io_context io;
    tcp::acceptor acceptor;
    asio::steady_timer pause{io};
    std::thread thread;
    std::atomic<std::size_t> bytesSent = 0;
    NetClock::time_point lineIsFree;
    std::minstd_rand chance;

    std::mutex mutex; // guards what follows
    std::map<std::string, std::string> put;
    std::map<std::string, Injected> faults;
    SlowLine line;
    bool keepsRequests = false;
    std::vector<std::string> requests;
};

// One request and its answer. It lives as long as an operation on its socket is under way.
class ContentServer::Connection : public std::enable_shared_from_this<Connection> {
public:
    Connection(Site& site, tcp::socket socket) : site(site), socket(std::move(socket)) {}

    void Receive()
    {
        const auto received = [this, self = shared_from_this()](std::error_code error, std::size_t) {
            if (error)
                return;
            answer = site.AnswerTo(request);
            // Capturing this is enough: At holds the connection itself while it waits, and self
            // holds it when the time has already come.
            At(site.AnswerTime(), [this] { Send(0); });
        };
        // A request whose head doesn't end within 8 KiB fails the read, and the connection closes
        // unanswered.
        asio::async_read_until(socket, asio::dynamic_buffer(request, LongestRequest), "\r\n\r\n", received);
    }

private:
    void At(NetClock::time_point time, std::function<void()> go)
    {
        if (time <= NetClock::now())
            return go();
        timer.expires_at(time);
        timer.async_wait([go = std::move(go), self = shared_from_this()](std::error_code) { go(); });
    }

    void Send(std::size_t from)
    {
        // 40,000 bytes go as 16,384, 16,384 and 7,232, each waiting for its own turn, so that
        // several connections can share the line.
        const std::size_t bytes = std::min(ChunkSize, answer.bytes.size() - from);
        At(site.TimeFor(bytes), [this, from, bytes] { SendNow(from, bytes); });
    }

    void SendNow(std::size_t from, std::size_t bytes)
    {
        const auto sent = [this, from, self = shared_from_this()](std::error_code error, std::size_t count) {
            site.bytesSent += count;
            // The wait on an answer that stays open does nothing but hold self, so the socket
            // lasts until the client closes it or sends more. Otherwise, after the last chunk or
            // an error, the last reference goes and the socket closes.
            if (!error && from + count < answer.bytes.size())
                Send(from + count);
            else if (!error && answer.staysOpen)
                socket.async_wait(tcp::socket::wait_read, [self](std::error_code) {});
        };
        asio::async_write(socket, asio::buffer(answer.bytes.data() + from, bytes), sent);
    }

    Site& site;
    tcp::socket socket;
    asio::steady_timer timer{site.io};
    std::string request;
    Answer answer;
};

void ContentServer::Site::Accept()
{
    acceptor.async_accept([this](std::error_code error, tcp::socket socket) {
        if (error) {
            // Without the pause a lasting failure would make this loop spin.
            pause.expires_after(TcpAcceptor::PauseAfterFailure);
            pause.async_wait([this](std::error_code) { Accept(); });
            return;
        }
        std::make_shared<Connection>(*this, std::move(socket))->Receive();
        Accept();
    });
}

Answer ContentServer::Site::AnswerTo(const std::string& request)
{
    std::string method;
    std::string path;
    std::istringstream(request) >> method >> path;

    const std::lock_guard lock(mutex);
    // Noted before the checks, so refused requests are listed too.
    if (keepsRequests)
        requests.push_back(path);
    if (method != "GET")
        return Refusal("405 Method Not Allowed");
    // Two dots could lead out of the folder. The test looks at the whole path, so a name like
    // /a..b is refused as well.
    if (!path.starts_with('/') || path.find("..") != std::string::npos)
        return Refusal("403 Forbidden");

    Answer answer = FileAt(path);
    // Cuts the answer, head included, at a random place; the upper bound of size - 1 means that at
    // least one byte is lost. A share of 0 never cuts, as no drawn number lies below it.
    if (std::uniform_real_distribution()(chance) < line.lostShare)
        answer.bytes.resize(std::uniform_int_distribution<std::size_t>(0, answer.bytes.size() - 1)(chance));
    return answer;
}

Answer ContentServer::Site::FileAt(const std::string& path)
{
    // The caller holds the mutex. What was put hides a file of the same path in the folder.
    const auto file = put.contains(path) ? std::optional(put[path]) : Files::Read(folder + path);
    if (!file)
        return Refusal("404 Not Found");
    const auto injected = faults.find(path);
    if (injected == faults.end() || injected->second.times == 0)
        return Whole("200 OK", *file);
    // Each spoiled answer uses up one: with 2, the third is whole again. At 0 the entry stays but
    // does nothing.
    if (injected->second.times != Always)
        --injected->second.times;
    return Spoiled(injected->second.fault, *file);
}

NetClock::time_point ContentServer::Site::AnswerTime()
{
    const std::lock_guard lock(mutex);
    return NetClock::now() + LengthOf(line.delay);
}

NetClock::time_point ContentServer::Site::TimeFor(std::size_t bytes)
{
    const std::lock_guard lock(mutex);
    // All connections draw on one line. If a chunk takes 0.5 s, two asked for at once on a free
    // line are due after 0.5 and 1 s. The max drops idle time, so a rest isn't followed by a
    // burst.
    lineIsFree = std::max(lineIsFree, NetClock::now()) + LengthOf(line.SecondsFor(static_cast<std::int64_t>(bytes)));
    return lineIsFree;
}

ContentServer::ContentServer(std::string folder, std::uint16_t port) : site(std::make_unique<Site>(std::move(folder), port))
{
    // Must come before the thread starts: run returns at once when the context has no work.
    site->Accept();
    site->thread = std::thread([this] { site->io.run(); });
}

ContentServer::~ContentServer()
{
    site->io.stop();
    // The site may go only after the thread has left run, since its handlers use the site.
    site->thread.join();
}

std::string ContentServer::Address() const
{
    // Asked of the socket, so it also holds when port 0 let the system choose.
    return fmt::format("http://127.0.0.1:{}", site->acceptor.local_endpoint().port());
}

void ContentServer::Put(const std::string& path, std::string content)
{
    const std::lock_guard lock(site->mutex);
    site->put[path] = std::move(content);
}

void ContentServer::Inject(const std::string& path, Fault fault, int times)
{
    const std::lock_guard lock(site->mutex);
    // Replaces an earlier fault of this path, and its count starts afresh.
    site->faults[path] = {fault, times};
}

void ContentServer::ClearFaults()
{
    const std::lock_guard lock(site->mutex);
    site->faults.clear();
}

void ContentServer::SetLine(const SlowLine& value)
{
    const std::lock_guard lock(site->mutex);
    site->line = value;
}

void ContentServer::KeepRequests()
{
    const std::lock_guard lock(site->mutex);
    site->keepsRequests = true;
}

std::vector<std::string> ContentServer::Requests() const
{
    const std::lock_guard lock(site->mutex);
    return site->requests;
}

std::size_t ContentServer::BytesSent() const
{
    return site->bytesSent;
}
