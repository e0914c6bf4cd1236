#pragma once

#include "base/enums/rewards/collection_type.h"
#include "base/type3_int64.h"
#include "engine/core/ref.h"

struct BRCollectionInfo;

// The counters that the server keeps of what the player has done.
namespace BMUserInfo {

void AddCollection(const Ref<BRCollectionInfo>& counter);
void AddCollection(const std::vector<Ref<BRCollectionInfo>>& counters);

std::int64_t GetCollectionValue(const Type3int64& key);
std::int64_t GetCollectionValue(CollectionType type, std::int64_t type2 = -1, std::int64_t type3 = -1);

// Whether the player has, or once had, that hero.
bool HasEverOwned(std::int32_t unitID);

// The sum of all counters of a type, and the greatest of them (at least 0).
std::int64_t GetCollectionTypeAllValue(CollectionType type);
std::int64_t GetCollectionTypeMaxValue(CollectionType type);

} // namespace BMUserInfo
