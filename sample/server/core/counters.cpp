/*
 * Adds to, raises or overwrites the counters of an account's collection. Each way ends in
 * SetCounter, which replaces the stored value, so Count reads the old one first and writes the
 * sum. A key of -1 means that the counter has none.
 */
#include "sample/server/core/counters.h"

#include "base/records/account/br_collection_info.h"
#include "data/player/possessions/collection.h"

namespace Server {

void Count(CollectionType type, std::int32_t key, std::int64_t amount)
{
    Count(type, key, -1, amount);
}

void Count(CollectionType type, std::int32_t key, std::int32_t subKey, std::int64_t amount)
{
    SetCounter(type, key, subKey, SaturatingAdd(BMUserInfo::GetCollectionValue(type, key, subKey), amount));
}

void CountUpTo(CollectionType type, std::int32_t key, std::int64_t value)
{
    // Writes only a higher value: 7 after a best of 9 changes nothing, and neither does another 9.
    if (value > BMUserInfo::GetCollectionValue(type, key))
        SetCounter(type, key, -1, value);
}

// The counter has the action's own number.
void Count(EventAction action, std::int64_t amount)
{
    Count(CollectionType{ToInt(action)}, -1, amount);
}

std::int64_t CountOfAction(EventAction action)
{
    return BMUserInfo::GetCollectionValue(CollectionType{ToInt(action)});
}

void SetCounter(CollectionType type, std::int32_t key, std::int32_t subKey, std::int64_t value)
{
    BMUserInfo::AddCollection(Ref<BRCollectionInfo>::Of({ToInt(type), key, subKey, value}));
}

} // namespace Server
