#include "screens/equipment/grade_up_costs_ui.h"

#include "base/records/account/br_resource_info.h"
#include "content/rows/possessions/item_rows.h"
#include "content/rows/resource_columns.h"
#include "data/player/possessions/resources.h"
#include "data/rules/items/discount.h"
#include "engine/core/numbers.h"
#include "engine/scene/scene_object.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/items/discount_badge.h"

COMPONENT(GradeUpCostsUI)

namespace {

void ShowCost(ResourceReward& cell, bool isAsked, Ref<BRResourceInfo> cost, std::int64_t heldBesides = 0)
{
    cell.Object()->Show(isAsked);
    if (!isAsked)
        return;
    cell.brResourceInfo = std::move(cost);
    cell.InitCustomValue(SaturatingAdd(BMUserInfo::GetResourceValue(*cell.brResourceInfo), heldBesides));
}

} // namespace

void GradeUpCostsUI::Show(const ItemInfo& item, bool isWorn)
{
    using enum ResourceType;
    const bool rises = item.result_itemID != -1;
    const std::int64_t gold = BMUnit::GetItemGradeUpGold(item);
    ShowCost(*material1, rises && item.req_itemID != -1, ResourceOf(ToInt(Item), item.req_itemID, item.req_itemCount), isWorn);
    ShowCost(*material2, rises && item.ResourceType_1 != -1,
             ResourceOf(item.ResourceType_1, item.ResourceType_2, item.ResourceVal_1));
    ShowCost(*material3, rises && item.gradeUp_gold != 0, ResourceOf(ToInt(Gold), -1, gold));
    ShowCost(*material4, rises && item.gradeUp_Diamond != 0, ResourceOf(ToInt(TotalCash), -1, item.gradeUp_Diamond));
    saleObj->Mark(*material3, gold < item.gradeUp_gold ? BMUnit::GetItemGradeUpSale() : 0);
}
