/*
 * Takes a purchase from the store to the game server by way of a backup. BuyProductID starts it,
 * the store's delivery reaches ProcessPurchase, which records, confirms and sends it, and
 * CheckPurchase removes the record once the server has answered. The shared state tracks the wait
 * popup, the requests still unanswered and whether a purchase was cut off, in which case OnLogin
 * sends the backup again. InitObject has to run before deliveries, failed requests and logins are
 * noticed.
 */
#include "framework/actions/purchasing.h"

#include "account/adjust.h"
#include "account/purchase_backup.h"
#include "base/records/shops/br_script_shop_info.h"
#include "base/settings.h"
#include "content/texts/bm_string.h"
#include "data/player/offers/shop.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "engine/core/coding/cipher.h"
#include "engine/platform/services/store.h"
#include "framework/popup_args/notices.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/message_popups.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/login.h"
#include "net/protocol/game/purchases.h"
#include "net/protocol/game/session.h"
#include "net/session/br_net_game_server.h"

#include <set>

namespace BMPurchasing {

namespace {

constexpr std::int32_t CancelledText = 8648;
constexpr std::int32_t FailedText = 8649;
constexpr std::int32_t UnderWayText = 9999;
constexpr std::int32_t NotSavedText = "purchase.notSaved"_text;
constexpr std::int32_t DamagedBackupText = "purchase.damagedBackup"_text;

// The goods whose purchase is a milestone.
constexpr std::int32_t MilestoneGoods = 10003;

// Goes along with the purchase request, so the server can tell a first sending from a repeated
// one.
enum class Sending { Fresh = 0, FromBackup = 1 };
enum class StartFailure { Thrown = 1, Refused = 2 };

struct State {
    PurchaseBackup backupPurchaseData;
    std::set<std::string> awaitingReply; // by uid
    // True from the start of a purchase until the store delivers it or reports its failure. The
    // game server's answer doesn't change it.
    bool buyProgress = false;
    // The open wait popup, or -1 if there is none.
    std::int32_t uidWaitBox = -1;
    // Kept from LoadPurchase until ReportDamagedBackup tells of it.
    bool isBackupDamaged = false;
    bool wasCutOff = false;        // a purchase waits for the next login, which sends it
    std::set<std::string> catalog; // what the store was last asked for
};

Managed<State> state;

// Gives -1 for a product that the shop doesn't list, and that value then goes into logs and
// purchase records.
std::int32_t GoodsOf(const std::string& productID)
{
    const auto goods = BMUserInfo::GetPerchasingInfo(productID);
    return goods ? goods->info->GoodsUID : -1;
}

void SendBillingLog(BillingStateLogType step, const std::string& productID)
{
    GameServer::BillingLogPacketReq(ToInt(step), productID, GoodsOf(productID));
}

void CloseWaitBox()
{
    // The stored uid goes back to -1 in the same step, which OnRequestFailed reads as no popup
    // being open.
    BMPopupBox::ClosePopupBox(std::exchange(state->uidWaitBox, -1));
}

void Send(const PurchaseBackupInfo& purchase, Sending sending)
{
    // Before the login the server refuses everything, and a refused purchase leaves the backup. The login sends it.
    if (BRNetGameServer::Instance().reconnectServer) {
        CloseWaitBox();
        state->wasCutOff = true;
        return;
    }
    // While the uid is in this set, BackupProgressPromotionPurchase leaves the purchase alone.
    // CheckPurchase takes it out again, and a failed request or a login empties the whole set.
    state->awaitingReply.insert(purchase.uid);
    GameServer::BuyBillingItemReq(purchase.productID, purchase.goodsUID, purchase.receipt1, purchase.receipt2, purchase.receipt3,
                                  purchase.marketType, purchase.localizedPrice, purchase.isoCurrencyCode, purchase.uid,
                                  ToInt(sending));
}

void ReportStartFailure(StartFailure failure, const std::string& reason)
{
    Log::Info("OnInitializeFailed InitializationFailureReason:{}", reason);
    GameServer::ClientPlayCheckLogReq(-1, 0, 1, 5, ToInt(failure), 0, 0, 0, 0, 0, reason);
}

void OnInitialized(const ServiceAnswer& answer)
{
    if (!answer.Succeeded())
        return ReportStartFailure(StartFailure::Refused, answer.reason);
    Log::Info("OnInitialized: PASS");
    for (const Store::Product& product : Store::Products())
        Log::Info("item.definition.id : {}currencyCode{}", product.id, product.currencyCode);
    // The prices are known only now that the store has answered, so the shop's goods get them
    // here.
    GetLocalizedPrice();
}

void OpenWaitBox()
{
    const auto wait = Ref<PBNetWait>::Make();
    wait->desc = UnderWayText;
    state->uidWaitBox = BMPopupBox::ShowPopupBox(wait, {.order = PopupboxStackOrder::HIGH});
}

// Gives the purchase a uid of its own, by which CheckPurchase later finds it. Without an order id
// the first receipt is "PP." and a new guid, so it isn't left empty.
PurchaseBackupInfo RecordOf(const Store::Purchase& purchase)
{
    return {.uid = NewGuid(),
            .productID = purchase.product.id,
            .goodsUID = GoodsOf(purchase.product.id),
            .localizedPrice = purchase.product.price,
            .isoCurrencyCode = purchase.product.currencyCode,
            .receipt1 = purchase.orderId.empty() ? "PP." + NewGuid() : purchase.orderId,
            .receipt2 = purchase.packageName,
            .receipt3 = purchase.token};
}

// The store delivers a purchase at every start until it is confirmed, so it may be in the backup already.
void ProcessPurchase(const Store::Purchase& purchase)
{
    // The store has done its part. The wait popup stays open, as the game server still has to
    // answer.
    state->buyProgress = false;
    // An empty token isn't looked up, because two purchases without one would pass for the same.
    const auto known =
        purchase.token.empty() ? std::nullopt : state->backupPurchaseData.Find(&PurchaseBackupInfo::receipt3, purchase.token);
    // A known purchase keeps its recorded uid, so a second delivery adds no second entry and the
    // server's answer still removes the right one.
    const PurchaseBackupInfo record = known ? *known : RecordOf(purchase);
    // Returning before the confirmation leaves the purchase with the store, which delivers it
    // again at a later start. Nothing was sent, so no answer would close the wait popup.
    if (!known && !state->backupPurchaseData.Add(record)) {
        CloseWaitBox();
        BMPopupBox::ShowMessage(BMString::GetString(NotSavedText));
        return;
    }
    Store::Confirm(purchase);

    Send(record, Sending::Fresh);
    BMAdjust::FirstRevenue();
    BMAdjust::Revenue(record.isoCurrencyCode, record.localizedPrice, purchase.orderId);
    SendBillingLog(BillingStateLogType::Success, record.productID);
    Log::Info("ProcessPurchase: PASS. Product: '{}'", record.productID);
}

void OnPurchaseFailed(const std::string& productID, const ServiceAnswer& answer)
{
    // A player who closes the store's dialog is told of a cancellation, and other outcomes count
    // as failures.
    const bool isCancelled = answer.outcome == ServiceOutcome::Closed;
    state->buyProgress = false;
    CloseWaitBox();
    SendBillingLog(isCancelled ? BillingStateLogType::Cancle : BillingStateLogType::Fail, productID);
    BMPopupBox::ShowMessage(BMString::GetString(isCancelled ? CancelledText : FailedText));
    Log::Info("OnPurchaseFailed: FAIL. Product: '{}', PurchaseFailureReason: {}", productID, answer.reason);
}

// No answer will come that closes the wait popup.
void OnRequestFailed(const FailedRequest& request)
{
    // A failure can concern all requests at once, and then the purchase is among them.
    const bool concernsPurchase =
        request.requestID == RmiChannel::AnyRequest || request.requestID == GameServerC2S::Common::Rmi_BuyBillingItemReq;
    if (!concernsPurchase || request.error)
        return;
    // These answers are lost, so the promotions among them may be sent again.
    state->awaitingReply.clear();
    // While the store is still busy, its own answer goes on with the popup. Without a popup nobody
    // is waiting, and there is nothing to close.
    if (state->buyProgress || state->uidWaitBox == -1)
        return;
    CloseWaitBox();
    state->wasCutOff = true;
}

// After a sign-in it is the hub that sends the backup.
void OnLogin(std::int32_t error)
{
    // Answers to requests from before this login are no longer waited for, so none of them may
    // hold back a new sending.
    state->awaitingReply.clear();
    // The error is tested first, so a failed login leaves the mark for the next one. At the
    // sign-in scene the mark is used up without a sending.
    if (error == 0 && std::exchange(state->wasCutOff, false) && BMScene::CurrentScene() != SceneType::EAuth)
        BackupProcessPurchase();
}

// Logs and reports a purchase that ends before the store is asked. It touches neither buyProgress
// nor the wait popup, since neither is set by then.
BMError Refuse(const std::string& productID, BMError error, std::string_view reason)
{
    Log::Info("{}", reason);
    SendBillingLog(BillingStateLogType::Fail, productID);
    return error;
}

} // namespace

void InitObject()
{
    Store::OnDelivery().Subscribe(&Owner::Program(), ProcessPurchase);
    BRNetGameServer::Instance().OnRequestFailed().Subscribe(&Owner::Program(), OnRequestFailed);
    GameServer::OnLogin().Subscribe(&Owner::Program(), OnLogin);
}

void LoadPurchase()
{
    state->isBackupDamaged = !state->backupPurchaseData.Load();
}

void ReportDamagedBackup()
{
    if (std::exchange(state->isBackupDamaged, false))
        BMPopupBox::ShowMessage(BMString::GetString(DamagedBackupText));
}

void InitIAP()
{
    try {
        std::set<std::string> catalog;
        for (const auto& goods : BMUserInfo::GetPerchasing())
            catalog.insert(goods->productID);
        // With a and b in the stored catalog, a shop with only a just renews the prices, while one
        // with a and c starts the store anew. std::ranges::includes needs sorted ranges, which
        // std::set provides. Readiness is tested as well, because the catalog is stored before the
        // store has answered.
        if (IsInitialized() && std::ranges::includes(state->catalog, catalog))
            return GetLocalizedPrice();
        state->catalog = catalog;
        Store::Start({catalog.begin(), catalog.end()}).Subscribe(&Owner::Program(), OnInitialized);
    } catch (const std::exception& error) {
        ReportStartFailure(StartFailure::Thrown, error.what());
    }
}

bool IsInitialized()
{
    return Store::IsReady();
}

void GetLocalizedPrice()
{
    for (const Store::Product& product : Store::Products())
        if (const auto goods = BMUserInfo::GetPerchasingInfo(product.id))
            goods->costValue = product.priceText;
}

// Checks from the cheapest obstacle to the last: a running purchase, unanswered ones, the shop's
// list, the store's readiness and the store's own products. Only after these does it open the
// store's dialog and the wait popup.
BMError BuyProductID(const std::string& productId)
{
    if (state->buyProgress)
        return BMError::Error_PerchasingProgress;
    // Old purchases go first. They are sent again, and the caller gets the same error as for a
    // running purchase, so the player has to try anew afterwards.
    if (CheckBackupProcessPurchase()) {
        BackupProcessPurchase();
        return BMError::Error_PerchasingProgress;
    }
    if (!BMUserInfo::GetPerchasingInfo(productId))
        return Refuse(productId, BMError::Error_PerchasingGetPerchasingInfo, "BuyProductID FAIL. Not in the shop.");
    if (!IsInitialized())
        return Refuse(productId, BMError::Error_PerchasingInitialized, "BuyProductID FAIL. Not initialized.");
    if (std::ranges::count(Store::Products(), productId, &Store::Product::id) == 0)
        return Refuse(productId, BMError::Error_PerchasingnotAvailableForpurChase,
                      "BuyProductID: FAIL. Not purchasing product, either is not found or is not available for purchase");

    Log::Info("Purchasing product asychronously: '{}'", productId);
    // Only failure is handled here. A success arrives through Store::OnDelivery, which leads to
    // ProcessPurchase.
    Store::Buy(productId).Subscribe(&Owner::Program(), [productId](const ServiceAnswer& answer) {
        if (!answer.Succeeded())
            OnPurchaseFailed(productId, answer);
    });
    state->buyProgress = true;
    OpenWaitBox();
    SendBillingLog(BillingStateLogType::Start, productId);
    return BMError::None;
}

bool IsPurchasing()
{
    return state->buyProgress;
}

std::string CheckPurchase(const std::string& uid)
{
    CloseWaitBox();
    // Looked up before the removal, because the product and its goods are still needed. If the uid
    // is gone already, the milestone isn't counted again and the result is empty.
    const auto purchase = state->backupPurchaseData.Find(&PurchaseBackupInfo::uid, uid);
    if (purchase)
        Log::Info("purchase {} of '{}' is answered, and leaves the backup", uid, purchase->productID);
    if (purchase && purchase->goodsUID == MilestoneGoods)
        BMAdjust::TrackEvent(AdjustEventType::AdjustEvent22);
    state->backupPurchaseData.Remove(uid);
    state->awaitingReply.erase(uid);
    return purchase ? purchase->productID : "";
}

bool CheckBackupProcessPurchase()
{
    return !state->backupPurchaseData.Purchases().empty();
}

void BackupProcessPurchase()
{
    // During a reconnect Send puts nothing out and only marks the cut-off, so the next login comes
    // back here.
    for (const auto& purchase : state->backupPurchaseData.Purchases())
        Send(purchase, Sending::FromBackup);
}

void BackupProgressPromotionPurchase()
{
    // A promotion is known by ".rew" anywhere in its product id. Those that still await a reply
    // are skipped, so repeated calls don't send them twice.
    for (const auto& purchase : state->backupPurchaseData.Purchases())
        if (purchase.productID.find(".rew") != std::string::npos && !state->awaitingReply.contains(purchase.uid))
            Send(purchase, Sending::FromBackup);
}

void RestorePurchases()
{
    const std::string& platform = Settings::Current().platform;
    if (!IsInitialized())
        return Log::Info("RestorePurchases FAIL. Not initialized.");
    if (platform != "iOS")
        return Log::Info("RestorePurchases FAIL. Not supported on this platform. Current = {}", platform);

    Log::Info("RestorePurchases started ...");
    Store::Restore().Subscribe(&Owner::Program(), [](const ServiceAnswer& answer) {
        Log::Info("RestorePurchases continuing: {}. If no further messages, no purchases available to restore.",
                  answer.Succeeded());
    });
}

} // namespace BMPurchasing
