#include "screens/accessories/accessory_fusion_scroll_view.h"

#include "base/records/items/br_accessory_info.h"
#include "content/rows/possessions/accessory_rows.h"
#include "data/player/possessions/accessories.h"
#include "data/player/possessions/resources.h"
#include "data/rules/items/accessories.h"

COMPONENT(AccessoryFusionScrollView)

void AccessoryFusionScrollView::Fill(const BRAccessoryInfo& base, bool withSupport)
{
    std::vector<Ref<BRResourceInfo>> records;
    for (const auto& material : BMUserInfo::GetFusionMaterialAccessoryList(base))
        records.push_back(material->ToBRResource());
    for (const auto& support : BMUnit::GetAccessorySupportList())
        if (const auto stock = BMUserInfo::GetResourceInfo(ResourceType::AccessSupport, support->ItemID);
            withSupport && stock->Value1 > 0)
            records.push_back(stock.Clone());
    SetItemList(records);
}

void AccessoryFusionScrollView::SelectAccessory(std::int64_t accessoryUID)
{
    if (const auto cell = CellOf(accessoryUID))
        cell->SelectItem();
}

void AccessoryFusionScrollView::DeselectAccessory(std::int64_t accessoryUID)
{
    if (const auto cell = CellOf(accessoryUID))
        cell->DeselectItem();
}

std::vector<std::int64_t> AccessoryFusionScrollView::GetAccessoryList() const
{
    std::vector<std::int64_t> uids;
    for (const auto& cell : CellsOf(ResourceType::Accessory))
        uids.push_back(cell->brResourceInfo->Value1);
    return uids;
}

void AccessoryFusionScrollView::SelectAccessorySupport(std::int32_t itemId)
{
    for (const auto& cell : CellsOf(ResourceType::AccessSupport)) {
        const auto stock = BMUserInfo::GetResourceInfo(*cell->brResourceInfo).Clone();
        const bool isChosen = stock->Type2 == itemId;
        stock->Value1 -= isChosen ? 1 : 0;
        cell->Init(stock);
        isChosen ? cell->SelectItem() : cell->DeselectItem();
    }
}

AccessoryFusionScrollView::Views AccessoryFusionScrollView::CellsOf(ResourceType kind) const
{
    Views cells = item;
    std::erase_if(cells, [kind](const auto& cell) { return cell->brResourceInfo->Type1 != ToInt(kind); });
    return cells;
}

Link<ResourceReward> AccessoryFusionScrollView::CellOf(std::int64_t accessoryUID) const
{
    for (const auto& cell : CellsOf(ResourceType::Accessory))
        if (cell->brResourceInfo->Value1 == accessoryUID)
            return cell;
    return nullptr;
}
