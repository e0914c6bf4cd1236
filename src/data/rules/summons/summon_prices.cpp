/*
 * Turns the price columns of summon and cube rows into resource records. Summon prices first pass
 * through one shared rule, which picks the amount by the number of summons and lets an event waive
 * the price of ten.
 */
#include "content/rows/summon_rows.h"

#include "content/rows/resource_columns.h"
#include "data/rules/events/summon_events.h"

namespace {

constexpr std::int32_t TenSummons = 10;

// Any count but ten gets the price of one, not multiplied: a count of 3 returns ofOne. The event
// is asked only for ten summons, so a single summon keeps its price while it runs.
std::int32_t SummonPrice(std::int32_t gachaID, std::int32_t summonCount, std::int32_t ofOne, std::int32_t ofTen)
{
    if (summonCount != TenSummons)
        return ofOne;
    return BMEvent::CheckEventEnable5019(gachaID) ? 0 : ofTen;
}

} // namespace

Ref<BRResourceInfo> GachaListInfo::GetReduceTimeResource() const
{
    return ResourceOf(Reduce_ResourceType1, Reduce_ResourceType2, Reduce_ResourceVal1);
}

Ref<BRResourceInfo> GachaListInfo::GetInstantSummonResource(std::int32_t summonCount) const
{
    // Only the amount depends on the count; the resource types are the same for one and ten.
    const std::int32_t price = SummonPrice(GachaID, summonCount, InstantSummon_ResourceVal1, InstantSummon_ResourceVal1_10);
    return ResourceOf(InstantSummon_ResourceType1, InstantSummon_ResourceType2, price);
}

Ref<BRResourceInfo> GachaListInfo::GetInstantDiamondResource(std::int32_t summonCount) const
{
    const std::int32_t price = SummonPrice(GachaID, summonCount, InstantDiamond_ResourceVal1, InstantDiamond_ResourceVal1_10);
    return ResourceOf(InstantDiamond_ResourceType1, InstantDiamond_ResourceType2, price);
}

Ref<BRResourceInfo> PremiumUnitCreateInfo::GetCost1() const
{
    return ResourceOf(Resource_1_Type1, Resource_1_Type2, Resource_1_Val1);
}

Ref<BRResourceInfo> PremiumUnitCreateInfo::GetCost2() const
{
    return ResourceOf(Resource_2_Type1, Resource_2_Type2, Resource_2_Val1);
}

Ref<BRResourceInfo> CubeRewardInfo::GetCost() const
{
    return ResourceOf(CostType1, CostType2, CostVal1);
}

Ref<BRResourceInfo> CubeRewardList::GetReward() const
{
    return ResourceOf(RewardType1, RewardType2, RewardVal1);
}
