#pragma once

#include "engine/platform/web_result.h"

#include <atomic>
#include <chrono>
#include <functional>
#include <memory>
#include <optional>

struct WebOrder {
    std::string url;
    std::string file; // takes the body; without one it is kept in the result
    std::int64_t longestBody = 32 << 20;
    std::chrono::milliseconds stallLimit{};
    std::shared_ptr<const std::atomic<bool>> yields; // while this is true, it rests as long as others are under way
};

// Whether an address names this very device.
bool IsLoopbackAddress(const std::string& url);

// Carries out all web requests side by side on one thread, so that they share their connections.
class WebWorker {
public:
    using Id = std::uint64_t;

    // `finished` is called on the worker's thread, once for each request that was not cancelled.
    explicit WebWorker(std::function<void(Id, WebResult)> finished);
    ~WebWorker();

    void Begin(Id id, WebOrder order);
    void Cancel(Id id);

private:
    class Loop;

    std::unique_ptr<Loop> loop;
};
