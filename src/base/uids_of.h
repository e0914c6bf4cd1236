#pragma once

#include "engine/core/ref.h"

#include <cstdint>
#include <vector>

// How a request names a list of owned pieces.
template<class T> std::vector<std::int64_t> UidsOf(const std::vector<Ref<T>>& records)
{
    std::vector<std::int64_t> uids;
    for (const auto& record : records)
        uids.push_back(record->UID);
    return uids;
}
