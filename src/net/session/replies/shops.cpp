/*
 * Completes purchases, both those made with resources in the game and those confirmed by the
 * store, and keeps the tables of the merchant, the limited shop and the ordeal tower. Purchases
 * apply their changes first, then show the gains and tell the streams. Store purchases are first
 * matched with their saved record, and may have to wait for the main menu before they are shown.
 * Replies that carry a new merchant or shop store it before publishing.
 */
#include "net/game_server/shops.h"
#include "base/enums/scene_type.h"
#include "data/player/br_local_data.h"
#include "data/player/change_set.h"
#include "data/player/offers/merchants.h"
#include "data/player/offers/shop.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "engine/core/log.h"
#include "framework/actions/purchasing.h"
#include "framework/extensions/reward_lists.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/merchant.h"
#include "net/game_server/purchases.h"
#include "net/protocol/game/merchant.h"
#include "net/protocol/game/merchant_replies.h"
#include "net/protocol/game/purchases.h"
#include "net/protocol/game/purchases_replies.h"
#include "net/protocol/game/shops.h"
#include "net/protocol/game/shops_replies.h"
#include "net/session/replies/handler.h"

using namespace GameReplies;

namespace {

constexpr std::int32_t MerchantResetText = 5394;
constexpr std::int32_t MerchantLevelUpText = 5395;

// Lists of rewards leave the tickets of hard stages out. Who has just bought some is to see them.
Rewards WithHardTickets(Rewards rewards, const ChangeMap& gains)
{
    const auto tickets = gains.Get(Type3Key::GetKey(ResourceType::HardDungeonTicket, -1));
    // Puts the tickets in front, so a list of two rewards becomes one of three. Without tickets,
    // or with a Value1 of 0 or less, the list stays as it was.
    if (tickets && tickets->Value1 > 0)
        rewards.insert(rewards.begin(), tickets);
    return rewards;
}

// What is confirmed during the sign-in waits for the main menu to show it. If an earlier reply was lost, a login has brought the
// goods already, and the player is only shown them.
void GrantStorePurchase(const std::string& productID, const Changes& changes)
{
    ChangeMap gains;
    BMUserInfo::CheckServerInfo(*changes, gains);
    // An empty productID means that no product is known for the purchase, and then only the gains
    // of the changes can be shown.
    const auto goods = productID.empty() ? nullptr : BMUserInfo::GetPerchasingInfo(productID);
    // All three conditions are needed: a known product, no new mail, and nothing to show among the
    // gains. If a product lists two display rewards and the changes bring nothing, those two are
    // shown. If the goods went to the mailbox, the list isn't filled in, because the mail accounts
    // for them.
    if (goods && changes->vecAddPost.empty() && BromExtentions::RewardDisplayList(gains).empty())
        for (const auto& reward : goods->GetDisplayReward())
            gains.Add(reward->GetType3Key(), reward.Clone());
    AnnounceGoods(changes);
    if (BMScene::CurrentScene() == SceneType::EAuth) {
        // The data is already up to date, so only the display is put off. Both the changes and the
        // gains are kept, since the gains may include the entries filled in above. The reward
        // stream isn't told on this path.
        BRLocalData::Instance().SaveBillingData.emplace_back(changes, gains);
        return;
    }
    const Rewards rewards = BromExtentions::RewardDisplayList(gains);
    ShowRewards(rewards, changes);
    Publish(OnOnBuyShopGoodsRewardCallback, rewards);
}

} // namespace

CODE_ON(BuyShopGoods, OnOnBuyShopGoodsErrorCallback)
REPLY(BuyShopGoods, Changes changes)
{
    ChangeMap gains;
    BMUserInfo::CheckServerInfo(*changes, gains);
    // Gain isn't used here because the map itself is needed to look for tickets of hard stages.
    const Rewards rewards = BromExtentions::RewardDisplayList(gains);
    AnnounceGoods(changes);
    // The tickets are added to a copy for the popup; the stream below gets the list without them.
    ShowPurchase(WithHardTickets(rewards, gains), changes);
    Publish(OnOnBuyShopGoodsRewardCallback, rewards);
}

// A refused purchase leaves the backup too: the server has answered, and a record that stayed would bar every new one.
MESSAGE(BuyBillingItemAck, std::int32_t error, std::string purchaseUID, Changes changes)
{
    // Looked up before the refusal is tested, because CheckPurchase has to run in both cases and
    // its productID is needed for the grant.
    const std::string productID = BMPurchasing::CheckPurchase(purchaseUID);
    if (Session().Refused(Requests::Rmi_BuyBillingItemReq, error)) {
        Log::Warning("the server refused the purchase {}: error {}", purchaseUID, error);
        ShowServerError(error);
    } else {
        GrantStorePurchase(productID, changes);
    }
    // Told on both paths and last, so subscribers hear the code after the error or the rewards
    // have been dealt with.
    Publish(OnOnBuyShopGoodsErrorCallback, error);
}

MESSAGE(GetLimitedShopInfoAck, List<BRScriptShopInfo> infos, List<BRScriptShopGoodsInfo> goods, List<BRLimitedGoods>)
{
    BMUserInfo::AddLimitShopInfo(BMUserInfo::MakeShopTable(infos, goods, "GetLimitedShopInfoAck"));
    // Asks for prices once the limited goods are in the table.
    BMPurchasing::GetLocalizedPrice();
    Publish(OnGetLimitedShopInfoAck, 0);
}

REPLY(OpenEventGoods, Changes changes)
{
    Apply(changes);
    Publish(OnOpenEventGoodsAck, 0);
}

// The travelling merchant

REPLY(GetPackmanInfo, Ref<BRPackman> merchant)
{
    BMUserInfo::AddPackMan(merchant);
    Publish(OnGetPackmanInfoAck, 0);
}

REPLY(GetPackmanNowInfo, Ref<BRPackman> merchant)
{
    BMUserInfo::AddPackMan(merchant);
    Publish(OnGetPackmanNowInfoAck, 0);
}

REPLY(ResetPackman, Ref<BRPackman> merchant, Changes changes)
{
    BMUserInfo::AddPackMan(merchant);
    Apply(changes);
    Publish(OnResetPackmanAck, 0);
    // The toast comes last, when the new stock is stored and the screen has been told.
    Toast(MerchantResetText);
}

REPLY(LevelUpPackman, Ref<BRPackman> merchant, Changes changes)
{
    BMUserInfo::AddPackMan(merchant);
    Apply(changes);
    Publish(OnLevelUpPackmanAck, 0);
    Toast(MerchantLevelUpText);
}

REPLY(BuyPackmanGoods, Ref<BRPackmanGoods> goods, Changes changes)
{
    BMUserInfo::SetPackmanGoodsInfo(goods);
    const Rewards rewards = Gain(changes);
    // Carries the goods instead of a code, and comes before the popup.
    Publish(OnBuyPackmanGoodsAck, goods);
    ShowRewards(rewards, changes);
}

// The shop of the ordeal tower

REPLY(GetOrdealTowerShopInfo, Ref<BROrdealTowerShop> shop)
{
    // Stores the shop without publishing on a stream from here.
    BMUserInfo::AddOrdealTowerShop(shop);
}

REPLY(BuyOrdealTowerShopGoods, Ref<BROrdealTowerShop> shop, Changes changes)
{
    BMUserInfo::AddOrdealTowerShop(shop);
    // Uses the purchase variant, so goods sent to the mailbox are reported with the toast of the
    // shops.
    ShowPurchase(Gain(changes), changes);
    Publish(OnBuyOrdealTowerShopGoodsAck, 0);
}
