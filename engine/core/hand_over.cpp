#include "engine/core/hand_over.h"

#include "engine/core/log.h"

#include <deque>
#include <mutex>
#include <vector>

namespace HandOver {

namespace {

std::mutex postedLock;
std::vector<std::function<void()>> posted;
// On the main thread. An action may run the queue in turn, which then goes on with those behind it.
std::deque<std::function<void()>> arrived;

void TakePosted()
{
    const std::scoped_lock lock(postedLock);
    std::ranges::move(posted, std::back_inserter(arrived));
    posted.clear();
}

} // namespace

void Post(std::function<void()> action)
{
    const std::scoped_lock lock(postedLock);
    posted.push_back(std::move(action));
}

void RunPosted()
{
    TakePosted();
    while (!arrived.empty()) {
        const auto action = std::move(arrived.front());
        arrived.pop_front();
        Guard("a result from another thread", action);
    }
}

void DropPosted()
{
    TakePosted();
    arrived.clear();
}

} // namespace HandOver
