/*
 * Shows the parts of a price, each with the stock the player has or lacks. Show filters the costs
 * and keeps them in a list, from which Draw fills the cells; the watch set up in Start calls Draw
 * again when the summed stock changes.
 */
#include "widgets/resources/cost_row.h"

#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "content/texts/bm_string.h"
#include "data/player/possessions/resources.h"
#include "engine/core/format.h"
#include "engine/ui/graphics/label.h"
#include "framework/extensions/numbers.h"
#include "widgets/cells/resource_reward.h"

COMPONENT(CostRow)

namespace {

// There is room for five digits.
std::string Shortened(std::int64_t amount)
{
    // The whole-number division cuts off and never rounds up: 1,239,999 gives 123, then 1.23M, and
    // 999,999 gives 999K.
    if (amount >= 1'000'000)
        return Format("{0:0.##}M", double(amount / 10'000) / 100);
    return amount >= 100'000 ? Format("{0}K", amount / 1000) : BromExtentions::ValueToString(amount);
}

} // namespace

void ShowStock(Label& label, const BRResourceInfo& cost)
{
    const std::int64_t held = BMUserInfo::GetResourceValue(cost);
    // With 30 held of a cost of 50 the label tells of the 20 that are lacking; with exactly 50 it
    // tells of the 50 held.
    const bool isShort = held < cost.Value1;
    label.SetText(
        BMString::GetString(isShort ? "cost.lacking"_text : "cost.held"_text, Shortened(isShort ? cost.Value1 - held : held)));
    label.SetColor(Color::Named(isShort ? "shortage" : "mist"));
}

void CostRow::Start()
{
    const auto stock = [this] { return SumOf(shown, [](const auto& cost) { return BMUserInfo::GetResourceValue(cost); }); };
    Watch(stock).Subscribe(this, [this] { Draw(); });
}

void CostRow::Show(const Costs& costs)
{
    shown = costs;
    // The test for none must come first, as the others read the cost.
    std::erase_if(shown, [](const auto& cost) { return !cost || cost->Type1 == -1 || cost->Value1 <= 0; });
    Draw();
}

void CostRow::Draw()
{
    // Cells are only ever added. After three costs, a single one fills the first cell and hides
    // the other two for later use.
    while (cells.size() < shown.size())
        cells.push_back(origin->Copy(origin->Parent()));
    for (std::size_t i = 0; i < cells.size(); ++i) {
        cells[i]->Show(i < shown.size());
        if (i >= shown.size())
            continue;
        cells[i]->GetBelow<ResourceReward>()->Init(shown[i]);
        if (const auto stock = cells[i]->Find("Stock"))
            ShowStock(*stock->Get<Label>(), *shown[i]);
    }
}
