// An account can be reached by one id of each platform.
#include "base/enums/auth_type.h"
#include "base/enums/rewards/counters.h"
#include "sample/server/core/devices.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/guilds.h"
#include "server/calls/game/devices.h"

namespace Server {

namespace {

constexpr std::int32_t LinkedElsewhere = -9004;

std::optional<std::int32_t> OwnerOf(const Device& device)
{
    return AccountOf(device, Own<Membership>()->group);
}

// A new id of a platform takes the place of the old.
void Link(const Device& device)
{
    for (const Device& linked : std::vector(Own<Membership>()->devices))
        if (linked.authType == device.authType)
            UnlinkDevice(linked, AccountID());
    LinkDevice(device, AccountID());
    if (device.authType != ToInt(AuthType::GuestAuth))
        Count(Counters::SocialAccountsConnected);
}

// Nothing leads to the account any more, so it leaves its guild and its name to others.
void GiveUp()
{
    if (GuildOf(AccountID()))
        LeaveGuild();
    State().NickName = FirstName(AccountID());
}

const std::string& Withdraw(const std::string& deviceID, AuthType type)
{
    UnlinkDevice({deviceID, ToInt(type)}, AccountID());
    if (Own<Membership>()->devices.empty())
        GiveUp();
    return deviceID;
}

} // namespace

// The caller's own account counts as none, so that a link whose reply was lost can be finished.
HANDLER(CheckUserDevice, std::string deviceID, std::int32_t authType)
{
    const auto owner = OwnerOf({deviceID, authType});
    Reply(deviceID, authType, owner && owner != AccountID() ? Find<Card>(*owner)->UserInfo() : nullptr);
}

HANDLER(AddUserDevice, std::string deviceID, std::int32_t authType)
{
    EchoInRefusal({deviceID, authType});
    Require(std::ranges::count(EnumValues<AuthType>(), static_cast<AuthType>(authType)) > 0);
    const auto owner = OwnerOf({deviceID, authType});
    Require(!owner || owner == AccountID(), LinkedElsewhere);
    if (!owner)
        Link({deviceID, authType});
    Reply(deviceID, authType, Changes());
}

HANDLER(WithdrawUserDevice, std::string deviceID, std::int32_t authType)
{
    Reply(Withdraw(deviceID, static_cast<AuthType>(authType)), authType);
}

HANDLER(WithdrawGoogleDevice, std::string deviceID)
{
    Reply(Withdraw(deviceID, AuthType::GoogleAuth));
}

HANDLER(WithdrawAppleDevice, std::string deviceID)
{
    Reply(Withdraw(deviceID, AuthType::AppleAuth));
}

HANDLER(WithdrawFacebookDevice, std::string deviceID)
{
    Reply(Withdraw(deviceID, AuthType::FacebookAuth));
}

HANDLER(WithdrawSignInWithAppleDevice, std::string deviceID)
{
    Reply(Withdraw(deviceID, AuthType::SignInWithAppleAuth));
}

} // namespace Server
