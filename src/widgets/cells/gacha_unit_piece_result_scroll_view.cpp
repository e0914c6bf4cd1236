/*
 * Fills a row with the resource's name and amount in one text and its chance as a percentage in
 * the other, all from a single result record.
 */
#include "widgets/cells/gacha_unit_piece_result_scroll_view.h"

#include "data/rules/resources.h"

COMPONENT(GachaUnitPieceResultScrollView)

void GachaUnitPieceResultScrollView::InitItem(Link<Pair2BCTMUI> row, const Ref<const GachaUnitPieceResult>& result, std::int32_t)
{
    const auto name =
        BMResource::GetResourceName(result->RewardResourceType1, result->RewardResourceType2, result->RewardResourceType3);
    row->text1->SetText(name, result->RewardResourceVal1);
    row->text2->SetText(InPercent(result->ViewRatio));
}
