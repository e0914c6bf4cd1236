/*
 * Follows a purchase from the store through the backup file to the server's reply, and breaks the
 * chain at chosen places. The fixture plays the server: client calls are captured in sent, reach
 * the server stub only when a test delivers them, and are acknowledged by Answer. Between delivery
 * and answer a test can restart the client, drop messages or report a lost link. What the server
 * has granted outlives a restart, so a purchase that is lost or granted under a second identifier
 * shows in the size of that set.
 */
#include "framework/actions/purchasing.h"

#include "base/records/account/br_check_server_info.h"
#include "base/records/shops/br_script_shop_info.h"
#include "content/texts/bm_string.h"
#include "data/player/offers/shop.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "engine/core/files.h"
#include "engine/core/preferences.h"
#include "engine/platform/services/stand_in.h"
#include "engine/platform/services/store.h"
#include "framework/popups/popup_box_arg.h"
#include "net/game_server/login.h"
#include "net/protocol/game_server_c2s_stub.h"
#include "net/protocol/game_server_s2c_proxy.h"
#include "net/protocol/game_server_s2c_stub.h"
#include "net/session/br_net_game_server.h"
#include "net/session/reply_publisher.h"
#include "support/popup_test.h"
#include "support/sent_calls.h"

#include <set>

using testing::Contains, testing::HasSubstr, testing::IsEmpty, testing::Not;

namespace {

const std::string Product = "gems.small.rew";
// The desktop store keeps its orders in the preferences under this key, so writing back an older
// value makes it forget a confirmation.
constexpr std::string_view StoreOrders = "DESKTOP_STORE_ORDERS";

// The server grants each identifier once, as the real one does.
class Purchasing : public PopupTest {
protected:
    Purchasing()
    {
        // A repeated request leaves granted as it is but adds another entry to unanswered, so the
        // one tells what the player got and the other how often the client asked.
        server.BuyBillingItemReq = [this](auto, auto, auto, auto, std::string receipt, auto, auto, auto, std::string uid, auto) {
            token = std::move(receipt);
            granted.insert(uid);
            unanswered.push_back(std::move(uid));
            return true;
        };
        server.BillingLogPacketReq = [this](std::int32_t step, auto&&...) {
            trace(static_cast<BillingStateLogType>(step));
            return true;
        };
        Launch();
    }

    static std::string Path() { return Files::DataFolder() + "/bromworks/backup.json"; }
    static bool IsWaiting() { return BMPopupBox::CheckPopupBox("PopupboxNetWait"_popup); }

    // From the start-up to the hub, which sends the backup.
    void Launch()
    {
        // Subscribed before the purchasing code starts, so that the orders are copied while the
        // store still counts them as open.
        Store::OnDelivery().Subscribe(&Owner::Program(), [this] { ordersAtDelivery = Preferences::Get(StoreOrders); });
        StandIn::For(Service::Store).outcome = ServiceOutcome::Success;
        BMPurchasing::InitObject();
        BMPurchasing::LoadPurchase();
        // A new capture replaces the old one. Calls that were not delivered before a restart are
        // lost with it, as they would be with a killed client.
        sent = SentCalls::Of(BRNetGameServer::Instance());
        const auto goods = Ref<BRScriptShopInfo>::Of({.GoodsUID = 5, .productType = 0, .productID = Product});
        BMUserInfo::AddShopInfo(BMUserInfo::MakeShopTable({goods}, {}));
        BMPurchasing::InitIAP();
        Frames(2);
        BMPurchasing::BackupProcessPurchase();
    }

    void Restart()
    {
        // Replies owed to the killed client never come. The granted set stays, because the server
        // does not restart.
        unanswered.clear();
        Relaunch();
        Launch();
    }

    static void Buy()
    {
        EXPECT_EQ(BMPurchasing::BuyProductID(Product), BMError::None);
        EXPECT_TRUE(BMPurchasing::IsPurchasing());
        // The frames let the store deliver. Afterwards the request is captured in sent but has not
        // reached the server.
        Frames(5);
    }

    void Answer(std::int32_t error = 0)
    {
        // First the captured requests go to the server, which fills unanswered, and then each of
        // them gets one acknowledgement. The replies take the same way through a proxy and the
        // client's own stub. The list is emptied by the exchange, so a second Answer does not
        // repeat old replies.
        sent->DeliverTo(server);
        GameServerS2C::Proxy reply;
        const auto replies = SentCalls::Of(reply);
        for (const std::string& uid : std::exchange(unanswered, {}))
            reply.BuyBillingItemAck(error, uid, Ref<BRCheckServerInfo>::Make());
        replies->DeliverTo(*BRNetGameServer::Instance().stub);
        Frames(3);
    }

    GameServerC2S::Stub server;
    Ref<SentCalls> sent;
    std::set<std::string> granted;
    std::vector<std::string> unanswered;
    std::string token;
    std::string ordersAtDelivery; // what the store holds until it has heard the confirmation
};

} // namespace

TEST_F(Purchasing, APurchaseIsGrantedOnceWhereverTheClientIsKilled)
{
    const auto unconfirm = [&] { Preferences::Set(StoreOrders, ordersAtDelivery); };
    // Buy always runs through to the captured request, so the earlier moments are reached by
    // undoing: the store's orders are put back, and for the first one the backup is deleted too.
    // The later ones go on from there by delivering or answering.
    const std::pair<const char*, std::function<void()>> deaths[] = {
        {"before the backup is written", [&] { unconfirm(), Files::Delete(Path()); }},
        {"before the store is told", unconfirm},
        {"before the request is out", [] {}},
        {"before the reply", [&] { sent->DeliverTo(server); }},
        {"before the reply, with the store's word lost", [&] { unconfirm(), sent->DeliverTo(server); }},
        {"after the reply", [&] { Answer(); }},
    };
    for (const auto& [moment, reach] : deaths) {
        granted.clear();
        Buy();
        reach();
        // The second launch shows that the first one left nothing to send: another grant under a
        // new identifier would make the count 2.
        for (int launch = 0; launch < 2; ++launch) {
            Restart();
            Answer();
            EXPECT_EQ(granted.size(), 1u) << moment;
            EXPECT_FALSE(BMPurchasing::CheckBackupProcessPurchase()) << moment;
        }
    }
}

TEST_F(Purchasing, WhatIsSentWhileTheLinkComesBackWaitsForTheLogin)
{
    Buy();
    // The first request is lost on the way, so only the backup still knows of the purchase.
    sent->messages.clear();
    // While this flag is set the backup must not go out, which the empty list below confirms. The
    // published login is what sends it.
    BRNetGameServer::Instance().reconnectServer = true;
    BMPurchasing::BackupProcessPurchase();
    BRNetGameServer::Instance().reconnectServer = false;
    sent->DeliverTo(server);
    EXPECT_THAT(unanswered, IsEmpty());
    ReplyPublisher::Publish(GameServer::OnLogin, 0);
    Answer();
    EXPECT_EQ(granted.size(), 1u);
}

TEST_F(Purchasing, ThePlayerWaitsUntilTheServerAnswersOrTheLinkIsLost)
{
    std::string log;
    // The log must name the product but never the receipt, which the server stub has kept as
    // token.
    const auto errors = Log::SetSink([&](Log::Level, std::string_view line) { log += line; });
    EXPECT_EQ(BMUserInfo::GetPerchasingInfo(Product)->costValue, "$0.99");
    Buy();
    EXPECT_TRUE(IsWaiting());
    // A refusal by the server is an answer too: it ends the waiting and clears the backup. The
    // trace still says Success, since the store's part went well.
    Answer(/*error=*/-1);
    EXPECT_FALSE(IsWaiting() || BMPurchasing::CheckBackupProcessPurchase());
    EXPECT_EQ(trace.Take(), "Start Success");
    Log::SetSink(errors);
    EXPECT_THAT(log, testing::AllOf(HasSubstr(Product), Not(HasSubstr(token))));

    Buy();
    sent->messages.clear();
    ReplyPublisher::Publish(BRNetGameServer::Instance().OnRequestFailed, {});
    Frames(2);
    EXPECT_FALSE(IsWaiting());
    ReplyPublisher::Publish(GameServer::OnLogin, 0);
    EXPECT_EQ(BMPurchasing::BuyProductID(Product), BMError::Error_PerchasingProgress) << "while an older one waits";
    sent->DeliverTo(server);
    EXPECT_EQ(unanswered.size(), 2u) << "the new login and the refused purchase have each sent it";
    // One grant for the purchase refused above and one for this one. The two requests just counted
    // carry the same identifier.
    EXPECT_EQ(granted.size(), 2u);
}

TEST_F(Purchasing, APromotionIsSentAgainOnlyWhenNoReplyIsToCome)
{
    Buy();
    Restart();
    // Restart has already sent the backup and its reply is still due, so this call adds no
    // request. After the failure is published no reply can be expected, and the same call sends it
    // again.
    BMPurchasing::BackupProgressPromotionPurchase();
    sent->DeliverTo(server);
    EXPECT_EQ(unanswered.size(), 1u);

    ReplyPublisher::Publish(BRNetGameServer::Instance().OnRequestFailed, {});
    BMPurchasing::BackupProgressPromotionPurchase();
    sent->DeliverTo(server);
    EXPECT_EQ(unanswered.size(), 2u);
}

TEST_F(Purchasing, WhatTheStoreDoesNotSellIsToldAndLeavesNothingBehind)
{
    EXPECT_EQ(BMPurchasing::BuyProductID("unknown"), BMError::Error_PerchasingGetPerchasingInfo);
    for (const auto& [outcome, text] : {std::pair(ServiceOutcome::Closed, 8648), std::pair(ServiceOutcome::Refusal, 8649)}) {
        StandIn::For(Service::Store).outcome = outcome;
        Buy();
        EXPECT_THAT(ShownTexts(), Contains(BMString::GetString(text)));
        EXPECT_FALSE(IsWaiting() || BMPurchasing::IsPurchasing());
    }
    Answer();
    // The unknown product fails before a start is logged, the closed store gives "Start Cancle",
    // and the refusal "Start Fail".
    EXPECT_EQ(trace.Take(), "Fail Start Cancle Start Fail");
    EXPECT_THAT(granted, IsEmpty());
}

TEST_F(Purchasing, WithoutAWritableBackupThePurchaseStaysWithTheStore)
{
    // A folder that is not empty stands where the new backup file would be written, so writing it
    // fails. The purchase must then stay unconfirmed, and the store delivers it again after the
    // restart.
    Files::CreateFolder(Path() + ".new/in the way");
    Buy();
    Answer();
    EXPECT_THAT(ShownTexts(), Contains(BMString::GetString("purchase.notSaved"_text)));
    EXPECT_THAT(granted, IsEmpty());
    EXPECT_FALSE(BMPurchasing::CheckBackupProcessPurchase());

    Files::Delete(Path() + ".new");
    Restart();
    Answer();
    EXPECT_EQ(granted.size(), 1u);
}

TEST_F(Purchasing, ADamagedBackupIsSetAsideAndToldAndItsWholeRecordsAreSent)
{
    Buy();
    const std::string whole = *Files::Read(Path());
    // An empty file and a half record yield no grant. Without its last two characters only the end
    // of the file is missing, so the record is still whole and is sent. This length has to come
    // last, because granted is not emptied between the rounds.
    for (const std::size_t length : {std::size_t(0), whole.size() / 2, whole.size() - 2}) {
        Files::Write(Path(), whole.substr(0, length));
        Restart();
        BMPurchasing::ReportDamagedBackup();
        Answer();
        EXPECT_EQ(Files::Read(Path() + ".unreadable"), whole.substr(0, length));
        EXPECT_THAT(ShownTexts(), Contains(BMString::GetString("purchase.damagedBackup"_text)));
        EXPECT_EQ(granted.size(), length > whole.size() / 2 ? 1u : 0u) << length;
    }
}
