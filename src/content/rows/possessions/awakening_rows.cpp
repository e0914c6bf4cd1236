/*
 * Checks a hero against the condition that opens an awakening node, and turns the flat cost,
 * reward and stat columns of awakening rows into objects.
 */
#include "content/rows/possessions/awakening_rows.h"

#include "base/record_lists.h"
#include "base/records/heroes/br_awaken_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/resource_columns.h"

bool UnitAwakenOpenCondition::CheckCondition(const BRUnitInfo& hero) const
{
    if (AsksForGrade())
        return hero.Grade >= awakenOpenValue;
    // awakenOpenValue is now read as a node's AwakenID; any type other than 0 or 1 ends up false.
    const auto node = FindBy(hero.vecAwakenInfo, &BRAwakenInfo::AwakenID, awakenOpenValue);
    // State 0 already counts: with type 1 and value 7, node 7 passes at State 0 but fails at -1 or
    // when the hero lacks it.
    return AsksForNode() && node && node->State >= 0;
}

std::vector<Ref<BRResourceInfo>> UnitAwakenOpenCost::GetCost() const
{
    return FilledResources({
        ResourceOf(resourceType1, resourceType2, resourceType3, resourceValue1, resourceValue2, resourceValue3),
    });
}

std::vector<Ref<BRResourceInfo>> UnitAwakenSelectCost::GetCost() const
{
    return FilledResources({
        ResourceOf(resourceType1, resourceType2, resourceType3, resourceValue1, resourceValue2, resourceValue3),
    });
}

Ref<BRResourceInfo> UnitAwakenBonusReward::ToBRResource() const
{
    return ResourceOf(resourceType1, resourceType2, resourceValue1);
}

std::vector<UnitStatEffect> UnitAwakenBonusStat::GetStatList() const
{
    // A statType of -1 means no bonus, which gives an empty list.
    if (statType == -1)
        return {};
    return {{static_cast<EUnitAbilityType>(statType), statEffect}};
}

Ref<BRResourceInfo> UnitAwakenReward::ToBRResource() const
{
    // Callers must be ready for null here.
    if (resourceType1 == -1)
        return nullptr;
    return ResourceOf(resourceType1, resourceType2, resourceType3, resourceValue1, resourceValue2, resourceValue3);
}
