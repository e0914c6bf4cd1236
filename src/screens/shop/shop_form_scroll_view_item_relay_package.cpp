/*
 * Draws one step of a package chain as due, locked or already bought. Init writes the step's
 * number and passes the goods to the base cell, and ShowOwnParts derives the look from whether the
 * step is open and can still be bought. A purchase acknowledgement makes a buyable step draw
 * itself again, which is how it reacts when the step before it is bought.
 */
#include "data/player/br_local_data.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/purchases.h"
#include "screens/shop/shop_goods_cell.h"
#include "widgets/heroes/dungeon_search_unit_canvas.h"

// One step of a chain of packages, each of which unlocks the next. A hero stands on the step that is due.
class ShopFormScrollViewItemRelayPackage : public ShopGoodsCell {
public:
    std::int32_t unitID = 44;
    Link<DungeonSearchUnitCanvas> unit;
    Link<SceneObject> lockImage, particle;
    Link<BCTMPro> orderText;
    Color orderTextColor, orderTextLockColor, titleTextColor, titleTextLockColor;
    std::vector<Link<Image>> backImages;
    FIELDS_OF(ShopGoodsCell, unitID, unit, lockImage, particle, orderText, orderTextColor, orderTextLockColor, titleTextColor,
              titleTextLockColor, backImages)

    using ShopGoodsCell::Init;
    // The index counts from zero, so index 0 reads as step 1. The using-declaration above keeps
    // the base's Init with one argument visible, which this override would otherwise hide.
    void Init(Ref<BRScriptShopInfoEx> info, std::int32_t index) override
    {
        orderText->SetText(index + 1);
        Init(std::move(info));
    }

protected:
    void Start() override
    {
        ShopGoodsCell::Start();
        // Holds the figure's link and not `this`, as the prefab arrives later.
        unit->InstantiateUnitSDPrefabAsync(unitID, {}, [figure = unit] { figure->WaitAni(); });
        // Doesn't compare goods IDs, because it is the purchase of another step that opens this
        // one.
        GameServer::OnBuyShopGoodsAck().Where([this] { return IsBuyable(); }).Subscribe(this, [this] { Init(shopInfo); });
    }

    void ShowOwnParts() override
    {
        const bool isOpen = shopInfo->CheckOpenSale();
        purchaseBtn->SetUsable(IsBuyable());
        unit->Object()->Show(IsBuyable());
        particle->Show(IsBuyable());
        // Only a step that can still be bought but isn't open wears the lock; one that is used up
        // shows none.
        lockImage->Show(shopInfo->CheckBuy() && !isOpen);
        titleText->SetColor(isOpen ? titleTextColor : titleTextLockColor);
        orderText->SetColor(isOpen ? orderTextColor : orderTextLockColor);

        // Null takes the grey off again, so a step that opens later regains its colours.
        const auto material = isOpen ? nullptr : BRLocalData::grayScale();
        purchaseBtn->Target()->SetMaterial(material);
        for (const auto& image : backImages)
            image->SetMaterial(material);
    }
};
COMPONENT(ShopFormScrollViewItemRelayPackage)
