/*
 * Keeps the player's amounts in State().UserResourceInfo, a map by three-part key, and answers
 * them as 64-bit values, stopped 32-bit values or records. Reads of an amount by key meet in
 * GetResourceValue(Type3Key), the one place where TotalCash is put together; reads of a whole type
 * go through Held. The overloads that take a record or three types only build the key. Adding
 * brings in new absolute amounts, so a gain has to be worked out before the old record is
 * replaced.
 */
#include "data/player/possessions/resources.h"

#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "data/player/player_state.h"
#include "data/rules/items/items.h"
#include "data/rules/resources.h"
#include "engine/core/numbers.h"

namespace BMUserInfo {

namespace {

// The stored records of a type of which the player holds any.
std::vector<Ref<BRResourceInfo>> Held(ResourceType type)
{
    std::vector<Ref<BRResourceInfo>> held;
    // The amount is checked because a record can run down to 0 and still be stored: AddResource
    // replaces records but does not remove them.
    for (const auto& [key, resource] : State().UserResourceInfo)
        if (key.Type1 == ToInt(type) && resource->Value1 > 0)
            held.push_back(resource);
    return held;
}

std::vector<Ref<BRResourceInfo>> HeldOfItemType(ResourceType type, EItemType itemType)
{
    return Filtered(Held(type), [itemType](const BRResourceInfo& item) { return BMUnit::GetItemType(item.Type2) == itemType; });
}

bool IsTotalCash(const Type3Key& key)
{
    return key.Type1 == ToInt(ResourceType::TotalCash);
}

} // namespace

Ref<BRResourceInfo> AddResource(const Ref<BRResourceInfo>& resource)
{
    // The subscript makes an entry for a key seen for the first time, and it is none until it is
    // filled below.
    auto& stored = State().UserResourceInfo[resource->GetType3Key()];
    // Must come before the assignment: with 100 stored and 130 received, the gain is 30. A first
    // record is cloned because the gain may end up in a ChangeMap and be added to there, which
    // must not alter the stored amount.
    const auto gain = stored ? stored->GetDifferenceValue(*resource) : resource.Clone();
    stored = resource;
    return gain;
}

void AddResource(const std::vector<Ref<BRResourceInfo>>& resources)
{
    // A plain overwrite without gains; if a key comes twice, the last record stands.
    for (const auto& resource : resources)
        State().UserResourceInfo.Set(resource->GetType3Key(), resource);
}

void AddResource(const std::vector<Ref<BRResourceInfo>>& resources, ChangeMap& changeValue)
{
    for (const auto& resource : resources) {
        const auto key = resource->GetType3Key();
        // Asked before AddResource, which makes the entry; afterwards the key would be found in
        // every case.
        const bool wasHeld = State().UserResourceInfo.Contains(key);
        const auto gain = AddResource(resource);
        auto& change = changeValue[key];
        // The resource is already in the map, from this list or an earlier call, so the gains add
        // up.
        if (change) {
            change->AddValue(*gain);
        } else if (wasHeld) {
            // The clone brings the received record's other values, and its amount is cleared so
            // that only the gain remains: with 100 held and 130 received it goes from 130 to 0 to
            // 30.
            change = resource.Clone();
            change->Value1 = 0;
            change->AddValue(*gain);
        } else {
            // The gain is a clone of the whole record here. If 50 comes first and 80 later, this
            // stores 50 and the first branch then adds 30.
            change = gain;
        }
    }
}

std::int64_t GetResourceValue(const Type3Key& key)
{
    // The two inner calls ask for other types, so the recursion ends after one step. For TotalCash
    // the second and third types of the key are ignored.
    if (IsTotalCash(key))
        return SaturatingAdd(GetResourceValue(ResourceType::Cash), GetResourceValue(ResourceType::EventCash));
    const auto stored = State().UserResourceInfo.Get(key);
    return stored ? stored->Value1 : 0;
}

std::int64_t GetResourceValue(const BRResourceInfo& resource)
{
    return GetResourceValue(resource.GetType3Key());
}

std::int64_t GetResourceValue(ResourceType type1, std::int32_t type2, std::int32_t type3)
{
    return GetResourceValue(Type3Key::GetKey(type1, type2, type3));
}

std::int32_t GetResourceIntValue(const BRResourceInfo& resource)
{
    return Saturate32(GetResourceValue(resource));
}

std::int32_t GetResourceIntValue(ResourceType type1, std::int32_t type2, std::int32_t type3)
{
    return Saturate32(GetResourceValue(type1, type2, type3));
}

std::int32_t GetResourceIntValueType1All(ResourceType type1)
{
    // Held finds no records of this type, so it takes the way through Cash and EventCash.
    if (type1 == ResourceType::TotalCash)
        return GetResourceIntValue(type1);
    return Saturate32(SumOf(Held(type1), &BRResourceInfo::Value1));
}

std::int32_t GetResourceTypeCount(ResourceType type1)
{
    // Counts records, not amounts: 3 of one item and 5 of another make 2.
    return CountOf(Held(type1));
}

std::int32_t GetResourceValue2(const Type3Key& key)
{
    const auto stored = State().UserResourceInfo.Get(key);
    return stored ? stored->Value2 : 0;
}

std::int32_t GetResourceValue2(ResourceType type1, std::int32_t type2, std::int32_t type3)
{
    return GetResourceValue2(Type3Key::GetKey(type1, type2, type3));
}

std::int32_t GetResourceValue3(const Type3Key& key)
{
    const auto stored = State().UserResourceInfo.Get(key);
    return stored ? stored->Value3 : 0;
}

std::int32_t GetResourceValue3(ResourceType type1, std::int32_t type2, std::int32_t type3)
{
    return GetResourceValue3(Type3Key::GetKey(type1, type2, type3));
}

Ref<BRResourceInfo> GetResourceInfo(const Type3Key& key)
{
    const auto stored = State().UserResourceInfo.Get(key);
    if (stored && !IsTotalCash(key))
        return stored;
    // For TotalCash or a key that is not stored, the amount is filled in on a new record. Changing
    // that one leaves the store alone, whereas changing a stored record changes what the player
    // holds.
    return Ref<BRResourceInfo>::Make(key.Type1, key.Type2, key.Type3, GetResourceValue(key));
}

Ref<BRResourceInfo> GetResourceInfo(const BRResourceInfo& resource)
{
    return GetResourceInfo(resource.GetType3Key());
}

Ref<BRResourceInfo> GetResourceInfo(ResourceType type1, std::int32_t type2, std::int32_t type3)
{
    return GetResourceInfo(Type3Key::GetKey(type1, type2, type3));
}

bool CheckMaxResource(const Type3Key& key)
{
    const auto cap = BMResource::GetResourceMaxCount(key);
    // A cap of -1 means none. It has to be ruled out first, since an amount of 0 would already be
    // past it.
    return cap != -1 && GetResourceValue(key) >= cap;
}

bool CheckMaxResource(ResourceType type1, std::int32_t type2, std::int32_t type3)
{
    return CheckMaxResource(Type3Key::GetKey(type1, type2, type3));
}

bool CompareResourceValue(std::int64_t count, ResourceType type1, std::int32_t type2, std::int32_t type3)
{
    return GetResourceValue(type1, type2, type3) >= count;
}

bool CompareResourceValue(const BRResourceInfo& cost)
{
    return GetResourceValue(cost) >= cost.Value1;
}

std::vector<Ref<BRResourceInfo>> GetResourceItemType(EItemType type)
{
    return HeldOfItemType(ResourceType::Item, type);
}

std::vector<Ref<BRResourceInfo>> GetResourceSkinList()
{
    return HeldOfItemType(ResourceType::HeroSkin, EItemType::Skin);
}

std::vector<Ref<BRResourceInfo>> GetUnitItemInfo(ResourceType type, EItemType equipType)
{
    // None is not a kind to filter by, so it skips the lookup of each item's kind.
    return equipType == EItemType::None ? Held(type) : HeldOfItemType(type, equipType);
}

std::vector<Ref<BRResourceInfo>> GetUnitItemInfo(EItemType equipType)
{
    // Skins and items are stored under different resource types, so the kind has to settle the
    // type first.
    return GetUnitItemInfo(BMUnit::CheckItemRsourceType(equipType), equipType);
}

std::vector<Ref<BRResourceInfo>> GetUnitItemInfo(EItemType equipType, const std::vector<Ref<BRResourceInfo>>& decRes)
{
    std::vector<Ref<BRResourceInfo>> left;
    for (const auto& stored : GetUnitItemInfo(ResourceType::Item, equipType)) {
        // Cloned because the amount is lowered below, and the stored record must keep its own.
        const auto item = stored.Clone();
        // Matched by Type2 alone, and one record of decRes is used for each item, so an id should
        // come there once with its full amount. With 5 held, taking 2 leaves 3, and taking 5 drops
        // the item from the result.
        if (const auto taken = FindBy(decRes, &BRResourceInfo::Type2, item->Type2))
            item->Value1 = SaturatingSubtract(item->Value1, taken->Value1);
        if (item->Value1 > 0)
            left.push_back(item);
    }
    return left;
}

} // namespace BMUserInfo
