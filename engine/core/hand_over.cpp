#include "engine/core/hand_over.h"

#include "engine/core/log.h"

#include <mutex>
#include <vector>

namespace HandOver {
namespace {

std::mutex postedLock;
std::vector<std::function<void()>> posted;

std::vector<std::function<void()>> TakePosted()
{
    const std::scoped_lock lock(postedLock);
    return std::exchange(posted, {});
}

} // namespace

void Post(std::function<void()> action)
{
    const std::scoped_lock lock(postedLock);
    posted.push_back(std::move(action));
}

void RunPosted()
{
    for (const auto& action : TakePosted())
        Guard("a result from another thread", action);
}

void DropPosted()
{
    TakePosted();
}

} // namespace HandOver
