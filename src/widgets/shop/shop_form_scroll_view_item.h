#pragma once

#include "engine/scene/component.h"
#include "engine/ui/controls/button.h"
#include "widgets/cells/resource_reward.h"

struct BRScriptShopInfoEx;

// The base of every goods cell: a price on a buy button, which follows the limit and leads to the fitting purchase.
// Template of one that is no more than that: "common:GoodsButton".
class ShopFormScrollViewItem : public Component {
public:
    Link<Button> purchaseBtn;
    Link<ResourceReward> price;
    Link<Button> rateBtn; // optional: the chances in a pack of hero pieces
    FIELDS_OF(Component, purchaseBtn, price, rateBtn)

    Ref<BRScriptShopInfoEx> shopInfo;

    virtual void Init(Ref<BRScriptShopInfoEx> info, std::int32_t /*index*/) { Init(std::move(info)); }
    // Runs again after each purchase of these goods.
    virtual void Init(Ref<BRScriptShopInfoEx> info);
    virtual void Purchase();

    // Neither locked nor sold out.
    bool IsBuyable() const;

protected:
    void Start() override;
};
