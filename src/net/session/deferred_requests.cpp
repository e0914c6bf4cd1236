/*
 * Turns raised flags into requests to the game server, at most one a frame. Update calls
 * ProgressReq while the connection is up and an account is signed in, and the first raised flag in
 * the chain wins. The others stay raised for later frames, so three flags take three frames.
 */
#include "account/auth.h"
#include "base/enums/auth_type.h"
#include "data/player/possessions/units.h"
#include "net/protocol/game/arenas.h"
#include "net/protocol/game/chat.h"
#include "net/protocol/game/devices.h"
#include "net/protocol/game/profile.h"
#include "net/protocol/game/server_info.h"
#include "net/protocol/game/session.h"
#include "net/protocol/game/shops.h"
#include "net/session/br_net_game_server.h"
#include "net/session/replies/guild_records.h"

namespace {

// A new offer of opponents that costs nothing.
constexpr std::int32_t FreeChange = 0;
constexpr std::int32_t FirstChatChannel = 1;

// Lowers the flag before the request is sent, so raising it again meanwhile counts as a new
// request.
bool Take(bool& flag)
{
    return std::exchange(flag, false);
}

void SendUnitPowers()
{
    // With no units nothing is sent, though the flag is spent and the frame's turn with it.
    if (const auto powers = BMUserInfo::GetAllUnitPowerInfo(); !powers.empty())
        GameServer::TotalUnitPowerInfoReq(powers);
}

void SendChatChannel()
{
    // A reference, so the first channel, once chosen for a negative id, is kept for later
    // requests.
    std::int32_t& channel = BMAuth::Unsaved().chatChannelID;
    if (channel < 0)
        channel = FirstChatChannel;
    GameServer::NewChangeChatChannelReq(channel);
}

} // namespace

void BRNetGameServer::ProgressReq()
{
    // Between the connect and the join, and again while the login's replies are awaited, nothing
    // is sent.
    if (isLoggingIn && !logInReq)
        return;

    // The login state is tested before Take, so during a login this flag stays raised and the
    // login goes first.
    if (!isLoggingIn && Take(checkServerInfoReq))
        GameServer::CheckServerInfoReq();
    else if (Take(logInReq))
        login = RunAlways(CheckPatchVersionInfo());
    else if (Take(guildInfoReq))
        GameReplies::AskForGuild();
    else if (Take(getScriptShopInfoReq))
        GameServer::GetScriptShopInfoReq();
    else if (Take(checkRefreshResourceReq))
        GameServer::CheckRefreshResourceReq();
    else if (Take(addUserDeviceReq))
        GameServer::AddUserDeviceReq(deviceID, authType);
    else if (Take(withdrawUserDeviceReq))
        GameServer::WithdrawUserDeviceReq(BMAuth::GetID(AuthType::GuestAuth), ToInt(AuthType::GuestAuth));
    else if (Take(changeTagArenaMatchUserReq))
        GameServer::ChangeTagArenaMatchUserReq(FreeChange);
    else if (Take(totalUnitPowerInfoReq))
        SendUnitPowers();
    else if (Take(changeArenaMatchUserReq))
        GameServer::ChangeArenaMatchUserReq(FreeChange);
    else if (Take(checkEventInfoReq))
        GameServer::CheckEventInfoReq();
    else if (Take(newChangeChatChannelReq))
        SendChatChannel();
}
