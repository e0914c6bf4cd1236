/*
 * Builds the window of the first pass: its reward track, its shop and the switching between four
 * tabs. One reactive state decides which tab is shown; toggles and the buy button only set it, and
 * its subscribers then switch panels and toggles. The reward tab and the alarms redraw on any
 * change of the pass, while the shop tab waits for the season to end. The missions have panels
 * here, but their contents are run elsewhere.
 */
#include "base/records/events/br_hero_pass_event.h"
#include "content/texts/bm_string.h"
#include "data/player/alarms.h"
#include "data/player/offers/hero_pass.h"
#include "data/player/offers/shop.h"
#include "data/rules/events/hero_pass_events.h"
#include "data/rules/shops/hero_passes.h"
#include "data/rules/shops/shops.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/graphics/image.h"
#include "framework/actions/day_refresh.h"
#include "framework/popups/message_popups.h"
#include "framework/popups/popup_box_base.h"
#include "screens/hero_pass/hero_pass_tab.h"
#include "screens/hero_pass/pass_progress.h"
#include "screens/hero_pass/pass_track.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/shop/shop_form_scroll_view.h"

namespace {

constexpr std::int32_t PremiumBoughtText = 31705;

} // namespace

// A level of the first pass. Its highlight ends when its free reward is taken.
class HeroPassScrollViewItem : public PassLevel {
protected:
    void Draw() override
    {
        PassLevel::Draw();
        // Of several free rewards only the last is shown. The empty check must come first, as
        // back() on an empty vector is undefined.
        const auto& normal = missionInfo->clearRewardNormal;
        // With RecvNormalReward at 5, level 6 is still ahead and may be highlighted; once it is 6,
        // the highlight goes. SpecialDisplay must be above 0 as well.
        const bool isAhead = BMUserInfo::heroPassInfo()->RecvNormalReward < missionInfo->index;
        ShowRewards(normal.empty() ? nullptr : normal.back(), missionInfo->clearRewardSpecial,
                    missionInfo->SpecialDisplay > 0 && isAhead);
        // Odd levels light the free square and the second premium one, even levels the first
        // premium one.
        ShowCheckerboard(missionInfo->index % 2 != 0);
    }
};
COMPONENT(HeroPassScrollViewItem)

// The tab with the reward track.
class HeroPassRewardUI : public HeroPassTab {
public:
    Link<HeroPassScrollView> scrollView;
    Link<SceneObject> LockObj; // covers the premium line
    Link<Button> allGetBtn;
    FIELDS_OF(HeroPassTab, scrollView, LockObj, allGetBtn)

protected:
    void SetUp() override
    {
        LockObj->Show(!IsPremium());
        ClaimAllOnPress(allGetBtn, this, claim, FirstHeroPass);
        PassProgress::OnChange().Subscribe(this, [this] {
            // The cover itself remembers whether the ticket was missing until now. Changes come
            // for missions and claims too, so without this check the toast would appear again and
            // again, or greet a player who already had the ticket when the tab was set up.
            if (!LockObj->IsOn() || !IsPremium())
                return;
            LockObj->Show(false);
            BMPopupBox::ShowToast(BMString::GetString(PremiumBoughtText));
        });
        // The levels come first, because the scroll limit is computed from how many there are.
        scrollView->ShowLevels(FirstHeroPass);
        scrollView->ScrollBehind(BMUserInfo::GetHeroPass2NowReceivableMinRewardIndex(FirstHeroPass));
    }

private:
    static bool IsPremium() { return BMUserInfo::IsBoughtHeroPass2Ticket(FirstHeroPass); }

    RequestGuard claim;
};
COMPONENT(HeroPassRewardUI)

// The tab that sells the premium ticket and points.
class HeroPassShopUI : public HeroPassTab {
public:
    Link<ShopFormScrollView> formScrollView;
    Link<SceneObject> closedNotice;
    FIELDS_OF(HeroPassTab, formScrollView, closedNotice)

protected:
    void SetUp() override
    {
        const auto shops = BMResource::GetShopFormDefList(ShopFormDef::ShopLotation::HEROPASS_SHOP);
        // Only the first shop row in use is sold from; any later ones are ignored.
        const auto shop = std::ranges::find_if(shops, [](const auto& row) { return row->isUse != 0; });
        // With no shop in use, or after the season, the tab keeps the look it was laid out with,
        // and no goods are loaded. The test for end comes before the iterator is dereferenced
        // below.
        if (shop == shops.end() || PassProgress::IsOver(FirstHeroPass))
            return;
        closedNotice->Show(false);
        formScrollView->SetItemList(BMUserInfo::GetShopList((*shop)->shopUID));
        // Covers a season that ends while the window is open: the goods are hidden and the notice
        // comes back.
        PassProgress::OnceOver(FirstHeroPass).Subscribe(this, [this] {
            formScrollView->Object()->Show(false);
            closedNotice->Show(true);
        });
    }
};
COMPONENT(HeroPassShopUI)

// The window of the first pass, with its four tabs.
class PopupBoxHeroPass : public PopupBoxBase {
public:
    ENUM_IN_CLASS(ESTATE, NONE = -1, PASS = 0, DAYMISSION = 1, WEEKMISSION = 2, SHOP = 3)

    Link<Button> closeBtn, heroLockBuyPass;
    Link<Toggle> heroPassToggle, dayMissionToggle, weekMissionToggle, shopToggle;
    Link<SceneObject> heroPassRewardObj, dayMissionObj, weekMissionObj, heroPassShopObj;
    Link<SceneObject> heroPassRewardAlarm, dayMissionAlarm, weekMissionAlarm, shopAlarm;
    FIELDS_OF(PopupBoxBase, closeBtn, heroLockBuyPass, heroPassToggle, dayMissionToggle, weekMissionToggle, shopToggle,
              heroPassRewardObj, dayMissionObj, weekMissionObj, heroPassShopObj, heroPassRewardAlarm, dayMissionAlarm,
              weekMissionAlarm, shopAlarm)

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        // Goes through the state like a toggle does, so the shop's panel and toggle change
        // together.
        heroLockBuyPass->OnPress().Subscribe(this, [this] { state.Set(ESTATE::SHOP); });
        AddTab(ESTATE::PASS, heroPassToggle, heroPassRewardObj);
        AddTab(ESTATE::DAYMISSION, dayMissionToggle, dayMissionObj);
        AddTab(ESTATE::WEEKMISSION, weekMissionToggle, weekMissionObj);
        AddTab(ESTATE::SHOP, shopToggle, heroPassShopObj);
        PassProgress::OnChange().StartWith().Subscribe(this, [this] { AlramUI(); });
        FollowEvents(this, PopupBoxArg::empty,
                     [] { return BMEvent::CheckHeroPassEvent(BMUserInfo::heroPassInfo()->Season, FirstHeroPass); });
    }

private:
    // Ties one tab to the state in both directions. A switched-on toggle sets the state, and each
    // tab then compares the new value with its own, so one panel is shown and the other three are
    // hidden. The callbacks copy the links, as they outlive this call.
    void AddTab(ESTATE tab, Link<Toggle> toggle, Link<SceneObject> panel)
    {
        state.Subscribe(this, [=](ESTATE shown) {
            panel->Show(shown == tab);
            toggle->SetOn(shown == tab);
        });
        toggle->OnSwitchedOn().Subscribe(this, [this, tab] { state.Set(tab); });
    }

    void AlramUI()
    {
        heroPassRewardAlarm->Show(BMUserInfo::HasHeroPass2WillReceiveReward(FirstHeroPass));
        dayMissionAlarm->Show(BMUserInfo::IsAlarmHeroPassDayEvent());
        weekMissionAlarm->Show(BMUserInfo::IsAlarmHeroPassAllWeekEvent());
        shopAlarm->Show(BMUserInfo::CheckBuyHeroPassTicket());
    }

    // The one place that holds which tab is shown. Setting a panel or toggle directly would leave
    // it out of step with the others.
    Reactive<ESTATE> state{ESTATE::PASS};
};
COMPONENT(PopupBoxHeroPass)
