/*
 * Connects to the match server, checks what a raid room costs, and asks for a seat in one.
 * Callbacks that have to wait are tied to their owner by Within, while the entry itself has its
 * own lifetime, so an answer is still handled after the screen that asked is gone. In that case
 * LeaveUnseenRoom gives the seat back. The pending attempt and the pending entry are shared by all
 * callers, one of each at a time.
 */
#include "framework/actions/world_raid_rooms.h"

#include "base/records/all.h"
#include "data/player/battles/world_raid.h"
#include "data/player/modes/world_raid_info.h"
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
#include "framework/scenes/bm_scene.h"
#include "net/match_server/arena_rooms.h"
#include "net/match_server/raid_rooms.h"
#include "net/protocol/match/raid_rooms.h"
#include "net/session/br_net_match_server.h"
#include "net/session/request_guard.h"
#include "net/session/session_popups.h"
#include "net/transport/error_type.h"

namespace {

constexpr std::int32_t RoomSize = 2;

// To reach the match server.
struct Attempt {
    // Holds the wait for the outcome; the callback below is set only until an outcome arrives or
    // another caller takes over.
    Slot end;
    std::function<void()> failed;
};
Managed<Attempt> attempt;

struct Entry {
    Owner lifetime;
    RequestGuard guard;
    // Apart from lifetime, so that ending the watch for a late seat doesn't end the request under
    // way.
    Owner lateSeat;
};
Managed<Entry> entry;

BRNetMatchServer& Match()
{
    return BRNetMatchServer::Instance();
}

// The result can be called even if the action is empty or the owner has ended; then it does
// nothing.
std::function<void()> Within(Owner* owner, std::function<void()> action)
{
    const auto signal = Ref<Subject<>>::Make();
    if (action)
        signal->Subscribe(owner, std::move(action));
    return [signal] { signal->Publish(); };
}

// What every room wants to know of a player who enters it, around the arguments that name the room.
template<class Request, class... Room> void Ask(Request request, Room... room)
{
    const PlayerState& player = BMUserInfo::State();
    const auto party = BMUserInfo::MakeWorldRaidPartyInfo1P();
    // The room's arguments go between the total power and the clear record: one for joining, three
    // for creating (group, open type, size).
    request(player.AccountID, player.NickName, Saturate32(player.Exp), player.ProfileID, BMUserInfo::GetWorldRaidTotalPower(),
            room..., BMUserInfo::GetWorldRaidClearInfo(), player.GuildInfo->UID, player.GuildInfo->Name, party.unitInfo,
            party.partyInfo, player.vecAwakenStat.Values(), BMUserInfo::GetUnitSkinItemIDFromID(player.ProfileID));
}

// Nobody keeps a seat in a room that he doesn't see.
bool LeaveUnseenRoom()
{
    if (BMScene::CurrentScene() == SceneType::EWorldRaidPartyMatchSetting)
        return false;
    WorldRaidInfo& raid = *BMUserInfo::State().worldRaidInfo;
    // The request reads the room's index from the record, so the record is cleared only
    // afterwards.
    MatchServer::LeaveWorldRaidRoomReq(BMUserInfo::State().AccountID, raid.RoomIndex());
    raid.Clear();
    return true;
}

// A link that broke may still bring the room that was asked for.
void AwaitLateSeat()
{
    // Ends the former watch first; otherwise two refusals in a row would leave two watches, and
    // one late seat would be left twice.
    entry->lateSeat.EndAll();
    const auto seated = MatchServer::OnCreateWroldRaidRoomAck().Merge(MatchServer::OnJoinWorldRaidRoomNot()).AsSignal();
    seated.Merge(MatchServer::OnJoinWorldRaidRoomAck().AsSignal()).First().Subscribe(&entry->lateSeat, [] { LeaveUnseenRoom(); });
}

} // namespace

bool IsConnectedToWorldRaid()
{
    return Match().isConnectServer && Match().IsRealConnectServer();
}

void ConnectToWorldRaid(Owner* owner, std::function<void()> connected, std::function<void()> failed)
{
    // Already connected: the callback runs at once, within this call, and a pending attempt isn't
    // touched.
    if (IsConnectedToWorldRaid())
        return connected ? connected() : void();

    // The new callback is stored before the old one runs, so the former caller hears of his
    // failure exactly once.
    if (const auto takenOver = std::exchange(attempt->failed, Within(owner, std::move(failed))))
        takenOver();
    // A server that closes before its hello reports no join. Who has disconnected by himself needs no message.
    const auto closed = Match().OnLinkLost().Where([] { return bool(Match().client); }).Select([](Nothing) {
        return ToInt(ErrorType::ErrorType_TCPConnectFailure);
    });
    // The join result and the early close share one handler, and First lets only the earlier
    // through. A link that breaks after a successful join is therefore not reported as a failed
    // attempt.
    attempt->end = MatchServer::OnConnnectServer().Merge(closed).First().Subscribe(owner, [connected](std::int32_t error) {
        Log::Info("matchServer.OnConnnectServer : {} {}", error, BMUserInfo::GetTimeToString());
        // Taken out on success too, or the next caller would report a failure to someone who had
        // been connected.
        const auto giveUp = std::exchange(attempt->failed, nullptr);
        if (error == 0)
            return connected ? connected() : void();
        BMPopupBox::ShowMessage(SessionPopups::ConnectionErrorText(error));
        giveUp();
    });
    Match().Connect();
}

bool EnterWorldRaidRoom(Owner* owner, const std::function<void()>& request, std::function<void()> failed)
{
    const auto open = Within(owner, [] { BMScene::LoadScene(SceneType::EWorldRaidPartyMatchSetting); });
    const auto entered = [open] {
        open();
        // False means that the wait room is the current scene. While the move to it still runs the
        // player may yet end up elsewhere, so the check is repeated when a scene has loaded.
        if (!LeaveUnseenRoom() && BMScene::isMoveScene())
            BMScene::OnLoadScene().First().Subscribe(&entry->lifetime, [](SceneType) { LeaveUnseenRoom(); });
    };
    // The watch for a late seat starts before the caller is told, as he may send a new request
    // straight away.
    const auto refused = [tell = Within(owner, std::move(failed))] {
        AwaitLateSeat();
        tell();
    };
    if (!entry->guard.Send(&entry->lifetime, request, entered, refused))
        return false;
    // Only a request that was really sent ends the old watch. From here on its own handlers deal
    // with the seat.
    entry->lateSeat.EndAll();
    return true;
}

void WithWorldRaidTicket(std::int32_t groupID, std::int32_t partyCount, Owner* owner, std::function<void()> goOn)
{
    const auto cost = BMContents::GetWorldRaidDungeonClearCost(groupID, partyCount);
    // If the popup opens, going on is left to it and depends on the owner; if it doesn't, this
    // goes on without a ticket.
    if (CanPay(cost) || !BMPopupBox::ShowDirectBuyWorldRaidTicket(*cost, Within(owner, goOn)))
        goOn();
}

void WithWorldRaidRoomCosts(std::int32_t groupID, Owner* owner, std::function<void()> goOn)
{
    const auto cost = BMContents::GetWorldRaidDungeonJoinCost(groupID);
    // The ticket is looked up for a party of 2, the size with which rooms are created.
    if (CanPay(cost))
        return WithWorldRaidTicket(groupID, RoomSize, owner, std::move(goOn));
    if (!BMPopupBox::ShowDirectBuyGoods(*cost))
        BMPopupBox::ShowClientError(BMError::Error_NotEnoughWorldRaidDungeonJoinCost);
}

void JoinWorldRaidRoom(std::int64_t roomIndex)
{
    Ask(&MatchServer::JoinWorldRaidRoomReq, roomIndex);
}

void CreateWorldRaidRoom(std::int32_t groupID, WorldRaidOpenType openType)
{
    Ask(&MatchServer::CreateWorldRaidRoomReq, groupID, ToInt(openType), RoomSize);
}
