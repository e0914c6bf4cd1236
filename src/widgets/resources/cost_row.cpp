#include "widgets/resources/cost_row.h"

#include "base/records/account/br_resource_info.h"
#include "content/texts/bm_string.h"
#include "data/player/possessions/resources.h"
#include "engine/ui/graphics/label.h"
#include "framework/extensions/numbers.h"
#include "widgets/cells/resource_reward.h"

COMPONENT(CostRow)

namespace {

void ShowStock(Label& label, const BRResourceInfo& cost)
{
    const std::int64_t held = BMUserInfo::GetResourceValue(cost);
    const bool isShort = held < cost.Value1;
    label.SetText(BMString::GetString(isShort ? "cost.lacking"_text : "cost.held"_text,
                                      BromExtentions::ValueToString(isShort ? cost.Value1 - held : held)));
    label.SetColor(Color::Named(isShort ? "shortage" : "mist"));
}

} // namespace

void CostRow::Show(const Costs& costs)
{
    std::size_t used = 0;
    for (const auto& cost : costs) {
        if (!cost || cost->Type1 == -1 || cost->Value1 <= 0)
            continue;
        if (used == cells.size())
            cells.push_back(origin->Copy(origin->Parent()));
        const auto cell = cells[used++];
        cell->Show(true);
        cell->GetBelow<ResourceReward>()->Init(cost);
        if (const auto stock = cell->Find("Stock"))
            ShowStock(*stock->Get<Label>(), *cost);
    }
    for (; used < cells.size(); ++used)
        cells[used]->Show(false);
}
