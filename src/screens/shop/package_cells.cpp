/*
 * Gives several kinds of shop goods their own parts on top of ShopGoodsCell: an end date, a hero's
 * picture, a side that turns over to a list, gift diamonds and hero pass points. The cells read
 * their goods from shopInfo, which has to be set before ShowOwnParts or ShowBanner runs. As a cell
 * can be drawn more than once, optional parts are both shown and hidden there. An override of
 * Start calls the base version before it adds subscriptions.
 */
#include "base/records/account/br_resource_info.h"
#include "base/records/shops/br_script_shop_info.h"
#include "data/player/offers/hero_pass.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "data/rules/events/hero_pass_events.h"
#include "data/rules/heroes/looks/sprites.h"
#include "data/rules/shops/hero_passes.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/particle_system.h"
#include "engine/ui/tweens.h"
#include "framework/extensions/times.h"
#include "framework/popup_args/shop.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/hero_pass.h"
#include "net/game_server/missions.h"
#include "net/game_server/purchases.h"
#include "screens/shop/shop_goods_cell.h"
#include "widgets/cells/resource_icon_helper.h"

// A package with the date on which its sale ends.
class ShopFormScrollViewItemEventPackage : public ShopGoodsCell {
public:
    Link<SceneObject> saleDateObj;
    Link<BCTMPro> endTimeText;
    FIELDS_OF(ShopGoodsCell, saleDateObj, endTimeText)

protected:
    void ShowOwnParts() override
    {
        const auto end = shopInfo->PeriodEnd();
        // Goods without an end hide the date altogether, and the old text is left unseen.
        saleDateObj->Show(end.has_value());
        if (!end)
            return;
        // The end itself no longer belongs to the sale: one that ends at 00:00 on 1 May is dated
        // 30 April, the last day on which it runs.
        const DateTime last = BromExtentions::LastMomentBefore(*end);
        endTimeText->SetText(last.Year(), last.Month(), last.Day());
    }
};
COMPONENT(ShopFormScrollViewItemEventPackage)

// A sale that an event of the road has opened. Its picture is the hero who offers it.
class ShopFormScrollViewItemLimitedSale : public ShopFormScrollViewItemEventPackage {
public:
    FIELDS_OF(ShopFormScrollViewItemEventPackage)

protected:
    // The image value picks a hero here, whose long profile goes into the banner. The date still
    // comes from the parent class.
    void ShowBanner() override { BMUnit::SetUnitProfileLong(shopInfo->info->image, -1, banner); }
};
COMPONENT(ShopFormScrollViewItemLimitedSale)

// A package whose picture turns over to a list of its contents by name.
class ShopFormScrollViewItemDaily : public ShopGoodsCell {
public:
    Link<Button> toBannerBtn, toScrollBtn;
    Link<CanvasGroup> bannerGroup, nameGroup, listGroup;
    Link<ShopEventPackageScrollView> namedList;
    float fadeDuration = 0.15f;
    FIELDS_OF(ShopGoodsCell, toBannerBtn, toScrollBtn, bannerGroup, nameGroup, listGroup, namedList, fadeDuration)

protected:
    void Start() override
    {
        ShopGoodsCell::Start();
        toBannerBtn->OnPress().Subscribe(this, [this] { Turn(Type::Banner); });
        toScrollBtn->OnPress().Subscribe(this, [this] { Turn(Type::ScrollView); });
    }

    // Goes back to the picture, so that a redrawn cell does not keep showing the list of earlier
    // goods.
    void ShowOwnParts() override { Turn(Type::Banner); }

private:
    enum class Type { Banner, ScrollView };

    void Turn(Type side)
    {
        // Stores the new side and compares the old one in a single step; a turn to the side
        // already shown does nothing. The first call from ShowOwnParts therefore changes nothing,
        // and the template has to start with the banner side visible.
        if (std::exchange(state, side) == side)
            return;
        const bool showsList = side == Type::ScrollView;
        // Filled at the turn, so the names belong to the goods that the cell holds at that moment.
        if (showsList)
            namedList->SetItemList(shopInfo->GetDisplayReward());
        for (const auto& [group, isShown] :
             {std::pair(bannerGroup, !showsList), {nameGroup, !showsList}, {listGroup, showsList}}) {
            // Ends a fade that is still running. With two quick turns, the old and the new fade
            // would otherwise pull the same group in opposite directions.
            Tween::KillAllOn(group.Get());
            Tweens::Fade(group, isShown ? 1 : 0, fadeDuration);
            // Switched at once, not at the end of the fade, so the side that is going out no
            // longer takes presses meant for the other.
            group->SetBlocksTouches(isShown);
        }
        toBannerBtn->Object()->Show(showsList);
        toScrollBtn->Object()->Show(!showsList);
    }

    Type state = Type::Banner;
};
COMPONENT(ShopFormScrollViewItemDaily)

// Diamonds, and those that come on top as a gift.
class ShopFormScrollViewItemGem : public ShopGoodsCell {
public:
    Link<BCTMPro> goodsCountText, bonusRewardCount;
    Link<SceneObject> bonusRewardObj;
    Link<ResourceIconHelper> bonusRewardIcon;
    Link<ParticleSystem> bonusParticle; // optional
    FIELDS_OF(ShopGoodsCell, goodsCountText, bonusRewardCount, bonusRewardObj, bonusRewardIcon, bonusParticle)

protected:
    void ShowOwnParts() override
    {
        // Gift diamonds are a type of their own and stay out of this total: a pack of 100 Cash and
        // 20 EventCash shows 100 here and 20 as the bonus.
        goodsCountText->SetText(TotalOf(ResourceType::Cash));
        const auto bonus = FirstReward(ResourceType::EventCash);
        bonusRewardObj->Show(bool(bonus));
        if (!bonus)
            return;
        bonusRewardIcon->SetIconType(bonus->Type1, -1, -1);
        bonusRewardCount->SetText(bonus->Value1);
        if (bonusParticle)
            bonusParticle->Play();
    }
};
COMPONENT(ShopFormScrollViewItemGem)

// Points of the hero pass, or its premium ticket.
class ShopFormScrollViewItemHeroPass : public ShopGoodsCell {
public:
    Link<Button> helpBtn;
    Link<BCTMPro> goodsCountText;
    FIELDS_OF(ShopGoodsCell, helpBtn, goodsCountText)

protected:
    void Start() override
    {
        // The replies subscribed to below can arrive before the cell has its goods. Their filter
        // tests shopInfo because ShowOwnParts dereferences it.
        ShopGoodsCell::Start();
        // Other goods or a mission may have brought the last level.
        GameServer::OnBuyShopGoodsAck()
            .Merge(GameServer::OnGetMissionRewardAck())
            .Merge(GameServer::OnHeroPassEventCompleteMissionUseTicketAck())
            .Where([this] { return bool(shopInfo); })
            .Subscribe(this, [this] { ShowOwnParts(); });
        helpBtn->OnPress().Subscribe(this, [] {
            const auto promise = Ref<PBPopupBoxHeroPassBuyInfo>::Make();
            // Both lists are filled before the popup is shown, since it gets them through the
            // argument.
            BMResource::GetHeroPassMissionSpecialMainList(promise->specialItmeList);
            BMResource::GetHeroPassMissionGetAbleSpecialList(promise->specialGetAbleList);
            BMPopupBox::ShowPopupBox(promise);
        });
    }

    void ShowOwnParts() override
    {
        helpBtn->Object()->Show(shopInfo->info->GoodsUID == BMEvent::GetHeroPass2PremiumTicketGoodsUID(FirstHeroPass));
        const std::int32_t points = TotalOf(ResourceType::HeroPassEventPoint);
        // Goods without points, such as the premium ticket, hide the count instead of showing 0.
        goodsCountText->Object()->Show(points > 0);
        goodsCountText->SetText(points);
        // Further points would lead nowhere once the last level is reached, so the purchase is
        // barred. The button is only turned off here; goods without points keep the state it
        // already had.
        if (points > 0 && !IsLevelLeft())
            purchaseBtn->SetUsable(false);
    }

private:
    // To be reached with more points.
    static bool IsLevelLeft()
    {
        const auto points = BMUserInfo::GetHeroPass2EventPoint(FirstHeroPass);
        // A next clear point of -1 means that no level remains above the player's present points.
        return BMResource::GetHeroPass2NextClearPoint(BMUserInfo::GetHeroPass2Season(FirstHeroPass), FirstHeroPass, points) != -1;
    }
};
COMPONENT(ShopFormScrollViewItemHeroPass)
