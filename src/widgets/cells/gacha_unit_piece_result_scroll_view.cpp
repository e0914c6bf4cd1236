#include "widgets/cells/gacha_unit_piece_result_scroll_view.h"

#include "data/rules/resources.h"

COMPONENT(GachaUnitPieceResultScrollView)

namespace {

// Without the digits that the ratio's single precision makes up: 0.07 is 7, not 7.00000003.
double PercentOf(float ratio)
{
    constexpr int SignificantDigits = 7;
    const double percent = ratio * 100.0;
    if (percent <= 0)
        return 0;
    const double unit = std::pow(10.0, SignificantDigits - 1 - std::floor(std::log10(percent)));
    return std::round(percent * unit) / unit;
}

} // namespace

void GachaUnitPieceResultScrollView::InitItem(Link<Pair2BCTMUI> row, const Ref<const GachaUnitPieceResult>& result, std::int32_t)
{
    const auto name =
        BMResource::GetResourceName(result->RewardResourceType1, result->RewardResourceType2, result->RewardResourceType3);
    row->text1->SetText(name, result->RewardResourceVal1);
    row->text2->SetText(PercentOf(result->ViewRatio));
}
