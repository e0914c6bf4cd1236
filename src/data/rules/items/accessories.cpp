#include "data/rules/items/accessories.h"

#include "content/rows/possessions/accessory_rows.h"
#include "content/rows/possessions/item_info.h"
#include "content/rows/possessions/unit_info.h"
#include "content/rows/resource_columns.h"
#include "content/rows/resource_rows.h"
#include "content/tables/row_search.h"
#include "content/texts/bm_string.h"
#include "data/rules/heroes/looks/stat_texts.h"
#include "data/rules/items/items.h"
#include "data/rules/items/tables.h"
#include "data/rules/resources.h"
#include "engine/core/numbers.h"

namespace BMUnit {

namespace {

constexpr std::int32_t TopGrade = 5;

constexpr std::int32_t FirstKindName = 24397;
constexpr std::int32_t SecondKindName = 24396;
constexpr std::int32_t MaterialKindName = 33858;

// The values of AccessorySupport::Type: the ratio rises by a share of itself (per mille), or by a flat amount.
enum class SupportKind : std::int32_t { Share = 1, Flat = 2 };

Ref<const AccessoryData> ExpectedData(std::int32_t accessoryID)
{
    return Expected(GetAccessoryData(accessoryID), "AccessoryData", accessoryID);
}

Ref<const GachaAcceList> GachaRow(std::int32_t gachaGroup)
{
    return FindFirst(itemTables->gachaAcceList, [&](const auto& row) { return row.AcceGachaGroup == gachaGroup; });
}

} // namespace

std::int32_t GetAccessoryGrade(std::int32_t accessoryID)
{
    const auto item = ExpectedItemInfo(accessoryID);
    return item ? item->itemGrade : -1;
}

EItemType GetAccessoryItemType(std::int32_t accessoryID)
{
    const auto item = ExpectedItemInfo(accessoryID);
    return item ? item->itemType : EItemType::None;
}

std::string GetAccessoryItemTypeName(std::int32_t accessoryID)
{
    switch (GetAccessoryItemType(accessoryID)) {
    case EItemType::Accessory1: return BMString::GetString(FirstKindName);
    case EItemType::Accessory2: return BMString::GetString(SecondKindName);
    case EItemType::MaterialAccessory: return BMString::GetString(MaterialKindName);
    default: return {};
    }
}

bool IsAccessoryGradeMaximum(std::int32_t grade)
{
    return grade == TopGrade;
}

bool IsMaterialAccessory(std::int32_t accessoryID)
{
    return GetAccessoryItemType(accessoryID) == EItemType::MaterialAccessory;
}

Ref<const AccessoryData> GetAccessoryData(std::int32_t accessoryID)
{
    const auto item = ExpectedItemInfo(accessoryID);
    if (!item)
        return nullptr;
    return FindFirst(itemTables->accessoryData,
                     [&](const auto& row) { return row.Grade == item->itemGrade && row.itemType == ToInt(item->itemType); });
}

std::optional<StatRange> GetAccessoryStatRange(std::int32_t grade, EUnitItemAbilityType type)
{
    const auto range = FindFirst(itemTables->accessoryRandStatRange,
                                 [&](const auto& row) { return row.Grade == grade && row.Stat_Type == ToInt(type); });
    if (!range)
        return std::nullopt;
    return StatRange{range->Base_Min, range->Base_Max};
}

std::vector<Ref<BRResourceInfo>> GetAccessoryStatChangeCost(std::int32_t accessoryID, bool lockSlot)
{
    const auto data = ExpectedData(accessoryID);
    if (!data)
        return {};
    if (lockSlot)
        return {ResourceOf(data->LockStatChangeCost_Type1, data->LockStatChangeCost_Type2, data->LockStatChangeCost_Val1)};
    return {ResourceOf(data->StatChangeCost_Type1, data->StatChangeCost_Type2, data->StatChangeCost_Val1)};
}

bool CheckAccessoryFusion(std::int32_t accessoryID)
{
    const auto item = ExpectedItemInfo(accessoryID);
    if (!item || IsAccessoryGradeMaximum(item->itemGrade))
        return false;
    const auto data = IsMaterialAccessory(accessoryID) ? GetAccessoryData(accessoryID) : nullptr;
    return !IsMaterialAccessory(accessoryID) || (data && data->FusionResultGroup > 0);
}

std::int32_t GetAccessoryFusionRatio(std::int32_t accessoryID)
{
    const auto data = ExpectedData(accessoryID);
    return data ? data->FusionSuccessRatio : 0;
}

std::int32_t GetAccessoryFusionRatioWithAccessorySupport(std::int32_t accessoryID, std::int32_t supportItemID)
{
    const std::int32_t ratio = GetAccessoryFusionRatio(accessoryID);
    const auto support = GetAccessorySupportInfo(supportItemID);
    if (!support)
        return ratio;
    switch (static_cast<SupportKind>(support->Type)) {
    case SupportKind::Share: return ratio + Truncate(static_cast<float>(support->Value) / 1000.0f * static_cast<float>(ratio));
    case SupportKind::Flat: return ratio + support->Value;
    }
    return ratio;
}

std::vector<Ref<const AccessorySupport>> GetAccessorySupportList()
{
    return itemTables->accessorySupport;
}

Ref<const AccessorySupport> GetAccessorySupportInfo(std::int32_t itemID)
{
    return FindFirst(itemTables->accessorySupport, [&](const auto& row) { return row.ItemID == itemID; });
}

std::int32_t GetAccessoryMaxRelayPoint(std::int32_t accessoryID)
{
    const auto data = ExpectedData(accessoryID);
    return data ? data->ResultRelayPoint : 0;
}

std::int64_t GetAccessorySellPrice(std::int32_t accessoryID)
{
    const auto resource = BMResource::GetResourceInfo(Type3Key::GetKey(ResourceType::Accessory, accessoryID));
    return Expected(resource, "ResourceTable", accessoryID) ? resource->SellGold : 0;
}

std::int64_t GetAccessorySellPrice(const std::vector<std::int32_t>& accessoryIDs)
{
    std::int64_t gold = 0;
    for (const std::int32_t accessoryID : accessoryIDs)
        gold = SaturatingAdd(gold, GetAccessorySellPrice(accessoryID));
    return gold;
}

Ref<BRResourceInfo> GetAccessoryGachaCost(std::int32_t gachaGroup)
{
    const auto row = Expected(GachaRow(gachaGroup), "GachaAcceList", gachaGroup);
    if (!row)
        return nullptr;
    return ResourceOf(row->InstantSummon_ResourceType1, row->InstantSummon_ResourceType2, row->InstantSummon_ResourceVal1);
}

std::int32_t GetAccessoryGachaCount(std::int32_t gachaGroup)
{
    const auto row = GachaRow(gachaGroup);
    return row ? row->GachaCount : 0;
}

} // namespace BMUnit
