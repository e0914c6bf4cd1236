/*
 * Loads the form of a shop and fills it with goods. PlaceShopForm clears the parent, loads the
 * template that the shop's row names and calls Init on it. Init starts the banner's load, which
 * finishes on its own, and then gives the list either the shop's goods or the steps of the relay
 * packages. Whatever reacts to a filled list subscribes before SetItemList, so that it doesn't
 * miss the first filling.
 */
#include "widgets/shop/shop_form_ui.h"

#include "base/records/account/br_season_value.h"
#include "base/records/events/br_event_info.h"
#include "content/assets/asset.h"
#include "data/player/offers/shop.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "data/player/seasons.h"
#include "data/rules/events/event_list.h"
#include "data/rules/events/event_lookups.h"
#include "data/rules/shops/shops.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/scroll_area.h"
#include "framework/extensions/times.h"
#include "framework/scene_args/shop.h"
#include "framework/scenes/bm_scene.h"
#include "framework/text/bctm_pro.h"
#include "widgets/shop/shop_form_banner_ui.h"
#include "widgets/shop/shop_form_scroll_view.h"
#include "widgets/timers/timer_ui.h"

COMPONENT(ShopFormUI)

namespace {

using enum ShopFormDef::ShopForm;

constexpr std::int32_t RelayPackageEvent = 5006;

} // namespace

Subscription PlaceShopForm(std::int32_t shopUID, Link<SceneObject> parent)
{
    // Cleared at the call and not when the form arrives. A load that is still running would add
    // its form beside the new one, so the caller must end it first.
    parent->DestroyChildren();
    const auto row = BMResource::GetShopFormDefInfo(shopUID);
    if (!row)
        return {};
    const auto load = BMAsset::InstantiateAsObservable("common", fmt::format("shop_form_{}", row->shopFormID));
    return load.NotNone().Subscribe(parent.Get(), [parent, shopUID](Link<SceneObject> form) {
        form->SetParent(parent);
        form->Get<ShopFormUI>()->Init(shopUID);
    });
}

void ShopFormUI::Init(std::int32_t shopUID)
{
    formInfo = BMResource::GetShopFormDefInfo(shopUID);
    if (!formInfo)
        return;
    LoadBanner();
    if (emptyObj)
        formScrollView->OnItemListReplace().Subscribe(this, [this](std::int32_t count) { emptyObj->Show(count == 0); });

    // Only this form runs a timer, to the end of the daily season, and its template must have one.
    if (const auto dayEnd = BMUserInfo::GetSeasonEnd(SeasonType::Daily); dayEnd && formInfo->shopFormID == ToInt(SPECIAL_SHOP))
        timerUI->SetTime(*dayEnd);
    formInfo->shopFormID == ToInt(RELAY) ? ShowRelayPackages() : ShowGoods();
}

void ShopFormUI::LoadBanner()
{
    if (formInfo->shopBannerID == -1 || !bannerObj)
        return;
    bannerObj->DestroyChildren();
    const auto load = BMAsset::InstantiateAsObservable("common", fmt::format("shop_banner_{}", formInfo->shopBannerID));
    // Bound to the form, so a banner that arrives after the form is gone is not set up.
    load.NotNone().Subscribe(this, [this](Link<SceneObject> banner) {
        banner->SetParent(bannerObj);
        banner->Get<ShopFormBannerUI>()->Init(formInfo->shopUID);
    });
}

void ShopFormUI::ShowGoods()
{
    auto goods = BMUserInfo::GetShopList(formInfo->shopUID);
    // In these two forms the goods that can be bought come first, and both groups keep their
    // order: sold A, B, sold C, D becomes B, D, A, C.
    if (formInfo->shopFormID == ToInt(MONTHLY_PAYMENT) || formInfo->shopFormID == ToInt(RANKUP))
        std::ranges::stable_partition(goods, [](const auto& one) { return one->CheckBuy(); });
    const auto shown = BMScene::CurrentArg().As<SAShop>();
    // The place is taken out and set to zero, so it is restored once and the next form starts at
    // its beginning. Zero means that there is nothing to restore.
    if (const float place = shown ? std::exchange(shown->place, 0.0f) : 0; place != 0)
        formScrollView->OnItemListReplace().First().DelayFrames(1).Subscribe(this, [this, place] {
            formScrollView->scrollRect->SetContentPosition({place, formScrollView->scrollRect->ContentPosition().y});
        });
    formScrollView->SetItemList(std::move(goods));
}

void ShopFormUI::ShowRelayPackages()
{
    const auto events = BMEvent::TryGetEventTime(RelayPackageEvent);
    salePeriodText->Object()->Parent()->Show(!events.empty());
    if (!events.empty()) {
        // The last event in the list counts. The end itself is excluded: one at midnight on the
        // 8th is written as the 7th.
        const DateTime start = events.back()->tmStart, last = BromExtentions::LastMomentBefore(events.back()->tmEnd);
        salePeriodText->SetText(start.Year(), start.Month(), start.Day(), last.Month(), last.Day());
    }

    std::vector<Ref<BRScriptShopInfoEx>> steps;
    // The steps keep the order of the event's list, and goods that the player's data doesn't have
    // are left out.
    for (const std::int32_t goodsUID : BMEvent::GetRelayPackageEventGoodsIDList())
        if (const auto goods = BMUserInfo::GetShopInfo(goodsUID))
            steps.push_back(goods);

    // Unseen until it stands at the right place.
    const auto group = formScrollView->Object()->GetOrAdd<CanvasGroup>();
    group->SetAlpha(0);
    // Without First, so each new filling moves on to the step that is next by then. An empty list
    // also becomes visible again, as ScrollToNextStep just returns.
    formScrollView->OnItemListReplace().DelayFrames(1).Subscribe(this, [this, group] {
        ScrollToNextStep();
        group->SetAlpha(1);
    });
    formScrollView->SetItemList(std::move(steps));
}

// The first that can be bought, or else the last.
void ShopFormUI::ScrollToNextStep()
{
    const auto& cells = formScrollView->item;
    if (cells.empty())
        return;
    // The search leaves out the last cell, so finding nothing yields that cell: of four, index 3.
    // The test for an empty list must come first, because end() - 1 needs a cell.
    const auto next = std::find_if(cells.begin(), cells.end() - 1, [](const auto& cell) { return cell->IsBuyable(); });
    const auto area = formScrollView->scrollRect;
    area->SetContentPosition({formScrollView->PositionOf(std::int32_t(next - cells.begin())), area->ContentPosition().y});
}
