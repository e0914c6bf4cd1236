#include "screens/equipment/grade_up_costs_ui.h"

#include "base/records/account/br_resource_info.h"
#include "content/rows/possessions/item_info.h"
#include "data/player/possessions/resources.h"
#include "data/rules/items/discount.h"
#include "data/rules/items/merge_plan.h"
#include "engine/core/numbers.h"
#include "engine/scene/scene_object.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/items/discount_badge.h"

COMPONENT(GradeUpCostsUI)

namespace {

void ShowCost(ResourceReward& cell, const Ref<BRResourceInfo>& cost, std::int64_t heldBesides = 0)
{
    cell.Object()->Show(bool(cost));
    if (!cost)
        return;
    cell.brResourceInfo = cost;
    cell.InitCustomValue(SaturatingAdd(BMUserInfo::GetResourceValue(*cost), heldBesides));
}

} // namespace

void GradeUpCostsUI::Show(const ItemInfo& item, bool isWorn)
{
    const auto [copies, further, gold, diamonds] = BMUnit::GetMergeCost(item);
    ShowCost(*material1, copies, isWorn);
    ShowCost(*material2, further);
    ShowCost(*material3, gold);
    ShowCost(*material4, diamonds);
    saleObj->Mark(*material3, gold && gold->Value1 < item.gradeUp_gold ? BMUnit::GetItemGradeUpSale() : 0);
}
