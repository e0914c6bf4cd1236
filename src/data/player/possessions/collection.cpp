/*
 * Stores counters under a key of three parts, a type and two subtypes, and reads them singly or
 * summed up over a type. A single read needs the exact key, whereas the sum and the maximum walk
 * through all counters and compare the type alone.
 */
#include "data/player/possessions/collection.h"

#include "base/records/account/br_collection_info.h"
#include "data/player/player_state.h"
#include "engine/core/numbers.h"

namespace BMUserInfo {

void AddCollection(const Ref<BRCollectionInfo>& counter)
{
    State().DataCollection.Set(Type3int64::GetKey(*counter), counter);
}

void AddCollection(const std::vector<Ref<BRCollectionInfo>>& counters)
{
    for (const auto& counter : counters)
        AddCollection(counter);
}

std::int64_t GetCollectionValue(const Type3int64& key)
{
    const auto counter = State().DataCollection.Get(key);
    // A counter that was never received reads as 0.
    return counter ? counter->Value1 : 0;
}

std::int64_t GetCollectionValue(CollectionType type, std::int64_t type2, std::int64_t type3)
{
    return GetCollectionValue(Type3int64::GetKey(ToInt(type), type2, type3));
}

bool HasEverOwned(std::int32_t unitID)
{
    // The last key part is 0 here, not the default of -1, which would look up a different counter.
    return GetCollectionValue(CollectionType::GetUnitCount, unitID, 0) > 0;
}

std::int64_t GetCollectionTypeAllValue(CollectionType type)
{
    std::int64_t sum = 0;
    for (const auto& [key, counter] : State().DataCollection)
        if (key.Type1 == ToInt(type))
            sum = SaturatingAdd(sum, counter->Value1);
    return sum;
}

std::int64_t GetCollectionTypeMaxValue(CollectionType type)
{
    // Starting at 0 means that negative counters cannot show in the result.
    std::int64_t greatest = 0;
    for (const auto& [key, counter] : State().DataCollection)
        if (key.Type1 == ToInt(type))
            greatest = std::max(greatest, counter->Value1);
    return greatest;
}

} // namespace BMUserInfo
