#pragma once

#include "base/enums/heroes/e_item_type.h"
#include "base/enums/rewards/resource_type.h"
#include "base/type3_key.h"
#include "data/player/change_map.h"
#include "engine/core/ref.h"

struct BRResourceInfo;

// All that the player owns by amount. A resource is named by a key, by a record with that key, or by its three types.
// TotalCash is never stored: it reads as Cash plus EventCash.
namespace BMUserInfo {

// Stores an absolute amount, the record itself, and answers the gain.
Ref<BRResourceInfo> AddResource(const Ref<BRResourceInfo>& resource);
void AddResource(const std::vector<Ref<BRResourceInfo>>& resources);
// Also sums the gains in changeValue. There, Value2 and Value3 of a resource held before count on from the received ones.
void AddResource(const std::vector<Ref<BRResourceInfo>>& resources, ChangeMap& changeValue);

std::int64_t GetResourceValue(const Type3Key& key);
std::int64_t GetResourceValue(const BRResourceInfo& resource);
std::int64_t GetResourceValue(ResourceType type1, std::int32_t type2 = -1, std::int32_t type3 = -1);

// The amount, stopped at the limits of 32 bits.
std::int32_t GetResourceIntValue(const BRResourceInfo& resource);
std::int32_t GetResourceIntValue(ResourceType type1, std::int32_t type2 = -1, std::int32_t type3 = -1);

// The sum of all held amounts of a type, whatever their ids.
std::int32_t GetResourceIntValueType1All(ResourceType type1);

// How many different resources of a type the player holds.
std::int32_t GetResourceTypeCount(ResourceType type1);

std::int32_t GetResourceValue2(const Type3Key& key);
std::int32_t GetResourceValue2(ResourceType type1, std::int32_t type2 = -1, std::int32_t type3 = -1);
std::int32_t GetResourceValue3(const Type3Key& key);
std::int32_t GetResourceValue3(ResourceType type1, std::int32_t type2 = -1, std::int32_t type3 = -1);

// The stored record, or a new one that is not stored. Never none.
Ref<BRResourceInfo> GetResourceInfo(const Type3Key& key);
Ref<BRResourceInfo> GetResourceInfo(const BRResourceInfo& resource);
Ref<BRResourceInfo> GetResourceInfo(ResourceType type1, std::int32_t type2 = -1, std::int32_t type3 = -1);

// Whether the resource has a cap and has reached it.
bool CheckMaxResource(const Type3Key& key);
bool CheckMaxResource(ResourceType type1, std::int32_t type2 = -1, std::int32_t type3 = -1);

// Whether the player holds at least that much.
bool CompareResourceValue(std::int64_t count, ResourceType type1, std::int32_t type2 = -1, std::int32_t type3 = -1);
bool CompareResourceValue(const BRResourceInfo& cost);

// Held items of a kind, and held skins: the stored records.
std::vector<Ref<BRResourceInfo>> GetResourceItemType(EItemType type);
std::vector<Ref<BRResourceInfo>> GetResourceSkinList();

// Held resources that fit an equipment slot; EItemType::None takes all of the type.
std::vector<Ref<BRResourceInfo>> GetUnitItemInfo(ResourceType type, EItemType equipType);
std::vector<Ref<BRResourceInfo>> GetUnitItemInfo(EItemType equipType);

// Copies of the held items of a slot, with what is left once decRes has been taken away.
std::vector<Ref<BRResourceInfo>> GetUnitItemInfo(EItemType equipType, const std::vector<Ref<BRResourceInfo>>& decRes);

} // namespace BMUserInfo
