#pragma once

#include "framework/lists/addressable_base_scroll_view.h"
#include "widgets/shop/shop_form_scroll_view_item.h"

// A list of goods, each in the cell of its shop's form: "common:shop_form_<form id>_item".
class ShopFormScrollView : public AddressableBaseScrollView<ShopFormScrollViewItem, Ref<BRScriptShopInfoEx>> {
public:
    FIELDS_OF(AddressableBaseScrollView)

    // The content's anchored x at which this cell stands where the first one began.
    float PositionOf(std::int32_t index) const;

protected:
    Stream<Link<SceneObject>> NewObservableAsyncAsset(std::int32_t index, const Ref<BRScriptShopInfoEx>& goods) override;
    void InitItem(Link<ShopFormScrollViewItem> cell, const Ref<BRScriptShopInfoEx>& goods, std::int32_t index) override;
};
