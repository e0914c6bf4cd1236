/*
 * Builds the window of the second passes, with a tab for each pass type and one set of contents at
 * a time. Tabs and contents are copies of hidden templates. Choosing a tab sets currentTab, which
 * throws the old contents away and fills a new copy for that pass. The contents fill themselves
 * again in full after a purchase, a login or the end of the season, but renew only the progress
 * after a mission. Init comes first for both tabs and contents, since their streams take the pass
 * type from it.
 */
#include "content/assets/asset.h"
#include "data/player/offers/hero_pass.h"
#include "data/player/offers/shop.h"
#include "data/rules/events/hero_pass_events.h"
#include "data/rules/shops/hero_passes.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/graphics/image.h"
#include "framework/actions/day_refresh.h"
#include "framework/element_holders.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/login.h"
#include "net/game_server/purchases.h"
#include "screens/hero_pass/hero_pass2_help.h"
#include "screens/hero_pass/hero_pass2_mission_ui.h"
#include "screens/hero_pass/pass_progress.h"
#include "screens/hero_pass/pass_track.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/shop/goods_labels.h"
#include "widgets/shop/shop_form_scroll_view_item.h"
#include "widgets/timers/timer_ui.h"

class HeroPass2TabButton : public Component {
public:
    Link<Toggle> btn;
    Link<SceneObject> alarm;
    Link<BCTMPro> nameText;
    Link<Image> shopIcon, tabBack;
    FIELDS_OF(Component, btn, alarm, nameText, shopIcon, tabBack)

    void Init(std::int32_t type)
    {
        // Stored before the subscription below, whose callback reads it.
        passType = type;
        nameText->SetText(BMResource::GetHeroPass2Name(passType));
        nameText->SetColor(BMResource::GetHeroPass2MainColor(passType));
        BMResource::SetHeroPass2ShopIcon(passType, shopIcon);
        BMResource::SetHeroPass2TabButtonBackgroundImage(passType, tabBack);
        PassProgress::OnChange().StartWith().Subscribe(
            this, [this] { alarm->Show(BMUserInfo::HasHeroPass2WillReceiveReward(passType)); });
    }

    void Click() { btn->SetOn(true); }
    // Its pass type, each time it goes on.
    Stream<std::int32_t> OnTab() const
    {
        // The type is copied when OnTab is called, so Init must have run by then; otherwise the
        // stream would report -1.
        return btn->OnSwitchedOn().Select([type = passType](const auto&) { return type; });
    }

private:
    std::int32_t passType = -1;
};
COMPONENT(HeroPass2TabButton)

// Sells the premium ticket of a pass.
class HeroPass2PremiumBuyButton : public ShopFormScrollViewItem {
public:
    Link<BCTMPro> goodsName;
    FIELDS_OF(ShopFormScrollViewItem, goodsName)

    using ShopFormScrollViewItem::Init;
    void Init(std::int32_t passType)
    {
        const auto ticket = BMUserInfo::GetShopInfo(BMEvent::GetHeroPass2PremiumTicketGoodsUID(passType));
        // Show gets both outcomes, so a later Init can hide the button when the season ends.
        // Having the ticket's goods is not enough: the pass must still be running.
        Object()->Show(ticket && !PassProgress::IsOver(passType));
        if (!ticket)
            return;
        // Picks the base class's Init by argument type. The using declaration above keeps that one
        // visible beside the overload for a pass type.
        Init(ticket);
        goodsName->SetText(BMUserInfo::GetGoodsTitle(*ticket));
    }
};
COMPONENT(HeroPass2PremiumBuyButton)

// One second pass, in its own colour. Each pass gets a new copy.
class HeroPass2ContentsUI : public Component {
public:
    Link<BCTMPro> titleText;
    Link<DayTimerUI> textTimer;
    Link<Image> timerUIBackground, scrollViewBack, painting;
    Link<Pair2BCTMUI> currentPointText; // caption and value
    std::vector<Link<HeroPass2MissionUI>> missionUI;
    Link<SceneObject> missionAlarm; // on the tab behind which they stand
    Link<HeroPass2ScrollView> scrollView;
    std::vector<Link<SceneObject>> ticketNotYetBuyUI, ticketBoughtUI;
    Link<Pair3SceneObjectUI> speicialRewardCover; // two images and the label over the locked premium line
    Link<Pair2SceneObjectUI> speicialBalloon;     // an image and a label
    Link<HeroPass2PremiumBuyButton> premiumBtn;
    Link<HeroPass2HelpContentUI> helpUI;
    Link<Button> allReceiveBtn; // optional
    FIELDS_OF(Component, titleText, textTimer, timerUIBackground, scrollViewBack, painting, currentPointText, missionUI,
              missionAlarm, scrollView, ticketNotYetBuyUI, ticketBoughtUI, speicialRewardCover, speicialBalloon, premiumBtn,
              helpUI, allReceiveBtn)

    void Init(std::int32_t type)
    {
        // Stored first because ShowLooks and ShowProgress read it. Init runs many times on the
        // same contents, so each step below has to set its state anew and not add to it.
        passType = type;
        premiumBtn->Init(passType);
        helpUI->Init(passType);
        textTimer->SetTime(BMEvent::GetHeroPass2EndTime(passType));
        ShowLooks();
        ShowProgress();
        scrollView->ShowLevels(passType);
        // Needs the levels from the line above for its limit. A duration of 0 jumps there without
        // a glide, and a track that the player is dragging stays where it is.
        scrollView->Scrolling(passType, 0);
    }

protected:
    void Start() override
    {
        // The type is read when the reply arrives. A purchase can change the ticket, the goods and
        // the progress, so everything is filled again.
        GameServer::OnBuyShopGoodsAck().Merge(GameServer::OnLogin()).Subscribe(this, [this] { Init(passType); });
        // Here the type is copied at once, as it is for the claim button below, so Init has to
        // come before Start. When the season ends, Init hides the premium button.
        PassProgress::OnceOver(passType).Subscribe(this, [this] { Init(passType); });
        // The track is left alone, as its cells follow the changes by themselves and refilling it
        // would also move the scroll position.
        PassProgress::OnMission().Subscribe(this, [this] { ShowProgress(); });
        if (allReceiveBtn)
            ClaimAllOnPress(allReceiveBtn, this, claim, passType);
    }

private:
    void ShowLooks()
    {
        titleText->SetText(BMResource::GetHeroPass2Name(passType));
        // Without a row for this type the lock text and the painting stay as they are, but the
        // colour below is still applied.
        if (const auto pass = BMResource::GetHeroPass2PassTypeInfo(passType)) {
            speicialRewardCover->obj3->Get<BCTMPro>()->SetStringID(pass->specialLayoutLockString);
            // An imageType of 3 loads the sprite painting_3.
            BMAsset::LoadSprite("popupbox", "passes", fmt::format("painting_{}", pass->imageType), painting);
        }
        const Color color = BMResource::GetHeroPass2MainColor(passType);
        // Texts and images are coloured alike through their Graphic component, so a new part needs
        // only a place in this list.
        for (const auto& part :
             {titleText->Object(), currentPointText->text1->Object(), currentPointText->text2->Object(),
              timerUIBackground->Object(), scrollViewBack->Object(), speicialRewardCover->obj1, speicialRewardCover->obj2,
              speicialRewardCover->obj3, speicialBalloon->obj1, speicialBalloon->obj2})
            part->Get<Graphic>()->SetColor(color);
    }

    void ShowProgress()
    {
        currentPointText->text2->SetText(BMUserInfo::GetHeroPass2EventPoint(passType));
        for (const auto& line : missionUI)
            line->Init(passType);
        // Asked after the loop, so that each line answers for the progress it has just been given.
        // With no mission lines the alarm is off.
        missionAlarm->Show(std::ranges::any_of(missionUI, [](const auto& line) { return line->IsDue(); }));
        // The two groups are opposites: objects of one are shown exactly when those of the other
        // are hidden.
        const bool isBought = BMUserInfo::IsBoughtHeroPass2Ticket(passType);
        for (const auto& object : ticketNotYetBuyUI)
            object->Show(!isBought);
        for (const auto& object : ticketBoughtUI)
            object->Show(isBought);
    }

    std::int32_t passType = -1;
    RequestGuard claim;
};
COMPONENT(HeroPass2ContentsUI)

// The second passes that run for the player, a tab for each.
class PopupBoxHeroPass2 : public PopupBoxBase {
public:
    Link<Button> closeBtn;
    Link<SceneObject> tabButtonOrigin, tabLayout;
    Link<SceneObject> contentsUI, contentsUILayout;
    FIELDS_OF(PopupBoxBase, closeBtn, tabButtonOrigin, tabLayout, contentsUI, contentsUILayout)

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        // Both templates stay hidden and serve only as sources for copies, which is why each copy
        // is shown explicitly.
        tabButtonOrigin->Show(false);
        contentsUI->Show(false);
        // NoTab stands for no choice yet and builds no contents.
        currentTab.Subscribe(this, [this](std::int32_t passType) {
            if (passType != NoTab)
                ShowPass(passType);
        });
        FollowEvents(this, PopupBoxArg::empty, [] {
            // The end times are gathered afresh whenever this function is called, not kept from
            // the opening of the window.
            std::vector<DateTime> ends;
            std::ranges::transform(BMEvent::GetHeroPass2PassTypes(), std::back_inserter(ends), BMEvent::GetHeroPass2EndTime);
            return ends;
        });
        const auto passTypes = BMEvent::GetHeroPass2PassTypes();
        // A pass type that is listed twice still gets a single tab.
        for (const std::int32_t passType : passTypes)
            if (!tabs.Contains(passType))
                AddTab(passType);
        // Has to come before front(), which is undefined on an empty vector.
        if (passTypes.empty())
            return CloseSelf(); // they have ended while this was loaded
        // Sets the pass to show, and the click then puts its toggle on to match. The tab exists by
        // now, because the loop above has added one for each type.
        currentTab.Set(passTypes.front());
        tabs.Get(passTypes.front())->Click();
    }

private:
    static constexpr std::int32_t NoTab = -1;

    void AddTab(std::int32_t passType)
    {
        // The copy is initialised before OnTab is called on it, as that stream fixes the pass
        // type.
        const auto tab = tabButtonOrigin->Copy(tabLayout)->Get<HeroPass2TabButton>();
        tab->Object()->Show(true);
        tab->Init(passType);
        tab->OnTab().Subscribe(this, [this](std::int32_t chosen) { currentTab.Set(chosen); });
        tabs.Set(passType, tab);
    }

    void ShowPass(std::int32_t passType)
    {
        // The old contents go first, so that the layout does not hold two passes side by side.
        contentsUILayout->DestroyChildren();
        const auto contents = contentsUI->Copy(contentsUILayout);
        contents->Show(true);
        contents->Get<HeroPass2ContentsUI>()->Init(passType);
    }

    OrderedMap<std::int32_t, Link<HeroPass2TabButton>> tabs;
    Reactive<std::int32_t> currentTab{NoTab};
};
COMPONENT(PopupBoxHeroPass2)
