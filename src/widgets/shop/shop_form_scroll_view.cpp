/*
 * Supplies a goods list with its cells: the form of the goods' shop names the asset to load, and
 * the loaded cell is then given the goods.
 */
#include "widgets/shop/shop_form_scroll_view.h"

#include "base/records/shops/br_script_shop_info.h"
#include "content/assets/asset.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "data/rules/shops/shops.h"

COMPONENT(ShopFormScrollView)

float ShopFormScrollView::PositionOf(std::int32_t index) const
{
    // If the first cell is at 100 and this one at 500, the result is -400. The list must have
    // cells, and the index must lie within it.
    return item.front()->Object()->transform.AnchoredPosition().x - item.at(index)->Object()->transform.AnchoredPosition().x;
}

Stream<Link<SceneObject>> ShopFormScrollView::NewObservableAsyncAsset(std::int32_t, const Ref<BRScriptShopInfoEx>& goods)
{
    const auto form = BMResource::GetShopFormDefInfo(goods->info->ShopUID);
    // Goods of a shop without a row get no cell.
    if (!form)
        return Stream<Link<SceneObject>>::Empty();
    return BMAsset::InstantiateAsObservable("common", fmt::format("shop_form_{}_item", form->shopFormID)).NotNone();
}

void ShopFormScrollView::InitItem(Link<ShopFormScrollViewItem> cell, const Ref<BRScriptShopInfoEx>& goods, std::int32_t index)
{
    cell->Init(goods, index);
}
