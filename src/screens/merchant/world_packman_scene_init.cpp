/*
 * Runs the travelling merchant's shop: his goods, his level, a paid reset and the automatic change
 * of goods when his time is up. Replies that bring a new merchant lead to Redraw, which takes the
 * player's record as the source for the whole screen. Requests go out through two guards, one for
 * what the player asks for and one for the renewal, and while either is busy no level up or reset
 * is offered. A goods cell redraws itself from the reply to its own purchase.
 */
#include "base/records/account/br_resource_info.h"
#include "base/records/shops/br_packman.h"
#include "base/records/shops/br_packman_goods.h"
#include "content/texts/bm_string.h"
#include "data/player/offers/merchants.h"
#include "data/player/user_rank.h"
#include "data/rules/shops/shops.h"
#include "engine/ui/controls/button.h"
#include "framework/lists/row_scroll_view.h"
#include "framework/popup_args/dialogs.h"
#include "framework/popup_args/shop.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/purchase_popups.h"
#include "framework/scenes/bm_scene.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/merchant.h"
#include "net/protocol/game/merchant.h"
#include "screens/merchant/exchange_goods_cell.h"
#include "screens/merchant/npc_shop_scene.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/resources/cost_row.h"
#include "widgets/timers/timer_ui.h"

namespace {

constexpr std::int32_t PurchaseTitleText = 79;
constexpr std::int32_t ResetQuestionText = 3205;
constexpr std::int32_t ResetButtonText = 5273;

} // namespace

// One of the merchant's offers. Goods whose ShopOpenEnable is 0 hide the cell.
class PackManGoodsScrollViewItem : public ExchangeGoodsCell {
public:
    FIELDS_OF(ExchangeGoodsCell)

    void Init(const Ref<BRPackmanGoods>& goods)
    {
        Object()->Show(goods->ShopOpenEnable != 0);
        // For closed goods nothing below is needed, and info isn't set from them.
        if (!Object()->IsOn())
            return;
        info = goods;
        Show(BMResource::GetPackmanGoodsInfo(goods->GoodsUID), goods->BuyCount);
    }

protected:
    void Start() override
    {
        ExchangeGoodsCell::Start();
        // Each cell hears every purchase reply, so the UID picks out its own. info is null in a
        // cell that has shown no open goods, and the test comes first so that it isn't read then.
        const auto isThis = [this](const Ref<BRPackmanGoods>& bought) { return info && bought->GoodsUID == info->GoodsUID; };
        // The reply carries the new BuyCount, so this one cell is brought up to date without
        // refilling the list or moving it.
        GameServer::OnBuyPackmanGoodsAck().Where(isThis).Subscribe(this, [this](const auto& bought) { Init(bought); });
    }

    RequestGuard::Action Purchase() const override
    {
        // The UID is copied out, so the action doesn't depend on the cell or on info changing
        // later.
        return [uid = info->GoodsUID] { GameServer::BuyPackmanGoodsReq(uid); };
    }

private:
    Ref<BRPackmanGoods> info;
};
COMPONENT(PackManGoodsScrollViewItem)

class PackManGoodsScrollView : public RowScrollView<PackManGoodsScrollViewItem, Ref<BRPackmanGoods>> {};
COMPONENT(PackManGoodsScrollView)

// The travelling merchant. He stays for some hours, and the higher his level the better his goods.
class WorldPackmanSceneInit : public NPCShopScene {
public:
    Link<Button> levelUpBtn;
    Link<SceneObject> levelUpEffect; // optional
    Link<ResourceReward> resetCost;
    Link<Button> resetBtn;
    Link<BCTMPro> userRankText, levelText;
    Link<CostRow> levelUpCost;
    Link<TimerUI> refreshTiemr;
    Link<PackManGoodsScrollView> scrollView;
    FIELDS_OF(NPCShopScene, levelUpBtn, levelUpEffect, resetCost, resetBtn, userRankText, levelText, levelUpCost, refreshTiemr,
              scrollView)

    WorldPackmanSceneInit() : NPCShopScene(RequestSimpleUI::ESceneType::PACKMAN_SHOP) {}

protected:
    void Start() override
    {
        NPCShopScene::Start();
        // Comes after the base's Start, which wires the buttons and draws the first face.
        SetBackPressKey();
        levelUpBtn->OnPress().Subscribe(this, [this] { OfferLevelUp(); });
        resetBtn->OnPress().Subscribe(this, [this] { AskToReset(); });
        GameServer::OnResetPackmanAck()
            .Merge(GameServer::OnLevelUpPackmanAck())
            .Merge(GameServer::OnGetPackmanInfoAck())
            .Subscribe(this, [this] { Redraw(); });
        // A lost reply may have changed him, and a login doesn't tell of him.
        OnNewRecords().Subscribe(this, [this] { Renew(); });
        // The subscriptions above bring later replies only, so the first draw is made here. It
        // also sets packman, which ResetPrice reads unchecked.
        Redraw();
        // The next goods come by themselves, but not while the player considers one of the last. Who is refused them isn't
        // asked about again, or each message that he closes would bring the next.
        const auto isDue = [this] {
            return !isRefused && refreshTiemr->IsTimeOver() && BMPopupBox::GetCountActivePopupbox() == 0 &&
                   !BMScene::isMoveScene();
        };
        // The identity filter lets only true through, so a change back to not due asks for
        // nothing.
        Watch(isDue).Where(std::identity()).Subscribe(this, [this] { Renew(); });
    }

private:
    void Renew()
    {
        // The last callback sets isRefused, which keeps isDue false until a redraw. The middle one
        // is null because the reply itself leads to Redraw.
        renewal.Send(this, [] { GameServer::GetPackmanInfoReq(); }, nullptr, [this] { isRefused = true; });
    }

    void Redraw()
    {
        // New records end the refusal, so the next run of the timer may ask for goods again.
        isRefused = false;
        // Taken anew each time, as a reply may have replaced the record. The timer, level and
        // prices below all go by this one.
        packman = BMUserInfo::GetPackman();
        refreshTiemr->SetTime(packman->tmReset);
        scrollView->SetItemList(BMUserInfo::GetPackmanGoodList());
        levelText->SetText(packman->Level);

        const auto next = BMResource::GetPackmanNextLevelInfo(*packman);
        const std::int32_t rank = BMUserInfo::GetUserRank();
        // At the top level next is null. The button and the rank are hidden, and levelUpCost keeps
        // its former content.
        levelUpBtn->Object()->Show(bool(next));
        userRankText->Object()->Show(bool(next));
        if (next) {
            userRankText->SetText(rank, next->needRank);
            levelUpCost->Show(next->GetCost());
        }
        // The effect marks a level up that the rank allows. With needRank 20, rank 19 hides it and
        // rank 20 shows it. next is tested first, so needRank isn't read at the top level.
        ShowPart(levelUpEffect, next && rank >= next->needRank);
        // Without a row for his level there is no price, and the cell keeps what it showed.
        if (const auto price = ResetPrice())
            resetCost->Init(price);
    }

    // Until the answer, the screen shows his former level, price and goods.
    bool IsChanging() const { return change.IsBusy() || renewal.IsBusy(); }

    void OfferLevelUp()
    {
        if (IsChanging())
            return;
        const auto offer = Ref<PBPackmanLevelUp>::Make();
        // Subscribed with the scene as owner and sent through its guard, because the popup closes
        // right after publishing.
        offer->subjectLevelUp.Subscribe(this, [this] { change.Send([] { GameServer::LevelUpPackmanReq(); }); });
        BMPopupBox::ShowPopupBox(offer);
    }

    Ref<BRResourceInfo> ResetPrice() const
    {
        const auto level = BMResource::GetPackmanLevelInfo(*packman);
        // Makes a new record at each call from the present level's resetDiamond, or gives null
        // when the level has no row.
        return level ? Ref<BRResourceInfo>::Make(ResourceType::TotalCash, -1, -1, level->resetDiamond) : nullptr;
    }

    void AskToReset()
    {
        if (IsChanging())
            return;
        const auto price = ResetPrice();
        // Affordability is settled before the question is asked. A missing price or a lacking sum
        // ends here, and HasOrOffer is told which error applies.
        if (!price || !BMPopupBox::HasOrOffer(*price, BMError::PackmanResetNotEnoughCost))
            return;
        const auto question = Ref<PBCostYesNo>::Make();
        question->strTitle = BMString::GetString(PurchaseTitleText);
        question->strDesc = BMString::GetString(ResetQuestionText);
        question->strYesBtn = ResetButtonText;
        question->cost = price;
        // The request leaves only on a yes, and from then until the guard is free IsChanging
        // blocks further offers.
        question->subjectYes.Subscribe(this, [this] { change.Send([] { GameServer::ResetPackmanReq(); }); });
        BMPopupBox::ShowPopupBox(question);
    }

    // Null until the first Redraw. It is the record last drawn, so a price asked for at a press
    // matches the level on the screen.
    Ref<BRPackman> packman;
    // change covers level up and reset, renewal covers the request for new goods. They are kept
    // apart because only a refused renewal must set isRefused.
    RequestGuard change, renewal;
    bool isRefused = false; // the next goods
};
COMPONENT(WorldPackmanSceneInit)
