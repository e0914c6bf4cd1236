/*
 * Print empties the queue while it holds the lock and passes the lines on in order; Log ignores
 * its text.
 */
#include "net/transport/br_log.h"

#include "engine/core/log.h"

#include <deque>
#include <mutex>

namespace {

std::mutex csLog;
std::deque<std::string> queLog;

} // namespace

void BRLog::Log(std::string_view) {}

void BRLog::Print()
{
    const std::scoped_lock lock(csLog);
    for (const std::string& line : std::exchange(queLog, {}))
        ::Log::Info("{}", line);
}
