/*
 * Turns the flat cost and reward columns of shop rows into resource records. Each call makes new
 * records through `ResourceOf`, and only the advert rewards are filtered for empty groups.
 */
#include "content/rows/shop_rows.h"

#include "base/enums/rewards/resource_type.h"
#include "content/rows/resource_columns.h"

Ref<BRResourceInfo> MonthlyDeal::ToBRResource() const
{
    return ResourceOf(BaseRewardType1, BaseRewardType2, BaseRewardVal1);
}

Ref<BRResourceInfo> CashBoxInfo::ToBRResource() const
{
    return ResourceOf(ResourceType1, ResourceType2, ResourceVal1);
}

Ref<BRResourceInfo> PackmanGoodsInfo::GetCost() const
{
    // These goods carry three types and three values, so the long form is needed; the short one
    // would put -1 and zeros in place of the last columns.
    return ResourceOf(costType1, costType2, costType3, costValue1, costValue2, costValue3);
}

Ref<BRResourceInfo> PackmanGoodsInfo::GetReward() const
{
    return ResourceOf(resourceType1, resourceType2, resourceType3, resourceValue1, resourceValue2, resourceValue3);
}

std::vector<Ref<BRResourceInfo>> PackmanLevelInfo::GetCost() const
{
    // Dust comes first, then gold, and both are present even when a cost is 0, so the list has two
    // entries at every level.
    return {ResourceOf(ToInt(ResourceType::LvUpMet), -1, costExpDust), ResourceOf(ToInt(ResourceType::Gold), -1, costGold)};
}

Ref<BRResourceInfo> OrdealShopGoodsGroup::GetCost() const
{
    return ResourceOf(costType1, costType2, costValue);
}

Ref<BRResourceInfo> OrdealShopGoodsGroup::GetReward() const
{
    return ResourceOf(resourceType1, resourceType2, resourceValue);
}

std::vector<Ref<BRResourceInfo>> ScriptAdvertiseInfo::GetRewardList() const
{
    // Unused groups need a first type of -1 to be left out: with only the second at -1, the first
    // and third remain, in that order. A group left at its default of 0 stays in.
    return FilledResources({
        ResourceOf(RewardType1_1, RewardType2_1, RewardValue_1),
        ResourceOf(RewardType1_2, RewardType2_2, RewardValue_2),
        ResourceOf(RewardType1_3, RewardType2_3, RewardValue_3),
    });
}
