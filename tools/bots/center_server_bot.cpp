#include "tools/bots/center_server_bot.h"

#include "account/server_groups.h"
#include "base/enums/auth_type.h"
#include "base/enums/market_type.h"
#include "base/record_lists.h"
#include "base/records/account/br_account_info.h"
#include "base/records/account/br_server_group_info.h"
#include "content/texts/language.h"

COMPONENT(BRNetCenterServerBotTest)

namespace {

constexpr std::int32_t FullGroup = 100000;

} // namespace

void BRNetCenterServerBotTest::Connect()
{
    if (!client)
        client = Ref<CNetClient>::Make();
    if (client->IsConnected())
        return;

    stub.GetServerGroupInfoAck = std::bind_front(&BRNetCenterServerBotTest::GetServerGroupInfoAck, this);
    stub.CreateAccountInfoAck = std::bind_front(&BRNetCenterServerBotTest::CreateAccountInfoAck, this);
    stub.GetConnectGameServerInfoAck = std::bind_front(&BRNetCenterServerBotTest::GetConnectGameServerInfoAck, this);
    stub.UserKickNot = [](auto...) { return true; };
    client->AttachProxy(proxy);
    client->AttachStub(stub);
    client->Connect({.hostname = hostname,
                     .port = port,
                     .OnJoinServerComplete = [this](ErrorType result) { OnJoinServerComplete(result); },
                     .OnLeaveServer = [](ErrorType) {}});
}

void BRNetCenterServerBotTest::Update()
{
    if (client)
        client->FrameMove();
}

void BRNetCenterServerBotTest::OnJoinServerComplete(ErrorType result)
{
    if (result == ErrorType::ErrorType_Ok)
        proxy.GetServerGroupInfoReq(deviceName, ToInt(AuthType::None), ToInt(MarketType::AOS),
                                    ToInt(BMString::CurrentLanguage()));
}

bool BRNetCenterServerBotTest::GetServerGroupInfoAck(std::int32_t error, const std::vector<Ref<BRServerGroupInfo>>& groups,
                                                     const std::vector<Ref<BRAccountInfo>>& accounts)
{
    if (error != 0) {
        _connectGameServerInfoAck.Publish(error);
        return true;
    }
    for (const auto& group : groups)
        groupInfo.push_back(
            {group, Filtered(accounts, [&](const auto& account) { return account.ServerGroup == group->GroupID; })});

    if (const auto account = ChooseAccount())
        AskForGameServer(*account);
    else
        proxy.CreateAccountInfoReq(deviceName, ToInt(AuthType::None), BMAuth::GetCurrentNation(), selectServerGroup);
    return true;
}

bool BRNetCenterServerBotTest::CreateAccountInfoAck(std::int32_t error, const Ref<BRAccountInfo>& info)
{
    error == 0 ? AskForGameServer(*info) : _connectGameServerInfoAck.Publish(error);
    return true;
}

bool BRNetCenterServerBotTest::GetConnectGameServerInfoAck(std::int32_t error, const std::string& host, std::int32_t hostPort)
{
    if (error == 0) {
        gameserverHostname = host;
        gameserverPort = hostPort;
        Log::Info("ConnectGameServerInfoAck : {}", error);
    }
    _connectGameServerInfoAck.Publish(error);
    return true;
}

// Where the wanted group is not on offer, it takes the emptiest of the recommended, or else of all.
Ref<BRAccountInfo> BRNetCenterServerBotTest::ChooseAccount()
{
    for (const auto& [group, accounts] : groupInfo) {
        if (selectServerGroup == -1 && !accounts.empty())
            selectServerGroup = group->GroupID;
        if (selectServerGroup == group->GroupID)
            return accounts.empty() ? nullptr : accounts.front();
    }

    const auto isRecommended = [](const CenterserverGroupInfo& group) { return group.serverInfo->RecommendServer == 1; };
    const bool anyIsRecommended = std::ranges::any_of(groupInfo, isRecommended);
    std::int32_t fewest = FullGroup;
    for (const auto& group : groupInfo) {
        if ((isRecommended(group) || !anyIsRecommended) && group.serverInfo->UserCount < fewest) {
            fewest = group.serverInfo->UserCount;
            selectServerGroup = group.serverInfo->GroupID;
        }
    }
    return nullptr;
}

void BRNetCenterServerBotTest::AskForGameServer(const BRAccountInfo& account)
{
    userAccountID = account.AccountID;
    proxy.GetConnectGameServerInfoReq(account.ServerGroup);
}
