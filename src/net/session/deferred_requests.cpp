#include "account/auth.h"
#include "base/enums/auth_type.h"
#include "data/player/possessions/units.h"
#include "net/session/br_net_game_server.h"

namespace {

// A new offer of opponents that costs nothing.
constexpr std::int32_t FreeChange = 0;
constexpr std::int32_t FirstChatChannel = 1;

bool Take(bool& flag)
{
    return std::exchange(flag, false);
}

void SendUnitPowers(GameServerC2S::Proxy& proxy)
{
    if (const auto powers = BMUserInfo::GetAllUnitPowerInfo(); !powers.empty())
        proxy.TotalUnitPowerInfoReq(powers);
}

void SendChatChannel(GameServerC2S::Proxy& proxy)
{
    std::int32_t& channel = BMAuth::Unsaved().chatChannelID;
    if (channel < 0)
        channel = FirstChatChannel;
    proxy.NewChangeChatChannelReq(channel);
}

} // namespace

void BRNetGameServer::ProgressReq()
{
    if (isLoggingIn && !logInReq)
        return;

    if (!isLoggingIn && Take(checkServerInfoReq))
        proxy.CheckServerInfoReq();
    else if (Take(logInReq))
        login = RunAlways(CheckPatchVersionInfo());
    else if (Take(getScriptShopInfoReq))
        proxy.GetScriptShopInfoReq();
    else if (Take(checkRefreshResourceReq))
        proxy.CheckRefreshResourceReq();
    else if (Take(addUserDeviceReq))
        proxy.AddUserDeviceReq(deviceID, authType);
    else if (Take(withdrawUserDeviceReq))
        proxy.WithdrawUserDeviceReq(BMAuth::GetID(AuthType::GuestAuth), ToInt(AuthType::GuestAuth));
    else if (Take(changeTagArenaMatchUserReq))
        proxy.ChangeTagArenaMatchUserReq(FreeChange);
    else if (Take(totalUnitPowerInfoReq))
        SendUnitPowers(proxy);
    else if (Take(changeArenaMatchUserReq))
        proxy.ChangeArenaMatchUserReq(FreeChange);
    else if (Take(checkEventInfoReq))
        proxy.CheckEventInfoReq();
    else if (Take(newChangeChatChannelReq))
        SendChatChannel(proxy);
}
