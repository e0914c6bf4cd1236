#include "engine/platform/web_request.h"

#include "engine/core/files.h"
#include "engine/core/hand_over.h"
#include "engine/core/log.h"
#include "engine/core/managed.h"
#include "engine/draw/texture.h"
#include "engine/flow/sequence.h"
#include "engine/platform/web_worker.h"

#include <ifaddrs.h>
#include <net/if.h>
#include <zlib.h>

#include <future>
#include <map>
#include <random>

namespace WebRequest {

namespace {

void Finish(WebWorker::Id id, const WebResult& result);

// A request whose subscriber still waits.
struct Pending final : Bound {
    Pending(WebWorker::Id id, Observer<WebResult> subscriber) : id(id), subscriber(std::move(subscriber)) {}

    void End() override;

    const WebWorker::Id id;
    const Observer<WebResult> subscriber;
};

struct State {
    std::map<WebWorker::Id, Pending> pending;
    WebWorker::Id lastId = 0;
    std::chrono::milliseconds stallLimit = std::chrono::seconds(20);
    std::function<std::optional<std::string>(const std::string&)> standIn;
    SlowLine line;
    // The moment at which the slow line will have carried the answers given to it so far.
    Micros lineIsFree = 0;
    // Starts from the library's fixed default seed, so the same order of requests loses the same
    // answers in each run.
    std::minstd_rand chance;
    // Declared last and so destroyed first, while the fields above still exist. A handed-over
    // result may arrive after its request has ended; Finish allows for that.
    WebWorker worker{
        [](WebWorker::Id id, WebResult result) { HandOver::Post([id, result = std::move(result)] { Finish(id, result); }); }};
};

Managed<State> state;

void Pending::End()
{
    state->worker.Cancel(id);
    // Erasing destroys this object, so the key is passed as a copy and not as the member itself.
    state->pending.erase(WebWorker::Id{id});
}

void Finish(WebWorker::Id id, const WebResult& result)
{
    const auto found = state->pending.find(id);
    // The subscriber left before the result arrived, and the result is dropped.
    if (found == state->pending.end())
        return;
    // Copied out because the entry goes before the subscriber is told. Its callback then finds the
    // map without this request and may begin new ones.
    const Observer<WebResult> subscriber = found->second.subscriber;
    state->pending.erase(found);
    subscriber.Next(result);
    subscriber.Finish();
}

WebResult AskStandIn(const WebOrder& order)
{
    const auto body = state->standIn(order.url);
    if (!body || (!order.file.empty() && !Files::Write(order.file, *body)))
        return {WebResult::Outcome::NotFound, "status 404"};
    const auto crc = crc32_z(0, reinterpret_cast<const Bytef*>(body->data()), body->size());
    // With a file the body stays empty, but size and checksum still describe the whole content.
    return {WebResult::Outcome::Success, "", order.file.empty() ? *body : "", std::ssize(*body), static_cast<std::uint32_t>(crc)};
}

// One answer follows the other.
Sequence AnswerSlowly(WebOrder order, Observer<WebResult> out)
{
    WebResult result = AskStandIn(order);
    const SlowLine& line = state->line;
    // At 8 megabits a second, 1,000,000 bytes take 1 second. Two such answers asked for together
    // leave the line after 1 and 2 seconds; a delay of 0.5 makes that 1.5 and 2.5. An answer lost
    // below has still taken up its time.
    state->lineIsFree = std::max(state->lineIsFree, Clock::RealTime()) + ToMicros(line.SecondsFor(result.size));
    // The number drawn is at least 0 and below 1, so a share of 0 loses nothing and a share of 1
    // loses everything.
    if (std::uniform_real_distribution()(state->chance) < line.lostShare)
        result = {WebResult::Outcome::NetworkError, "the connection broke off"};
    co_await RealSeconds(line.delay + ToSeconds(state->lineIsFree - Clock::RealTime()));
    out.Next(result);
}

void Begin(WebOrder order, const Observer<WebResult>& subscriber)
{
    if (order.url.starts_with("http:"))
        Log::WarningOnce("content is fetched over plain http, where nothing checks its sender");

    const WebWorker::Id id = ++state->lastId;
    order.stallLimit = state->stallLimit;
    state->worker.Begin(id, std::move(order));
    // The first id is the key, the second goes to Pending's constructor. Binding to the
    // subscriber's lifetime lets End cancel the work when nobody waits any more.
    state->pending.try_emplace(id, id, subscriber).first->second.BindTo(subscriber.Lifetime());
}

Stream<WebResult> Request(WebOrder order)
{
    if (state->standIn && state->line.megabits > 0)
        return Stream<WebResult>::Create(
            [order](Observer<WebResult> out) { RunWith(out.Lifetime(), AnswerSlowly(order, out), out.Finisher()); });
    if (state->standIn)
        return EveryFrame().First().Select([order](Nothing) { return AskStandIn(order); });
    return Stream<WebResult>::Create([order](Observer<WebResult> subscriber) { Begin(order, subscriber); });
}

Sequence FetchPicture(std::string url, Observer<Ref<Texture>> out)
{
    const WebResult result = co_await Next(GetText(std::move(url)));
    if (!result.Succeeded())
        co_return out.Next(nullptr);
    // A stand-in's arrives in the same frame each time.
    const auto policy = state->standIn ? std::launch::deferred : std::launch::async;
    // Decode gets a view of the body, so result must outlive the work. It does even if the
    // sequence is dropped midway: decoding is destroyed first, and the future of an async task
    // waits for its end.
    auto decoding = std::async(policy, Pixels::Decode, std::string_view(result.body));
    // Polls without blocking the frame. Deferred work reports deferred, not timeout, so it passes
    // at once and is decoded inside get.
    co_await Until([&] { return decoding.wait_for(std::chrono::seconds(0)) != std::future_status::timeout; });
    auto pixels = decoding.get();
    out.Next(pixels ? Texture::FromPixels(std::move(*pixels)) : nullptr);
}

bool HasNetwork()
{
    ifaddrs* first = nullptr;
    if (getifaddrs(&first) != 0)
        return true; // not known: let the request find out
    const std::unique_ptr<ifaddrs, void (*)(ifaddrs*)> interfaces(first, freeifaddrs);
    // One running interface besides loopback is enough; whether the internet lies behind it is not
    // tested.
    for (const ifaddrs* entry = first; entry; entry = entry->ifa_next)
        if ((entry->ifa_flags & IFF_RUNNING) && !(entry->ifa_flags & IFF_LOOPBACK))
            return true;
    return false;
}

} // namespace

Stream<WebResult> GetFile(std::string url, std::string file, std::int64_t longest,
                          std::shared_ptr<const std::atomic<bool>> yields)
{
    return Request({.url = std::move(url), .file = std::move(file), .longestBody = longest, .yields = std::move(yields)});
}

Stream<WebResult> GetText(std::string url)
{
    return Request({.url = std::move(url)});
}

Stream<Ref<Texture>> GetPicture(std::string url)
{
    return Stream<Ref<Texture>>::Create(
        [url](Observer<Ref<Texture>> out) { RunWith(out.Lifetime(), FetchPicture(url, out), out.Finisher()); });
}

bool IsReachable(const std::string& url)
{
    // A loopback address is served by this machine and needs no network.
    return IsLoopbackAddress(url) || HasNetwork();
}

void SetStandIn(std::function<std::optional<std::string>(const std::string& url)> serve)
{
    // An empty function sends later requests to the real network again.
    state->standIn = std::move(serve);
}

void SetStandInLine(const SlowLine& line)
{
    state->line = line;
}

void SetStallLimit(double seconds)
{
    // Microseconds to milliseconds: 1.5 seconds become 1500. Begin copies the limit into each
    // order, so requests already under way keep theirs.
    state->stallLimit = std::chrono::milliseconds(ToMicros(seconds) / 1000);
}

} // namespace WebRequest
