#include "framework/actions/world_raid_rooms.h"

#include "base/records/all.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/world_raid.h"
#include "data/player/player_state.h"
#include "data/player/possessions/units.h"
#include "data/player/server_time.h"
#include "data/rules/costs.h"
#include "data/rules/modes/world_raid.h"
#include "engine/core/log.h"
#include "engine/core/managed.h"
#include "engine/core/numbers.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/message_popups.h"
#include "framework/popups/purchase_popups.h"
#include "net/session/br_net_match_server.h"

namespace {

constexpr std::int32_t UnreachableText = 9989;
constexpr std::int32_t RoomSize = 2;

Managed<Slot> attempt;

BRNetMatchServer& Match()
{
    return BRNetMatchServer::Instance();
}

std::function<void()> Within(Owner* owner, std::function<void()> action)
{
    const auto signal = Ref<Subject<>>::Make();
    signal->Subscribe(owner, std::move(action));
    return [signal] { signal->Publish(); };
}

// What every room wants to know of a player who enters it, around the arguments that name the room.
template<class Request, class... Room> void Enter(Request request, Room... room)
{
    const PlayerState& player = BMUserInfo::State();
    const auto party = BMUserInfo::MakeWorldRaidPartyInfo1P();
    (Match().proxy.*request)(player.AccountID, player.NickName, Saturate32(player.Exp), player.ProfileID,
                             BMUserInfo::GetWorldRaidTotalPower(), room..., BMUserInfo::GetWorldRaidClearInfo(),
                             player.GuildInfo->UID, player.GuildInfo->Name, party.unitInfo, party.partyInfo,
                             player.vecAwakenStat.Values(), BMUserInfo::GetUnitSkinItemIDFromID(player.ProfileID));
}

} // namespace

bool IsConnectedToWorldRaid()
{
    return Match().isConnectServer && Match().IsRealConnectServer();
}

void ConnectToWorldRaid(Owner* owner, std::function<void()> connected, std::function<void()> failed)
{
    const auto tell = [](const std::function<void()>& listener) { listener ? listener() : void(); };
    if (IsConnectedToWorldRaid())
        return tell(connected);

    *attempt = Match().OnConnnectServer().First().Subscribe(owner, [=](std::int32_t error) {
        Log::Info("matchServer.OnConnnectServer : {} {}", error, BMUserInfo::GetTimeToString());
        if (error == 0)
            return tell(connected);
        BMPopupBox::ShowMessage(fmt::format("{}({})", BMString::GetString(UnreachableText), error));
        tell(failed);
    });
    Match().Connect();
}

void WithWorldRaidTicket(std::int32_t groupID, std::int32_t partyCount, Owner* owner, std::function<void()> goOn)
{
    const auto cost = BMContents::GetWorldRaidDungeonClearCost(groupID, partyCount);
    if (CanPay(cost) || !BMPopupBox::ShowDirectBuyWorldRaidTicket(*cost, Within(owner, goOn)))
        goOn();
}

void WithWorldRaidRoomCosts(std::int32_t groupID, Owner* owner, std::function<void()> goOn)
{
    const auto cost = BMContents::GetWorldRaidDungeonJoinCost(groupID);
    if (CanPay(cost))
        return WithWorldRaidTicket(groupID, RoomSize, owner, std::move(goOn));
    if (!BMPopupBox::ShowDirectBuyGoods(*cost))
        BMPopupBox::ShowClientError(BMError::Error_NotEnoughWorldRaidDungeonJoinCost);
}

void JoinWorldRaidRoom(std::int64_t roomIndex)
{
    Enter(&MatchServerC2S::Proxy::JoinWorldRaidRoomReq, roomIndex);
}

void CreateWorldRaidRoom(std::int32_t groupID, WorldRaidOpenType openType)
{
    Enter(&MatchServerC2S::Proxy::CreateWorldRaidRoomReq, groupID, ToInt(openType), RoomSize);
}
