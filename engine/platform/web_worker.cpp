/*
 * Carries out web requests with libcurl on a single background thread. Begin and Cancel only put
 * an entry in a locked inbox and wake that thread. It takes the inbox over, turns orders into
 * transfers, lets curl move the data, and then reports those that have ended or fallen silent.
 * Transfers and curl handles belong to the worker's thread alone until it has been joined, so the
 * inbox and the stop flag are what threads share. Each report first removes its transfer and then
 * calls the listener.
 */
#include "engine/platform/web_worker.h"

#include "engine/core/coding/compression.h"

#include <curl/curl.h>
#include <fmt/format.h>

#include <unistd.h>

#include <atomic>
#include <cerrno>
#include <map>
#include <mutex>
#include <system_error>
#include <thread>
#include <vector>

namespace {

using SteadyClock = std::chrono::steady_clock;
using Outcome = WebResult::Outcome;

constexpr long MostRedirections = 5;
constexpr long StatusNotFound = 404;
// Limits how late a pass may notice a changed `yields` flag or a silent server, since neither of
// them wakes the poll.
constexpr int BusyWaitMillis = 50;
constexpr int IdleWaitMillis = 60'000;

std::string SystemError()
{
    return std::generic_category().message(errno);
}

// One request under way.
class Transfer {
public:
    explicit Transfer(WebOrder order) : order(std::move(order)) {}
    // Curl keeps `this` for Receive, so a transfer must stay at one address, which a map node
    // provides.
    Transfer(const Transfer&) = delete;

    CURL* Handle() const { return handle.get(); }
    bool HasStalled(SteadyClock::time_point now) const { return now - lastHeard > order.stallLimit; }

    bool Yields() const { return order.yields && *order.yields; }
    bool IsResting() const { return isResting; }
    // What has come meanwhile waits in the connection.
    void Rest(bool on)
    {
        // Each pass calls this again for a resting transfer, so its silence does not count as a
        // stall.
        lastHeard = SteadyClock::now();
        // The flag is cleared before curl goes on, because curl may call Receive from within this
        // very call.
        if (std::exchange(isResting, on) && !on)
            curl_easy_pause(Handle(), CURLPAUSE_CONT);
    }

    // Answers why it cannot be made, or nothing.
    std::optional<std::string> Prepare()
    {
        if (!handle)
            return "out of memory";
        if (!order.file.empty()) {
            // This empties an existing file before a connection is even tried.
            file.reset(std::fopen(order.file.c_str(), "wb"));
            if (!file)
                return "cannot write the file: " + SystemError();
        }

        curl_easy_setopt(Handle(), CURLOPT_URL, order.url.c_str());
        curl_easy_setopt(Handle(), CURLOPT_DEFAULT_PROTOCOL, "https");
        curl_easy_setopt(Handle(), CURLOPT_PROTOCOLS_STR, "http,https");
        // A request that began over https cannot be led on to plain http.
        curl_easy_setopt(Handle(), CURLOPT_REDIR_PROTOCOLS_STR, order.url.starts_with("http:") ? "http,https" : "https");
        curl_easy_setopt(Handle(), CURLOPT_FOLLOWLOCATION, 1L);
        curl_easy_setopt(Handle(), CURLOPT_MAXREDIRS, MostRedirections);
        // A status of 400 or more ends the transfer with an error, so the server's error page is
        // not taken for the body.
        curl_easy_setopt(Handle(), CURLOPT_FAILONERROR, 1L);
        // Curl's signals for timeouts would not suit a program with several threads.
        curl_easy_setopt(Handle(), CURLOPT_NOSIGNAL, 1L);
        // Else whoever cancels it, or ends the program, waits for the name servers too.
        curl_easy_setopt(Handle(), CURLOPT_QUICK_EXIT, 1L);
        curl_easy_setopt(Handle(), CURLOPT_WRITEFUNCTION, &Receive);
        curl_easy_setopt(Handle(), CURLOPT_WRITEDATA, this);
        // A proxy of the environment would take the loopback address for its own.
        if (IsLoopbackAddress(order.url))
            curl_easy_setopt(Handle(), CURLOPT_PROXY, "");
        return std::nullopt;
    }

    WebResult Finish(CURLcode code)
    {
        // Success is told only once the body has been handed to the disk. The wait for that holds
        // up all other transfers.
        if (code == CURLE_OK && file && (std::fflush(file.get()) != 0 || fsync(fileno(file.get())) != 0))
            return Failure(Outcome::NetworkError, "cannot write the file: " + SystemError());
        file.reset();

        long status = 0;
        curl_easy_getinfo(Handle(), CURLINFO_RESPONSE_CODE, &status);
        switch (code) {
        case CURLE_OK: result.outcome = Outcome::Success; return std::move(result);
        case CURLE_HTTP_RETURNED_ERROR:
            return Failure(status == StatusNotFound ? Outcome::NotFound : Outcome::ErrorStatus,
                           fmt::format("the server answered with status {}", status));
        case CURLE_URL_MALFORMAT:
        case CURLE_UNSUPPORTED_PROTOCOL: return Failure(Outcome::NotMade, curl_easy_strerror(code));
        // When Keep refuses a block, curl knows only that writing failed, so the more exact text
        // from Keep goes first.
        default: return Failure(Outcome::NetworkError, result.error.empty() ? curl_easy_strerror(code) : result.error);
        }
    }

    static WebResult Failure(Outcome outcome, std::string error) { return {.outcome = outcome, .error = std::move(error)}; }

private:
    static std::size_t Receive(char* data, std::size_t, std::size_t count, void* transfer)
    {
        auto& receiver = *static_cast<Transfer*>(transfer);
        // Curl delivers this same block again after the pause, so it must not be counted or stored
        // yet.
        if (receiver.isResting)
            return CURL_WRITEFUNC_PAUSE;
        // Any number other than `count` makes curl abort the transfer.
        return receiver.Keep({data, count}) ? count : 0;
    }

    bool Keep(std::string_view bytes)
    {
        lastHeard = SteadyClock::now();
        result.size += std::ssize(bytes);
        result.crc = Crc32(bytes, result.crc);
        // A body of exactly the limit passes. With a limit of 100, blocks of 60 and 40 bytes are
        // kept, and one byte more fails without being stored.
        if (result.size > order.longestBody)
            result.error = "the answer is too long";
        else if (!file)
            result.body.append(bytes);
        else if (std::fwrite(bytes.data(), 1, bytes.size(), file.get()) != bytes.size())
            result.error = "cannot write the file: " + SystemError();
        return result.error.empty();
    }

    const WebOrder order;
    std::unique_ptr<std::FILE, int (*)(std::FILE*)> file{nullptr, std::fclose};
    std::unique_ptr<CURL, void (*)(CURL*)> handle{curl_easy_init(), curl_easy_cleanup};
    SteadyClock::time_point lastHeard = SteadyClock::now();
    bool isResting = false;
    WebResult result;
};

} // namespace

bool IsLoopbackAddress(const std::string& url)
{
    const std::unique_ptr<CURLU, void (*)(CURLU*)> parts(curl_url(), curl_url_cleanup);
    char* found = nullptr;
    if (curl_url_set(parts.get(), CURLUPART_URL, url.c_str(), CURLU_DEFAULT_SCHEME) ||
        curl_url_get(parts.get(), CURLUPART_HOST, &found, 0))
        return false;
    const std::string host = found;
    curl_free(found);
    return host == "127.0.0.1" || host == "[::1]" || host == "localhost";
}

class WebWorker::Loop {
public:
    explicit Loop(std::function<void(Id, WebResult)> finished) : finished(std::move(finished)), thread([this] { Run(); }) {}

    ~Loop()
    {
        // Set before the wake-up, so that the thread sees it on leaving the poll. What is still
        // under way is dropped without a report.
        stopping = true;
        curl_multi_wakeup(multi);
        thread.join();
        while (!transfers.empty())
            Drop(transfers.begin()->first);
        curl_multi_cleanup(multi);
    }

    // Without an order the request is cancelled.
    void Tell(Id id, std::optional<WebOrder> order)
    {
        const std::lock_guard lock(mutex);
        inbox.emplace_back(id, std::move(order));
        // A wake-up sent while the thread is not polling makes its next poll return at once, so
        // none is lost.
        curl_multi_wakeup(multi);
    }

private:
    using Inbox = std::vector<std::pair<Id, std::optional<WebOrder>>>;

    void Run()
    {
        while (!stopping) {
            for (auto& [id, order] : TakeInbox())
                order ? Add(id, *std::move(order)) : Drop(id);
            LetOthersPass();
            // Taken before listening: nobody is blamed for the time in which a slow disk held up this thread.
            const auto now = SteadyClock::now();
            int running = 0;
            curl_multi_perform(multi, &running);
            ReportEnded();
            ReportStalled(now);
            curl_multi_poll(multi, nullptr, 0, transfers.empty() ? IdleWaitMillis : BusyWaitMillis, nullptr);
        }
    }

    Inbox TakeInbox()
    {
        // The lock is held for the exchange only. The listener runs without it and may therefore
        // call Begin or Cancel itself.
        const std::lock_guard lock(mutex);
        return std::exchange(inbox, {});
    }

    void Add(Id id, WebOrder order)
    {
        Transfer& transfer = transfers.try_emplace(id, std::move(order)).first->second;
        if (const auto reason = transfer.Prepare())
            Report(id, Transfer::Failure(Outcome::NotMade, *reason));
        else
            curl_multi_add_handle(multi, transfer.Handle());
    }

    void LetOthersPass()
    {
        // If all transfers yield, none rests. Once one that does not yield joins them, the others
        // rest until it has gone.
        const bool isBusy = std::ranges::any_of(transfers, [](const auto& entry) { return !entry.second.Yields(); });
        for (auto& [id, transfer] : transfers) {
            const bool rests = isBusy && transfer.Yields();
            // Rest also renews the time of last hearing, so calling it for ordinary transfers
            // would keep them from ever stalling.
            if (rests || transfer.IsResting())
                transfer.Rest(rests);
        }
    }

    void Drop(Id id)
    {
        // The extracted node keeps the transfer alive until curl has let go of its handle. An
        // unknown id, as from a late cancel, does nothing.
        if (const auto dropped = transfers.extract(id))
            curl_multi_remove_handle(multi, dropped.mapped().Handle());
    }

    void Report(Id id, WebResult result)
    {
        // Comes first so that the file is closed by the time the listener hears of it.
        Drop(id);
        finished(id, std::move(result));
    }

    void ReportEnded()
    {
        int left = 0;
        while (const CURLMsg* message = curl_multi_info_read(multi, &left)) {
            const auto hasEnded = [&](const auto& entry) { return entry.second.Handle() == message->easy_handle; };
            auto& [id, transfer] = *std::ranges::find_if(transfers, hasEnded);
            // Finish has read the message and the transfer before Report destroys both.
            Report(id, transfer.Finish(message->data.result));
        }
    }

    void ReportStalled(SteadyClock::time_point now)
    {
        // The iterator moves on before Report erases the entry it pointed to.
        for (auto next = transfers.begin(); next != transfers.end();)
            if (const auto& [id, transfer] = *next++; transfer.HasStalled(now))
                Report(id, Transfer::Failure(Outcome::NetworkError, "the server does not answer"));
    }

    const std::function<void(Id, WebResult)> finished;
    CURLM* const multi = curl_multi_init();
    std::map<Id, Transfer> transfers;
    std::mutex mutex; // guards the inbox
    Inbox inbox;
    std::atomic<bool> stopping = false;
    // Declared last, so that every other member is ready when Run starts.
    std::thread thread;
};

WebWorker::WebWorker(std::function<void(Id, WebResult)> finished)
{
    // Curl must be set up before Loop makes its first handle, and the static does this once for
    // all workers.
    [[maybe_unused]] static const CURLcode initialised = curl_global_init(CURL_GLOBAL_DEFAULT);
    loop = std::make_unique<Loop>(std::move(finished));
}

// Defined here because Loop must be a complete type to be deleted.
WebWorker::~WebWorker() = default;

void WebWorker::Begin(Id id, WebOrder order)
{
    loop->Tell(id, std::move(order));
}

void WebWorker::Cancel(Id id)
{
    // The cancel is only queued, so a result may still arrive until the worker takes it up.
    loop->Tell(id, std::nullopt);
}
