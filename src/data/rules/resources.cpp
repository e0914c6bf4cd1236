/*
 * Answers what a resource is called, looks like, sells for and refills to. A resource is known by
 * up to three numbers, which form a Type3Key for the resource and refill tables; the simpler
 * overloads build that key or unpack a record and pass it on. The relief and subscription
 * functions search their lists row by row instead. A miss gives a neutral answer, such as an empty
 * text, 0 or null. The shared tables have to be loaded before a lookup.
 */
#include "data/rules/resources.h"

#include "base/records/account/br_resource_info.h"
#include "content/assets/asset.h"
#include "content/rows/possessions/item_info.h"
#include "content/tables/table_store.h"
#include "content/texts/bm_string.h"
#include "data/player/user_rank.h"
#include "data/rules/items/items.h"
#include "engine/core/numbers.h"

namespace BMResource {

namespace {

// Package boxes up to this id share one icon.
constexpr std::int32_t LastPlainCashBox = 100000;

std::string_view SizeLetter(ResourceIconScaleType scale)
{
    switch (scale) {
    case ResourceIconScaleType::small: return "s";
    case ResourceIconScaleType::medium: return "m";
    case ResourceIconScaleType::large: return "l";
    }
    return "";
}

template<class Row> bool Names(const Row& row, std::int32_t type1, std::int32_t type2, std::int32_t type3)
{
    return row.ResourceType_1 == type1 && row.ResourceType_2 == type2 && row.ResourceType_3 == type3;
}

} // namespace

Ref<const ResourceInfo> GetResourceInfo(Type3Key resourceKey)
{
    return tables->resourceInfo.Get(resourceKey);
}

Ref<const ResourceInfo> GetResourceInfo(std::int32_t resourceID, std::int32_t type2, std::int32_t type3)
{
    return GetResourceInfo({resourceID, type2, type3});
}

Rows<ResourceInfo> GetResourceInfoList()
{
    return tables->resourceInfo.Values();
}

Rows<ResourceInfo> GetResourceInfoListByType1(ResourceType type)
{
    return AllWith(GetResourceInfoList(), &ResourceInfo::ResourceID, ToInt(type));
}

Rows<ResourceInfo> GetResourceInfoListFromInvenType(std::int32_t invenType)
{
    return AllWith(GetResourceInfoList(), &ResourceInfo::InvenType, invenType);
}

std::string GetResourceName(std::int32_t resourceID, std::int32_t type2, std::int32_t type3)
{
    // Scene cards take their names from the item that type2 identifies; the resource table isn't
    // asked.
    if (resourceID == ToInt(ResourceType::SceneCard)) {
        const auto card = BMUnit::GetItemInfo(type2);
        return card ? BMString::GetString(card->nameID) : "";
    }
    const auto row = GetResourceInfo(resourceID, type2, type3);
    return row ? BMString::GetString(row->NameID) : "";
}

std::string GetResourceName(const Ref<const BRResourceInfo>& resource)
{
    return resource ? GetResourceName(resource->Type1, resource->Type2, resource->Type3) : "";
}

std::string GetResourceDesc(std::int32_t resourceID, std::int32_t type2, std::int32_t type3)
{
    const auto row = GetResourceInfo(resourceID, type2, type3);
    return row ? BMString::GetString(row->DescID) : "";
}

std::string GetResourceDesc(const Ref<const ItemInfo>& item)
{
    // An artifact that only serves as material has none.
    if (!item || item->itemType == EItemType::None || item->itemType == EItemType::MaterialArtifact)
        return "";
    // Runes are described among the artifacts.
    const auto type = item->itemType == EItemType::Rune ? ResourceType::Artifact : BMUnit::CheckItemRsourceType(item->itemType);
    return GetResourceDesc(ToInt(type), item->itemID, -1);
}

std::string GetIconName(Type3Key type, ResourceIconScaleType scale)
{
    const auto kind = static_cast<ResourceType>(type.Type1);
    // Cuts the key to its first part, so that boxes 5 and 100000 get the same icon name while
    // 100001 keeps its own.
    if (kind == ResourceType::CashBoxReward && type.Type2 <= LastPlainCashBox)
        type = {type.Type1};
    // For these two kinds the third part has no say in the icon; -1 makes the loop below skip it.
    if (kind == ResourceType::RoguelikeInstantPoint || kind == ResourceType::RoguelikeInstantItem)
        type.Type3 = -1;

    std::string name = fmt::format("resource_{}", SizeLetter(scale));
    // Parts of -1 leave no trace in the name: large with 7, -1 and -1 gives resource_l_7.
    for (const std::int32_t part : {type.Type1, type.Type2, type.Type3})
        if (part != -1)
            name += fmt::format("_{}", part);
    return name;
}

Load<Ref<Sprite>> SetIconImg(Type3Key type, ResourceIconScaleType scale, Link<Image> image)
{
    return BMAsset::LoadSpriteAsObservable("spritepacker/resource", "resourceAtlas", GetIconName(type, scale), image);
}

bool CheckSell(const BRResourceInfo& sell)
{
    const auto row = GetResourceInfo(Type3Key::GetKey(sell));
    // A SellGold of 0 still counts as sellable; a negative one marks what cannot be sold.
    return row && row->SellGold >= 0;
}

std::int64_t GetSellPrice(const BRResourceInfo& sell)
{
    const auto row = GetResourceInfo(Type3Key::GetKey(sell));
    // Saturating arithmetic holds a huge product at the limit of its type instead of letting it
    // wrap. At 20 gold apiece, 30 pieces give 600.
    return row ? SaturatingMultiply(row->SellGold, sell.Value1) : 0;
}

std::int64_t GetSellPrice(const std::vector<Ref<BRResourceInfo>>& sellList)
{
    std::int64_t sum = 0;
    // The list must hold no null entries, as each one is dereferenced. An empty list sells for 0.
    for (const auto& sell : sellList)
        sum = SaturatingAdd(sum, GetSellPrice(*sell));
    return sum;
}

Ref<const ResourceRefreshInfo> GetResourceRefreshInfo(Type3Key resourceKey)
{
    return tables->resourceRefresh.Get(resourceKey);
}

Ref<const ResourceRefreshInfo> GetResourceRefreshInfo(std::int32_t resourceID)
{
    return GetResourceRefreshInfo(Type3Key{resourceID});
}

std::int32_t GetResourceMaxCount(Type3Key resourceKey)
{
    // For this type the answer comes from the player's state and not from the refill table,
    // whatever the other two parts of the key say.
    if (resourceKey.Type1 == ToInt(ResourceType::TotalDungeonTicket))
        return BMUserInfo::GetCurrentTotalDungeonTicketCount();
    const auto refill = GetResourceRefreshInfo(resourceKey);
    return refill ? refill->MaxResourceCount : -1;
}

std::int64_t GetResourceMaxCount(ResourceType type1, std::int32_t type2, std::int32_t type3)
{
    return GetResourceMaxCount(Type3Key::GetKey(type1, type2, type3));
}

float GetReliefRewardRate(std::int32_t value)
{
    for (const auto& range : tables->reliefBonusData)
        if (range->ReliefSupplies_Range_Min <= value && value < range->ReliefSupplies_Range_Max)
            return range->Bonus;
    return 1;
}

float GetMonthlyRelicBuffRatio(std::int32_t subscriptionType)
{
    const auto buff = FindBy(tables->listMonthlyReliefBuff, &MonthlyReliefBuff::SubscriptionType, subscriptionType);
    return buff ? buff->BuffRatio : 0;
}

float GetMonthlyRelicBuffRatio(std::int32_t type1, std::int32_t type2, std::int32_t type3)
{
    // The first row that matches all three parts decides; the ratios of later ones are not added.
    for (const auto& buff : tables->listMonthlyReliefBuff)
        if (Names(*buff, type1, type2, type3))
            return buff->BuffRatio;
    return 0;
}

float GetMonthlyRelicBuffRatio()
{
    return tables->listMonthlyReliefBuff.empty() ? 0 : tables->listMonthlyReliefBuff.front()->BuffRatio;
}

Rows<MonthlyReliefBuff> GetMonthlyReliefBuff(std::int32_t goodsUID)
{
    // goodsUID is compared with SubscriptionType, the same column that the one-argument
    // GetMonthlyRelicBuffRatio searches, but here all matching rows come back.
    return AllWith(tables->listMonthlyReliefBuff, &MonthlyReliefBuff::SubscriptionType, goodsUID);
}

Ref<const ScriptAdvertiseInfo> GetScriptAdvertiseInfo(std::int32_t advertiseType)
{
    return tables->dicScriptAdvertiseInfo.Get(advertiseType);
}

} // namespace BMResource
