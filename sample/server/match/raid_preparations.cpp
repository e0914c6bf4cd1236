// What the players of a world raid's room do until its battle. The sender's entry, or the room, goes to him and to the others.
#include "base/enums/echat_type.h"
#include "base/enums/modes/party_type.h"
#include "data/rules/heroes/total_power.h"
#include "data/rules/modes/world_raid.h"
#include "engine/core/numbers.h"
#include "engine/core/text.h"
#include "sample/server/core/field_walks.h"
#include "sample/server/core/handler.h"
#include "sample/server/core/restraint.h"
#include "sample/server/match/match_caller.h"
#include "sample/server/match/raid_rooms.h"
#include "server/calls/match/raid_rooms.h"
#include "server/notices.h"

namespace Server {

namespace {

constexpr std::int64_t ChoosingSeconds = 140;
constexpr std::int32_t HighestSeed = 1'000'000'000;
constexpr std::size_t LongestMessage = 200;

using Heroes = std::vector<Ref<BRUnitInfo>>;
using Slots = std::vector<Ref<BRPartyInfo>>;

// The caller in his room, which must be at that stage.
struct Player {
    // Refuses unless the caller is signed in, has a seat in that room and the room is at that
    // stage. After that SeatOf cannot come back empty, so its user is read without a check.
    Player(std::int32_t namedAccountID, std::int64_t roomIndex, RaidStage stage)
        : accountID(MatchCaller(namedAccountID)),
          room(RequireRaidRoom(roomIndex, accountID, stage)),
          user(room->SeatOf(accountID)->user)
    {
    }

    // Tells each of the others: TellOthers(&MatchCalls::Notices::WorldRaidChangeUnitNot, user).
    template<class Record> void TellOthers(void (MatchCalls::Notices::*notice)(const Ref<Record>&), const Ref<Record>& told) const
    {
        for (const auto& other : room->PlayersBut(accountID))
            (TellInMatch(other->AccountID()).*notice)(told);
    }

    // These are filled in the order they stand here: room needs accountID, and user needs both.
    // They must not be rearranged.
    std::int32_t accountID;
    Ref<RaidRoom> room;
    // The same entry that stands in the room's info, so what is written here also goes out with
    // the room.
    Ref<BRRoomUserInfo> user;
};

// The caller's choice for his own places, with the heroes as his account knows them.
struct Party {
    // Checks the whole choice before anything reaches the room: a refusal leaves the player's
    // entry as it was.
    Party(const Player& player, const Slots& chosen)
    {
        const Visit visit(player.accountID);
        const auto places = BMContents::GetWorldRaidUnitPositions(player.room->info->MaxUser, player.user->SlotIndex);
        std::vector<std::int32_t> taken, heroIDs;
        for (const auto& slot : chosen) {
            const auto isSlots = [&](EUnitPosition place) { return ToInt(place) == Require(slot)->SlotIndex; };
            // A null slot fails at the first test. Others must be of the world raid's type and on
            // a place that goes with the player's own SlotIndex.
            Require(slot && slot->SlotType == ToInt(PartyType::WorldRaid) && std::ranges::any_of(places, isSlots));
            taken.push_back(slot->SlotIndex);
            if (slot->UnitUID < 0)
                continue; // empty, or the dungeon's own
            // Only the UID is taken from the client; the hero himself is read from the account and
            // copied, since the room keeps him beyond this visit.
            heroes.push_back(DeepCopy(OwnHero(slot->UnitUID)));
            heroIDs.push_back(heroes.back()->ID);
        }
        RequireDistinct(taken);
        // Compares ID, not UnitUID: two heroes with separate UIDs but the same ID cannot go
        // together.
        RequireDistinct(heroIDs);
        slots = chosen;
        power = Truncate(BMUnit::GetTotalPower(heroes));
    }

    // Empties the Party, and so it can be called only on one that is about to go, as in
    // Party(player, party).MoveInto(user).
    void MoveInto(BRRoomUserInfo& user) &&
    {
        user.vecUnitInfo = std::move(heroes);
        user.vecPartyInfo = std::move(slots);
        user.TeamTotalPower = power;
    }

    Heroes heroes;
    Slots slots;
    std::int32_t power = 0;
};

// The field to ask is handed in, so the same test serves the wait room and the game room. The host
// is not asked, and neighbours were seated ready. With a single seat it is false, though nobody is
// waited for.
bool AreGuestsReady(const RaidRoom& room, bool BRRoomUserInfo::* isReady)
{
    const auto waits = [&](const BRRoomUserInfo& user) { return !user.IsHost && !(user.*isReady); };
    return room.seats.size() > 1 && !AnyOf(room.info->vecUser, waits);
}

// Counts from the moment the host left the wait room: at 139 seconds not yet, at 140 yes.
bool IsTimeUp(const RaidRoom& room)
{
    return (Now() - room.info->tmGameRoomJoinTime).TotalSeconds() >= ChoosingSeconds;
}

// Silence is counted anew, or the time spent choosing heroes would count as silence in the battle.
// The seed lies in info, so every client that gets the room has the same one.
void BeginBattle(RaidRoom& room)
{
    room.stage = RaidStage::Battle;
    room.info->iRandomSeed = Between(1, HighestSeed);
    for (const auto& seat : room.seats) {
        seat->silentSeconds = 0;
        if (seat->isNeighbour)
            seat->user->bOffline = true; // so the host's client plays his team
    }
}

} // namespace

MATCH_HANDLER(WorldRaidWaitRoomReady, std::int32_t accountID, std::int64_t roomIndex, bool isReady, Slots party, Heroes)
{
    // The host may have started or left meanwhile, and the notice is on its way.
    accountID = MatchCaller(accountID);
    // Looked up before Player is made, for Player would refuse a room that has moved on. The entry
    // goes back unchanged.
    const auto joined = FindRaidRoom(roomIndex, accountID);
    if (joined && (joined->stage != RaidStage::WaitRoom || joined->IsHost(accountID)))
        return Reply(joined->SeatOf(accountID)->user);
    const Player player(accountID, roomIndex, RaidStage::WaitRoom);
    Party(player, party).MoveInto(*player.user);
    player.user->WaitRoomReady = isReady;
    Reply(player.user);
    player.TellOthers(&MatchCalls::Notices::WorldRaidWaitRoomReadyNot, player.user);
}

MATCH_HANDLER(WorldRaidSlotIndexChange, std::int32_t accountID, std::int64_t roomIndex, std::int32_t place)
{
    const Player player(accountID, roomIndex, RaidStage::WaitRoom);
    const BRWorldRaidRoom& info = *player.room->info;
    // Places run from 0 to MaxUser - 1. His own present place is found among the taken ones, so
    // asking for it is refused too.
    Require(place >= 0 && place < info.MaxUser && !FindBy(info.vecUser, &BRRoomUserInfo::SlotIndex, place),
            BMError::Error_WorldRaidCantChangeUserSlot);
    // Also puts in the heroes that his account has for the new place, instead of those chosen
    // before.
    TakePlace(*player.user, place);
    Reply(player.user);
    player.TellOthers(&MatchCalls::Notices::WorldRaidSlotIndexChangeNot, player.user);
}

// Who is removed is told too: he learns it by missing himself.
MATCH_HANDLER(WorldRaidUserKick, std::int32_t accountID, std::int64_t roomIndex, std::int32_t removedID)
{
    const Player player(accountID, roomIndex, RaidStage::WaitRoom);
    Require(player.user->IsHost);
    Require(removedID != player.accountID, BMError::Error_WorldRaidCantKickYourSelf);
    if (!player.room->SeatOf(removedID))
        return Reply(player.room->info); // he has left by himself

    RemoveFromWaitRoom(*player.room, removedID);
    // The list and the join look here, so he cannot return until KeepSeatFree strikes him out.
    player.room->removed.push_back(removedID);
    Reply(player.room->info);
    player.TellOthers(&MatchCalls::Notices::WorldRaidUserKickNot, player.room->info);
    TellInMatch(removedID).WorldRaidUserKickNot(player.room->info);
}

// It is never refused, for the room may have gone.
MATCH_HANDLER(LeaveWorldRaidRoom, std::int32_t accountID, std::int64_t roomIndex)
{
    accountID = MatchCaller(accountID);
    if (const auto room = FindRaidRoom(roomIndex, accountID))
        LeaveRaidRoom(room, accountID);
    Reply();
}

MATCH_HANDLER(WorldRaidWaitRoomStart, std::int32_t accountID, std::int64_t roomIndex, Slots party, Heroes, std::int32_t dungeonID)
{
    const Player player(accountID, roomIndex, RaidStage::WaitRoom);
    BRWorldRaidRoom& info = *player.room->info;
    Require(player.user->IsHost && AreGuestsReady(*player.room, &BRRoomUserInfo::WaitRoomReady));
    Require(dungeonID == BMContents::GetWorldRaidDungeonID(info.GroupID, info.MaxUser));
    Party(player, party).MoveInto(*player.user);

    // The checks stand above, so the room changes stage with its host's party already in place.
    player.room->stage = RaidStage::GameRoom;
    info.DungeonID = dungeonID;
    info.tmGameRoomJoinTime = Now();
    Reply(player.room->info);
    player.TellOthers(&MatchCalls::Notices::WorldRaidWaitRoomStartNot, player.room->info);
}

MATCH_HANDLER(WorldRaidChangeUnit, std::int32_t accountID, std::int64_t roomIndex, Heroes, Slots party)
{
    const Player player(accountID, roomIndex, RaidStage::GameRoom);
    // A guest has to take back his ready before he changes heroes. The host is not waited for, so
    // he may change them until he starts the battle.
    Require(player.user->IsHost || !player.user->GameRoomReady, BMError::Error_WorldRaidCantChangeTeamUnit);
    Party(player, party).MoveInto(*player.user);
    Reply(player.user);
    player.TellOthers(&MatchCalls::Notices::WorldRaidChangeUnitNot, player.user);
}

// Who was still on his way when the host had to start follows now.
MATCH_HANDLER(WorldRaidGameRoomReady, std::int32_t accountID, std::int64_t roomIndex, bool isReady, Slots party, Heroes)
{
    accountID = MatchCaller(accountID);
    const auto running = FindRaidRoom(roomIndex, accountID);
    // Answered before Player is made, which would refuse a room in battle. The reply to his call
    // goes first, then the start.
    if (running && running->stage == RaidStage::Battle) {
        Reply(running->SeatOf(accountID)->user);
        return TellInMatch(accountID).WorldRaidGameRoomStartNot(running->info);
    }

    const Player player(accountID, roomIndex, RaidStage::GameRoom);
    Party(player, party).MoveInto(*player.user);
    player.user->GameRoomReady = isReady;
    Reply(player.user);
    player.TellOthers(&MatchCalls::Notices::WorldRaidGameRoomReadyNot, player.user);
}

// When the time is up it waits for nobody.
MATCH_HANDLER(WorldRaidGameRoomStart, std::int32_t accountID, std::int64_t roomIndex, Slots party, Heroes)
{
    const Player player(accountID, roomIndex, RaidStage::GameRoom);
    Require(player.user->IsHost);
    // A guest who is not ready when the time is up goes in with the party that his entry last
    // held.
    Require(AreGuestsReady(*player.room, &BRRoomUserInfo::GameRoomReady) || IsTimeUp(*player.room));
    Party(player, party).MoveInto(*player.user);

    // Must come before the reply, which carries the seed and who is offline.
    BeginBattle(*player.room);
    Reply(player.room->info);
    player.TellOthers(&MatchCalls::Notices::WorldRaidGameRoomStartNot, player.room->info);
}

// The sender has added his own line. Who speaks is for the server to say.
MATCH_HANDLER(WorldRaidChat, std::int64_t roomIndex, Ref<BRChatInfo> said)
{
    const std::int32_t accountID = MatchCaller();
    const auto room = Require(FindRaidRoom(roomIndex, accountID), RaidRoomIsGone);
    const std::string message(Utf16Prefix(said->ChatMsg, LongestMessage));
    // Looks at the message after the cut: 200 blanks with text behind them are refused. What
    // passes is sent on untrimmed.
    Require(!Trim(message).empty());
    Require(said->ChatType == ToInt(ECHAT_TYPE::ROOM) || said->ChatType == ToInt(ECHAT_TYPE::INGAME_ALARM));
    // What the host's client announces by itself is counted apart from what he says.
    RequireRestraint(said->ChatType == ToInt(ECHAT_TYPE::ROOM) ? accountID : -accountID);
    Reply();
    const BRRoomUserInfo& speaker = *room->SeatOf(accountID)->user;
    for (const auto& other : room->PlayersBut(accountID))
        TellInMatch(other->AccountID())
            .WorldRaidChatNot(Ref<BRChatInfo>::Of({.ChatType = said->ChatType,
                                                   .AccountID = accountID,
                                                   .RepresentProfile = speaker.RepresentProfile,
                                                   .Nickname = speaker.Nickname,
                                                   .ChatMsg = message,
                                                   .SkinID = speaker.SkinID}));
}

} // namespace Server
