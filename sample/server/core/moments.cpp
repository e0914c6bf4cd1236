/*
 * Collects functions by moment and runs those of one moment in order of file path.
 */
#include "sample/server/core/moments.h"

namespace Server {

namespace {

auto& SharesOf(Moment moment)
{
    // Created at first use, since WHEN calls AddShare during static initialisation, whose order
    // across files is not fixed. The multimap keeps equal paths in order of insertion.
    static std::map<Moment, std::multimap<std::string_view, void (*)()>> shares;
    return shares[moment];
}

} // namespace

bool AddShare(Moment moment, std::string_view file, void (*share)())
{
    SharesOf(moment).emplace(file, share);
    return true;
}

void RunShares(Moment moment)
{
    for (const auto& [file, share] : SharesOf(moment))
        share();
}

} // namespace Server
