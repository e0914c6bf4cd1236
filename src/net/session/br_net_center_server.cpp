/*
 * Talks to the center server, which lists the server groups with the player's accounts and names
 * the game server to join. Lead subscribes to the outcomes and connects; its callbacks decide what
 * is asked next. The reply handlers first store what came, in BMAuth or BRNetGameServer, and then
 * publish the error code, so a subscriber finds the data in place.
 */
#include "net/session/br_net_center_server.h"

#include "account/auth.h"
#include "account/server_groups.h"
#include "account/server_info.h"
#include "base/enums/market_type.h"
#include "base/record_lists.h"
#include "base/records/account/br_account_info.h"
#include "base/records/account/br_server_group_info.h"
#include "base/settings.h"
#include "content/texts/bm_string.h"
#include "content/texts/language.h"
#include "data/player/br_local_data.h"
#include "data/player/player_state.h"
#include "engine/core/log.h"
#include "engine/core/managed.h"
#include "engine/platform/links.h"
#include "framework/popup_args/confirm.h"
#include "framework/popups/message_popups.h"
#include "net/protocol/center_server_c2s_common.h"
#include "net/protocol/center_server_s2c_stub.h"
#include "net/session/br_net_game_server.h"
#include "net/session/reply_publisher.h"
#include "net/session/session_popups.h"
#include "net/transport/error_type.h"
#include "net/transport/net_client.h"

COMPONENT(BRNetCenterServer)

namespace {

namespace Requests = CenterServerC2S::Common;

constexpr std::int32_t NoServerText = 34574;

// One set of flags for the whole program, not one for each component.
struct Shared {
    // True from asking for the groups until the reply, a lost link or Disconnect.
    bool sendGetServerGroupInfoReq = false;
    bool userKick = false;
};
Managed<Shared> shared;

void ShowNoServer()
{
    BMPopupBox::ShowMessage(BMString::GetString(NoServerText))->subjectConfirm.Subscribe(&Owner::Program(), [] {
        Links::Open(Settings::Current().officialWebPage);
        BMAuth::Quit();
    });
}

} // namespace

bool& BRNetCenterServer::sendGetServerGroupInfoReq()
{
    return shared->sendGetServerGroupInfoReq;
}

bool& BRNetCenterServer::userKick()
{
    return shared->userKick;
}

BRNetCenterServer::BRNetCenterServer() : stub(Ref<CenterServerS2C::Stub>::Make())
{
    Watch(proxy);
    // Bound to this, so the handlers may run only while the component lives.
    stub->GetServerGroupInfoAck = std::bind_front(&BRNetCenterServer::GetServerGroupInfoAck, this);
    stub->GetConnectGameServerInfoAck = std::bind_front(&BRNetCenterServer::GetConnectGameServerInfoAck, this);
    stub->CreateAccountInfoAck = std::bind_front(&BRNetCenterServer::CreateAccountInfoAck, this);
    // Must answer true like the others, since false is reported as a call without a handler.
    stub->UserKickNot = [](std::string text, DateTime kickEndDate, DateTime currServerTime) {
        SessionPopups::ShowKickNotice(std::move(text), kickEndDate, currServerTime);
        return true;
    };
}

BRNetCenterServer::~BRNetCenterServer() = default;

void BRNetCenterServer::Connect()
{
    if (IsRealConnectServer())
        return;
    // Cleared before the attempt; only a join with ErrorType_Ok sets it again.
    isConnectServer = false;
    const auto server = BMServerInfo::GetServerInfo();
    if (!server)
        return ShowNoServer();

    // Kept so that CheckSameServer can later compare them with the server then chosen.
    currentHost = server->centerServerIP;
    currentPort = server->serverport;
    Open(proxy, *stub, currentHost, currentPort);
}

void BRNetCenterServer::Lead(Way way)
{
    // The callbacks are captured by value, because way is gone by the time a reply arrives.
    const auto stepOr = [](std::function<void()> step, std::function<void(std::int32_t)> failed) {
        return [=](std::int32_t error) { error == 0 ? step() : failed(error); };
    };
    OnConnnectServer().Subscribe(this, stepOr(way.joined, way.centerFailed));
    OnGetServerGroupInfoAck().Subscribe(this, stepOr(way.groupsListed, way.centerFailed));
    // Also hears a refused account creation, which is published on this stream. The number is
    // dropped, as gameServerFailed takes none.
    ConnectGameServerInfoAck().Subscribe(this,
                                         stepOr(way.gameServerNamed, [fail = way.gameServerFailed](std::int32_t) { fail(); }));
    Connect();
}

void BRNetCenterServer::Disconnect()
{
    // A reply still due goes with the client, so the groups may be asked for again. Without a
    // client the shared flag is left alone.
    if (client)
        sendGetServerGroupInfoReq() = false;
    client = nullptr;
    isConnectServer = false;
}

bool BRNetCenterServer::CheckSameServer() const
{
    const auto server = BMServerInfo::GetServerInfo();
    // Host and port must both match: the same host with another port counts as another server.
    return server && server->serverport == currentPort && server->centerServerIP == currentHost;
}

void BRNetCenterServer::RequestServerGroups()
{
    // Tests and sets the flag in one step, so repeated calls send a single request while its reply
    // is due.
    if (!std::exchange(sendGetServerGroupInfoReq(), true))
        proxy.GetServerGroupInfoReq(BMAuth::GetID(), ToInt(BMAuth::GetAuthType()), ToInt(MarketType::AOS),
                                    ToInt(BMString::CurrentLanguage()));
}

// Makes the account the current one and asks for its group's game server. Going from account 7 to
// 9 stores 9 and drops the billing and rank-up data; calling again with 9 keeps them.
void BRNetCenterServer::RequestGameServer(const BRAccountInfo& account)
{
    // What was still to be shown was the other account's.
    if (std::exchange(BMUserInfo::State().AccountID, account.AccountID) != account.AccountID) {
        BRLocalData::Instance().SaveBillingData.clear();
        BRLocalData::Instance().rankupData = nullptr;
    }
    proxy.GetConnectGameServerInfoReq(account.ServerGroup);
}

void BRNetCenterServer::Update()
{
    PublishLosses();
    if (const auto error = Pump())
        Log::Error("BRNetCenterServer {}", *error);
}

void BRNetCenterServer::OnJoinServerComplete(ErrorType errorType)
{
    // Set before publishing, so a subscriber already sees the joined state. Failures are published
    // too, but leave it false.
    if (errorType == ErrorType::ErrorType_Ok)
        isConnectServer = true;
    ReplyPublisher::Publish(OnConnnectServer, ToInt(errorType));
}

// No reply will come on this connection.
void BRNetCenterServer::OnLeaveServer(ErrorType)
{
    // Left set, the flag would keep RequestServerGroups from sending anything after a reconnect.
    sendGetServerGroupInfoReq() = false;
}

// Gives each group the accounts that name it. With groups 1 and 2 and accounts in 2, 2 and 3,
// group 1 gets an empty list, group 2 gets two accounts, and the last account is left out. A
// refusal keeps the earlier list.
bool BRNetCenterServer::GetServerGroupInfoAck(std::int32_t error, const std::vector<Ref<BRServerGroupInfo>>& groups,
                                              const std::vector<Ref<BRAccountInfo>>& accounts)
{
    if (!Refused(Requests::Rmi_GetServerGroupInfoReq, error)) {
        std::vector<CenterserverGroupInfo> list;
        for (const auto& group : groups) {
            const auto isInGroup = [&](const BRAccountInfo& account) { return account.ServerGroup == group->GroupID; };
            list.push_back({group, Filtered(accounts, isInGroup)});
        }
        // Replaces the list of the nation selected when the reply arrives, not when it was asked
        // for.
        BMAuth::Unsaved().serverGroupInfo[BMAuth::State().selectNationID] = std::move(list);
    }
    ReplyPublisher::Publish(OnGetServerGroupInfoAck, error);
    // Cleared after a refusal as well, so that the groups can be asked for again.
    sendGetServerGroupInfoReq() = false;
    return true;
}

bool BRNetCenterServer::GetConnectGameServerInfoAck(std::int32_t error, const std::string& host, std::int32_t port)
{
    if (!Refused(Requests::Rmi_GetConnectGameServerInfoReq, error)) {
        // Stored before publishing, because a subscriber may connect at once. A refusal leaves the
        // earlier address in place.
        BRNetGameServer::Instance().hostname = host;
        BRNetGameServer::Instance().port = port;
        Log::Info("ConnectGameServerInfoAck : {}", error);
    }
    ReplyPublisher::Publish(ConnectGameServerInfoAck, error);
    return true;
}

// Success publishes nothing yet: it goes on to ask for the game server, and that reply publishes
// ConnectGameServerInfoAck. A refusal is published on the same stream, so whoever waits for the
// game server hears of it.
bool BRNetCenterServer::CreateAccountInfoAck(std::int32_t error, const Ref<BRAccountInfo>& account)
{
    if (Refused(Requests::Rmi_CreateAccountInfoReq, error))
        ReplyPublisher::Publish(ConnectGameServerInfoAck, error);
    else
        RequestGameServer(*account);
    return true;
}
