// A room of the world arena up to its battle: both join, and then ban, protect, ban again and line up, in step with each other.
#include "base/enums/battle/e_unit_position.h"
#include "base/enums/modes/party_type.h"
#include "sample/server/core/handler.h"
#include "sample/server/match/arena_rooms.h"
#include "sample/server/match/match_caller.h"
#include "server/calls/match/arena_rooms.h"
#include "server/notices.h"

namespace Server {

namespace {

// The places in a seat's choices.
enum Choice : std::size_t { FirstBan, Protection, SecondBan, LineUp };

constexpr std::array LineUpPositions{EUnitPosition::EFront_1, EUnitPosition::EFront_2, EUnitPosition::EBack_1,
                                     EUnitPosition::EBack_2, EUnitPosition::EBack_3};

// The caller's turn at a choice: he has made all before it, and so has the other.
struct Turn {
    Turn(std::int64_t roomIndex, Choice choice)
        : room(RequireArenaRoom(roomIndex, MatchCaller())),
          own(room->SeatOf(MatchCaller())),
          other(room->OpponentOf(MatchCaller()))
    {
        Require(room->stage == ArenaStage::Choosing && !own.isAway, MatchIsOver);
        Require(own.choices.size() == choice && other.choices.size() >= choice);
    }

    Ref<ArenaRoom> room;
    ArenaSeat& own;
    ArenaSeat& other;
};

bool HasChosen(const ArenaSeat& seat, Choice choice, std::int64_t uid)
{
    return choice < seat.choices.size() && seat.choices[choice] == uid;
}

// Whether it is one of the owner's heroes, and has not been banned.
bool IsLeft(std::int64_t uid, const ArenaSeat& owner, const ArenaSeat& rival)
{
    return FindBy(owner.team->vecUnitInfo, &BRUnitInfo::UID, uid) && !HasChosen(rival, FirstBan, uid) &&
           !HasChosen(rival, SecondBan, uid);
}

// Answers whom to tell.
MatchCalls::Notices Choose(std::int64_t roomIndex, Choice choice, std::int64_t uid)
{
    const Turn turn(roomIndex, choice);
    Require(choice == Protection ? IsLeft(uid, turn.own, turn.other)
                                 : IsLeft(uid, turn.other, turn.own) && !HasChosen(turn.other, Protection, uid));
    turn.own.choices.push_back(uid);
    return TellInMatch(turn.other.accountID);
}

void RequireSoundLineUp(const Turn& turn, const std::vector<Ref<BRPartyInfo>>& party)
{
    Require(turn.own.team->vceUnitPartyInfo.empty() && party.size() == LineUpPositions.size());
    std::vector<std::int64_t> uids;
    for (const EUnitPosition position : LineUpPositions) {
        const auto slot = Require(FindBy(party, &BRPartyInfo::SlotIndex, ToInt(position)));
        Require(slot->SlotType == ToInt(PartyType::WorldArena) && IsLeft(slot->UnitUID, turn.own, turn.other));
        uids.push_back(slot->UnitUID);
    }
    RequireDistinct(uids);
}

} // namespace

// The game server has put both teams into the room. What the client says of its own is not looked at.
MATCH_HANDLER(JoinRoom, std::int64_t roomIndex, std::int32_t namedAccountID, Ref<BRArenaInfo>, std::vector<Ref<BRUnitInfo>>,
              std::vector<Ref<BRPartyInfo>>)
{
    const std::int32_t accountID = MatchCaller(namedAccountID);
    const auto room = RequireArenaRoom(roomIndex, accountID);
    ArenaSeat& own = room->SeatOf(accountID);
    const ArenaSeat& other = room->OpponentOf(accountID);
    Require(!own.hasJoined && !own.isAway, MatchIsOver);
    own.hasJoined = true;
    Reply();

    if (other.isAway)
        return TellInMatch(accountID).OfflineUserInfoNot(other.accountID);
    if (!other.hasJoined)
        return;
    room->stage = ArenaStage::Choosing;
    for (const ArenaSeat& seat : room->seats) {
        const auto& rival = *room->OpponentOf(seat.accountID).team;
        TellInMatch(seat.accountID).JoinRoomNot(rival.brArenaInfo, rival.vecUnitInfo, room->hostAccountID);
    }
}

MATCH_HANDLER(SelectBanTargetUnit01, std::int64_t roomIndex, std::int64_t uid)
{
    Choose(roomIndex, FirstBan, uid).SelectBanTargetUnit01Not(uid);
    Reply(uid);
}

MATCH_HANDLER(SelectNotBanUnit, std::int64_t roomIndex, std::int64_t uid)
{
    Choose(roomIndex, Protection, uid).SelectNotBanUnitNot(uid);
    Reply(uid);
}

MATCH_HANDLER(SelectBanTargetUnit02, std::int64_t roomIndex, std::int64_t uid)
{
    Choose(roomIndex, SecondBan, uid).SelectBanTargetUnit02Not(uid);
    Reply(uid);
}

MATCH_HANDLER(CompletePartyInfo, std::int64_t roomIndex, std::vector<Ref<BRPartyInfo>> party)
{
    const Turn turn(roomIndex, LineUp);
    RequireSoundLineUp(turn, party);
    turn.own.team->vceUnitPartyInfo = party;
    Reply(party);
    TellInMatch(turn.other.accountID).CompletePartyInfoNot(turn.own.team);

    if (turn.other.team->vceUnitPartyInfo.empty() || turn.other.isAway)
        return;
    turn.room->stage = ArenaStage::Battle;
    for (const ArenaSeat& seat : turn.room->seats)
        TellInMatch(seat.accountID).StartWArenaNot();
}

} // namespace Server
