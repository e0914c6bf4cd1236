#pragma once

#include "base/enums/rewards/resource_icon_scale_type.h"
#include "base/enums/rewards/resource_type.h"
#include "base/type3_key.h"
#include "content/rows/rows.h"
#include "engine/flow/load.h"
#include "engine/scene/link.h"

class Image;
struct ItemInfo;
struct MonthlyReliefBuff;
struct ResourceInfo;
struct ResourceRefreshInfo;
struct ScriptAdvertiseInfo;
struct Sprite;

// The resource table and its companions: names, icons, prices, refills, relief supplies.
namespace BMResource {

Ref<const ResourceInfo> GetResourceInfo(Type3Key resourceKey);
Ref<const ResourceInfo> GetResourceInfo(std::int32_t resourceID, std::int32_t type2, std::int32_t type3);
Rows<ResourceInfo> GetResourceInfoList();
Rows<ResourceInfo> GetResourceInfoListByType1(ResourceType type);
Rows<ResourceInfo> GetResourceInfoListFromInvenType(std::int32_t invenType);

// Empty without a row or a record.
std::string GetResourceName(std::int32_t resourceID, std::int32_t type2, std::int32_t type3);
std::string GetResourceName(const Ref<const BRResourceInfo>& resource);
std::string GetResourceDesc(std::int32_t resourceID, std::int32_t type2, std::int32_t type3);
std::string GetResourceDesc(const Ref<const ItemInfo>& item);

// The sprite of a resource in the resource atlas, such as "resource_m_1_1001".
std::string GetIconName(Type3Key type, ResourceIconScaleType scale);
Load<Ref<Sprite>> SetIconImg(Type3Key type, ResourceIconScaleType scale, Link<Image> image);

bool CheckSell(const BRResourceInfo& sell);
// The gold for the whole amount; 0 without a row.
std::int64_t GetSellPrice(const BRResourceInfo& sell);
std::int64_t GetSellPrice(const std::vector<Ref<BRResourceInfo>>& sellList);

Ref<const ResourceRefreshInfo> GetResourceRefreshInfo(Type3Key resourceKey);
Ref<const ResourceRefreshInfo> GetResourceRefreshInfo(std::int32_t resourceID);
// Up to what a resource refills; -1 for one that does not.
std::int32_t GetResourceMaxCount(Type3Key resourceKey);
std::int64_t GetResourceMaxCount(ResourceType type1, std::int32_t type2, std::int32_t type3);

// By how much a stock of relief supplies multiplies a resource that they concern; 1 outside all ranges.
float GetReliefRewardRate(std::int32_t value);

// What a subscription adds: that of a subscription, that for a resource, the first of all. 0 without a row.
float GetMonthlyRelicBuffRatio(std::int32_t subscriptionType);
float GetMonthlyRelicBuffRatio(std::int32_t type1, std::int32_t type2, std::int32_t type3);
float GetMonthlyRelicBuffRatio();
Rows<MonthlyReliefBuff> GetMonthlyReliefBuff(std::int32_t goodsUID);

Ref<const ScriptAdvertiseInfo> GetScriptAdvertiseInfo(std::int32_t advertiseType);

} // namespace BMResource
