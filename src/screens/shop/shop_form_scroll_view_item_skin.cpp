/*
 * Sells a hero's skin and leads to a scene where it can be previewed. ShowOwnParts follows the
 * reward to the skin, and the skin to its hero, then decides from ownership and purchase limits
 * what the cell offers. It leaves the skin's ID in `skinID`, which the preview button reads when
 * pressed. ShowDiscount handles the sale marks on its own, from the period in the goods' row.
 */
#include "base/enums/rewards/goods_period.h"
#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/shops/br_script_shop_info.h"
#include "content/rows/possessions/hero_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/units.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "data/rules/heroes/looks/skins.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/shops/shops.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_area.h"
#include "engine/ui/graphics/image.h"
#include "framework/extensions/times.h"
#include "framework/scene_args/shop.h"
#include "framework/scenes/bm_scene.h"
#include "framework/text/bctm_pro.h"
#include "screens/shop/shop_goods_cell.h"

// A hero's skin, which can be tried on in a scene of its own.
class ShopFormScrollViewItemSkin : public ShopGoodsCell {
public:
    Link<BCTMPro> heroNameText;
    Link<Button> toPreviewBtn;
    Link<SceneObject> notAbleBuy; // the player lacks the hero
    // Optional.
    Link<SceneObject> saleObj;
    Link<BCTMPro> saleRate, saleEndDate;
    FIELDS_OF(ShopGoodsCell, heroNameText, toPreviewBtn, notAbleBuy, saleObj, saleRate, saleEndDate)

protected:
    void Start() override
    {
        ShopGoodsCell::Start();
        toPreviewBtn->OnPress().Subscribe(this, [this] {
            // Notes the horizontal scroll position in the current scene's argument before leaving,
            // since the scroll area belongs to the scene being left. Under a scene with another
            // kind of argument this is skipped.
            if (const auto shop = BMScene::CurrentArg().As<SAShop>())
                shop->place = Object()->GetAbove<ScrollArea>()->ContentPosition().x;
            BMScene::LoadScene(Ref<SASkinShop>::Make(skinID, shopInfo));
        });
    }

    void ShowBanner() override { BMResource::SetSkinGoodsSprite(shopInfo->info->image, banner); }

    void ShowOwnParts() override
    {
        ShowDiscount();
        // Each link may be missing, and -1 then stands for none. A skin reward with Type2 501
        // whose row names hero 12 gives skinID 501 and heroID 12; goods without a skin give -1 for
        // both, which hides the preview button and the hero's name.
        const auto skin = FindBy(shopInfo->GetReward(), &BRResourceInfo::Type1, ToInt(ResourceType::HeroSkin));
        skinID = skin ? skin->Type2 : -1;
        const auto row = skinID > 0 ? BMUnit::GetSkinInfoBySkinID(skinID) : nullptr;
        const std::int32_t heroID = row ? row->equipUnitID : -1;

        toPreviewBtn->Object()->Show(bool(skin));
        heroNameText->Object()->Show(heroID > 0);
        if (heroID > 0)
            heroNameText->SetText(BMString::GetString(BMUnit::GetUnitNameStringID(heroID)));

        const bool isOwned = skin && BMUserInfo::GetResourceValue(*skin) > 0;
        // Owning the skin counts as sold out even while the goods could still be bought, so it
        // can't be paid for twice.
        const bool isSoldOut = !shopInfo->CheckBuy() || isOwned;
        if (isOwned && soldOutText)
            soldOutText->SetText(BMString::GetString("shop.owned"_text));
        ShowPart(buyCountText, !isOwned);
        soldOutObj->Show(isSoldOut);
        purchaseBtn->SetUsable(!isSoldOut);
        // Appears only for a skin still on offer, so it doesn't compete with the sold-out mark.
        notAbleBuy->Show(skin && !isSoldOut && !BMUserInfo::GetUnitInfoFromID(heroID));
    }

private:
    void ShowDiscount()
    {
        const BRScriptShopInfo& row = *shopInfo->info;
        // The first period time is the end; an empty list means there is none, and the discount
        // then runs on. The check of hasEnd must come first, because it guards the access to
        // element 0.
        const bool hasEnd = !row.vecPeriodTime.empty();
        const bool isOn =
            row.PeriodType == ToInt(GoodsPeriod::Discount) && !(hasEnd && BromExtentions::IsTimeOver(row.vecPeriodTime[0]));
        ShowPart(saleObj, isOn);
        if (isOn && saleRate)
            saleRate->SetText(row.PeriodValue1);
        ShowPart(saleEndDate, hasEnd);
        if (!isOn || !saleEndDate || !hasEnd)
            return;
        // The end itself is already outside the period, so the last moment before it is shown: an
        // end at 00:00 on 10 May reads as 9 May.
        const DateTime last = BromExtentions::LastMomentBefore(row.vecPeriodTime[0]);
        saleEndDate->SetText(last.Year(), last.Month(), last.Day());
    }

    // Set anew whenever ShowOwnParts runs; -1 while no skin is known.
    std::int32_t skinID = -1;
};
COMPONENT(ShopFormScrollViewItemSkin)
