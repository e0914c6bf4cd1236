#pragma once

#include "base/enums/heroes/e_item_type.h"
#include "base/enums/heroes/e_unit_item_ability_type.h"
#include "engine/core/ref.h"

struct AccessoryData;
struct AccessorySupport;
struct BRResourceInfo;

// Accessories are summoned, fused into the next grade by chance, and have their stats rolled anew.
namespace BMUnit {

struct StatRange {
    float min = 0;
    float max = 0;
};

// -1 and None without a row.
std::int32_t GetAccessoryGrade(std::int32_t accessoryID);
EItemType GetAccessoryItemType(std::int32_t accessoryID);
std::string GetAccessoryItemTypeName(std::int32_t accessoryID);
bool IsAccessoryGradeMaximum(std::int32_t grade);
bool IsMaterialAccessory(std::int32_t accessoryID);
// The row of the accessory's grade and kind.
Ref<const AccessoryData> GetAccessoryData(std::int32_t accessoryID);

// Nothing for a stat that the grade does not roll.
std::optional<StatRange> GetAccessoryStatRange(std::int32_t grade, EUnitItemAbilityType type);
std::vector<Ref<BRResourceInfo>> GetAccessoryStatChangeCost(std::int32_t accessoryID, bool lockSlot);

// Whether the accessory can still be fused, and the chance per mille.
bool CheckAccessoryFusion(std::int32_t accessoryID);
std::int32_t GetAccessoryFusionRatio(std::int32_t accessoryID);
std::int32_t GetAccessoryFusionRatioWithAccessorySupport(std::int32_t accessoryID, std::int32_t supportItemID);
// The items that raise that chance.
std::vector<Ref<const AccessorySupport>> GetAccessorySupportList();
Ref<const AccessorySupport> GetAccessorySupportInfo(std::int32_t itemID);
// The points at which the relay bar is full.
std::int32_t GetAccessoryMaxRelayPoint(std::int32_t accessoryID);

std::int64_t GetAccessorySellPrice(std::int32_t accessoryID);
std::int64_t GetAccessorySellPrice(const std::vector<std::int32_t>& accessoryIDs);
// None and 0 without a row.
Ref<BRResourceInfo> GetAccessoryGachaCost(std::int32_t gachaGroup);
std::int32_t GetAccessoryGachaCount(std::int32_t gachaGroup);

} // namespace BMUnit
