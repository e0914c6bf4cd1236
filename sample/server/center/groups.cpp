// The center offers two groups of one world, and knows each device's accounts in them.
#include "sample/server/core/devices.h"
#include "sample/server/core/handler.h"
#include "sample/server/core/realm.h"
#include "sample/server/core/transaction.h"
#include "server/calls/center.h"

namespace Server {

namespace {

struct Group {
    PlayerKind kind;
    // The number of a text, not the text itself: ServerName carries its digits.
    std::int32_t name;
};
// The one list of what is offered: the reply keeps its order, and GetConnectGameServerInfo accepts
// no other kind.
constexpr Group Groups[] = {{PlayerKind::New, "servers.group.new"_text}, {PlayerKind::Veteran, "servers.group.veteran"_text}};

// One shared record for each group, under the number of its kind. Register raises it by one for
// each account, and UserCount shows it.
struct GroupSize {
    std::int32_t accounts = 0;

    FIELDS(accounts)
};

Ref<BRServerGroupInfo> Describe(const Group& group)
{
    return Ref<BRServerGroupInfo>::Of({.GroupID = ToInt(group.kind),
                                       .CenterServerIp = Realm::Host,
                                       .CenterServerPort = Transaction::Current().realm.centerPort,
                                       .ServerName = std::to_string(group.name),
                                       .UserCount = Shared<GroupSize>(ToInt(group.kind))->accounts,
                                       .RecommendServer = group.kind == PlayerKind::New});
}

// The account must have its Card and its Membership by now. Register sets the group before a new
// account is described.
Ref<BRAccountInfo> Describe(const Device& device, std::int32_t accountID)
{
    const auto card = Find<Card>(accountID);
    return Ref<BRAccountInfo>::Of({.DeviceID = device.id,
                                   .AccountID = accountID,
                                   .AuthType = device.authType,
                                   .ServerGroup = Find<Membership>(accountID)->group,
                                   .RegDate = card->RegDate,
                                   .LastLogInDate = card->LastLoginDate,
                                   .NickName = card->NickName,
                                   .Exp = card->Exp,
                                   .RepresentProfile = card->RepresentProfile,
                                   .SkinID = card->SkinID});
}

// Makes a new account each time, so the caller must have looked for an existing one first. The
// group, the link to the device and the head count are set together, as the replies draw on all
// three.
std::int32_t Register(const Device& device, PlayerKind kind)
{
    const std::int32_t accountID = CreateAccount(kind);
    Shared<Membership>(accountID)->group = ToInt(kind);
    LinkDevice(device, accountID);
    ++Shared<GroupSize>(ToInt(kind))->accounts;
    return accountID;
}

} // namespace

CENTER_HANDLER(GetServerGroupInfo, std::string deviceID, std::int32_t authType, std::int32_t /*deviceType*/,
               std::int32_t /*language*/)
{
    std::vector<Ref<BRServerGroupInfo>> groups;
    for (const Group& group : Groups)
        groups.push_back(Describe(group));

    const Device device{deviceID, authType};
    std::vector<Ref<BRAccountInfo>> accounts;
    for (const std::int32_t accountID : AccountsOf(device))
        accounts.push_back(Describe(device, accountID));
    Reply(groups, accounts);
}

// A client that has missed the reply asks again, and gets the same account.
CENTER_HANDLER(CreateAccountInfo, std::string deviceID, std::int32_t authType, std::string /*nation*/, std::int32_t group)
{
    const Device device{deviceID, authType};
    // Whatever isn't the veterans' number counts as new, so an unknown group still gets an
    // account.
    const PlayerKind kind = group == ToInt(PlayerKind::Veteran) ? PlayerKind::Veteran : PlayerKind::New;
    const auto known = AccountOf(device, ToInt(kind));
    // One account for each device and group: Register runs only when the lookup has found none.
    Reply(Describe(device, known ? *known : Register(device, kind)));
}

CENTER_HANDLER(GetConnectGameServerInfo, std::int32_t group)
{
    // Here, unlike in CreateAccountInfo, the group must be one of the list. The answer itself
    // doesn't depend on it, since both groups share one game server.
    Require(std::ranges::count(Groups, PlayerKind{group}, &Group::kind) > 0);
    Reply(Realm::Host, Transaction::Current().realm.gamePort);
}

} // namespace Server
