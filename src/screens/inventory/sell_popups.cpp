/*
 * Two popups that confirm a sale from the inventory share one base, which shows the offered goods
 * with their total price and turns a confirmed press into a request. The derived InitPopupbox
 * fills items from its own argument type, and Start then draws from items, so the argument has to
 * be read first. A press on OK passes through PaymentOf to the derived Send, which picks the
 * request that fits the goods.
 */
#include "engine/ui/graphics/label.h"
#include "framework/extensions/numbers.h"
#include "framework/popup_args/inventory.h"
#include "framework/popups/popup_box_base.h"
#include "framework/popups/popup_payment.h"
#include "framework/text/bctm_pro.h"
#include "net/protocol/game/accessories.h"
#include "net/protocol/game/blacksmith.h"
#include "net/protocol/game/items.h"
#include "net/protocol/game/scene_cards.h"
#include "screens/inventory/inventory_list.h"
#include "screens/inventory/sale.h"

namespace {

constexpr std::int32_t ArtifactsText = 24401;
constexpr std::int32_t SceneCardsText = 11939;
constexpr std::int32_t AccessoriesText = 24402;

} // namespace

// Shows what is to be sold and its price. The inventory hears the reply.
class SellPopup : public PopupBoxBase {
public:
    Link<InventoryList> goods;
    Link<Label> rewardGoldText;
    Link<Button> OkBtn, CancelBtn;
    FIELDS_OF(PopupBoxBase, goods, rewardGoldText, OkBtn, CancelBtn)

protected:
    void Start() override
    {
        CloseOnPress(CancelBtn);
        // With nothing to sell the button stays unusable. PopupboxSceneCardSell::Send relies on
        // this, as it reads items.front(), which needs at least one item.
        OkBtn->SetUsable(!items.empty());
        OkBtn->OnPress().Subscribe(this, [this] {
            // Passed as both of the last callbacks, so the popup closes whichever of them runs.
            const auto close = [this] { CloseSelf(); };
            PaymentOf(*this).Send(this, [this] { Send(); }, close, close);
        });
        goods->SetItemList(items);
        rewardGoldText->SetText(Digits(Sale::Price(items)));
    }

    virtual std::string Digits(std::int64_t gold) const { return BromExtentions::ValueToString(gold); }
    virtual void Send() = 0;

    // Filled by the derived InitPopupbox before Start. The list, the price and the request are all
    // taken from it, so what is shown is what is sent.
    InventoryItems items;
};

class PopupboxWeaponSell : public SellPopup {
public:
    FIELDS_OF(SellPopup)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { items = ItemsOf(Expect<PBWeaponSell>(boxArg)->weapons); }

protected:
    // Bare digits without the base's formatting: 1234567 gold reads 1234567.
    std::string Digits(std::int64_t gold) const override { return std::to_string(gold); }

    void Send() override { GameServer::ItemSellReq(RecordsOf<BRResourceInfo>(items)); }
};
COMPONENT(PopupboxWeaponSell)

class PopupboxSceneCardSell : public SellPopup {
public:
    Link<BCTMPro> goodsText;
    FIELDS_OF(SellPopup, goodsText)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override
    {
        const auto arg = Expect<PBSceneCardSell>(boxArg);
        Offer(ItemsOf(arg->artifact), ArtifactsText);
        Offer(ItemsOf(arg->sceneCard), SceneCardsText);
        Offer(ItemsOf(arg->accessory), AccessoriesText);
    }

protected:
    void Send() override
    {
        std::vector<std::int64_t> uids;
        std::ranges::transform(items, std::back_inserter(uids), &InventoryItem::uid);
        // The first item decides the request for all the uids. That holds because Offer takes over
        // one whole list and never mixes two kinds.
        if (items.front().Is<BRArtifactInfo>())
            GameServer::ArtifactSellReq(uids);
        else if (items.front().Is<BRSceneCard>())
            GameServer::SceneCardSellReq(uids);
        else
            GameServer::AccessorySellReq(uids);
    }

private:
    // The first list that holds anything counts.
    void Offer(InventoryItems cards, std::int32_t question)
    {
        // With no artifacts, three scene cards and two accessories, the first call finds cards
        // empty, the second takes the three cards, and the third stops because items is no longer
        // empty. If all three lists are empty, the question's text isn't set and OK stays
        // unusable.
        if (!items.empty() || cards.empty())
            return;
        items = std::move(cards);
        goodsText->SetStringID(question);
    }
};
COMPONENT(PopupboxSceneCardSell)
