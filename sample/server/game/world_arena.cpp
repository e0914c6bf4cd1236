// The world arena up to the start of its battle: the standing, the queue, and the ticket.
#include "sample/server/game/world_arena.h"

#include "base/enums/battle/multy_play_state.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/units.h"
#include "data/rules/events/event_lookups.h"
#include "sample/server/core/field_walks.h"
#include "sample/server/core/handler.h"
#include "sample/server/core/timers.h"
#include "sample/server/game/arena_offers.h"
#include "sample/server/game/arena_standings.h"
#include "sample/server/game/parties.h"
#include "sample/server/match/arena_rooms.h"
#include "server/calls/game/world_arena.h"
#include "server/notices.h"
#include "widgets/team/party_map.h"

namespace Server {

namespace {

constexpr ArenaKind Kind = ArenaKind::WorldArena;
constexpr std::int32_t Party = ToInt(PartyType::WorldArena);
constexpr std::size_t TeamSize = 7;
constexpr std::int32_t PracticeJoin = 0, RankedJoin = 1;
constexpr double LonelySeconds = 10;
constexpr double PlacementSearchSeconds = 2;
constexpr std::size_t NeighboursToDrawFrom = 3;

constexpr std::int32_t FirstPoints = 1000;

// Shared by the queue and its timer, which recognises the search by identity.
struct Search {
    std::int32_t accountID;
    bool isRanked;
    bool takesPlayers;           // placement matches are played against neighbours
    Ref<BRArenaMatchUser> entry; // with the seven heroes that were checked
};

struct Queue {
    std::vector<Ref<Search>> searches; // the oldest first
};

std::vector<Ref<Search>>& Searches()
{
    return Live<Queue>().searches;
}

void LeaveQueue(std::int32_t accountID)
{
    std::erase_if(Searches(), [accountID](const auto& search) { return search->accountID == accountID; });
}

// In the order of the slots.
std::vector<Ref<BRUnitInfo>> OwnSeven()
{
    // Empty slots and heroes that can't be found are skipped, so fewer than seven may come back;
    // StartMatchWorldArena compares the size.
    std::vector<Ref<BRUnitInfo>> heroes;
    const auto slots = BMUserInfo::GetPartyInfo(Party);
    for (const EUnitPosition position : PositionsOf(Party))
        if (const auto slot = FindBy(slots, &BRPartyInfo::SlotIndex, ToInt(position)))
            if (const auto hero = BMUserInfo::GetUnitInfo(slot->UnitUID))
                heroes.push_back(hero);
    return heroes;
}

// A copy, for it outlives the request.
Ref<BRArenaMatchUser> OwnEntry()
{
    return DeepCopy(Ref<BRArenaMatchUser>::Of({.brArenaInfo = StandingIn(Kind), .vecUnitInfo = OwnSeven()}));
}

// Placement matches are ranked but free. The start of a search only checks for the ticket, and
// GameStartWorldArena takes it.
bool NeedsTicket(bool isRanked)
{
    return isRanked && !StandingIn(Kind)->isTestExam;
}

// One of those whose story team is nearest in power.
std::int32_t DrawNeighbour()
{
    const std::int32_t power = Own<Card>()->power;
    auto ids = NeighbourIDs();
    // With power 5000 and neighbours of 4000, 4900, 5300 and 7000 the distances are 1000, 100, 300
    // and 2000, so the draw is among 4900, 5300 and 4000.
    SortBy(ids, [power](std::int32_t id) { return std::abs(Find<Card>(id)->power - power); });
    ids.resize(NeighboursToDrawFrom);
    return Draw(ids);
}

void MeetNeighbour(const Search& search)
{
    // The timer calls this outside the player's request, so his account must be entered before Own
    // and DrawNeighbour can refer to him. The fields not named in the new match fall back to their
    // defaults: no room, not started, not over.
    const Visit visit(search.accountID);
    *Own<WorldArenaMatch>() = {.opponentID = DrawNeighbour(), .isRanked = search.isRanked};
    // Runs in the neighbour's account, so that the rank renewed and the seven heroes copied are
    // his.
    const auto opponent = As(Own<WorldArenaMatch>()->opponentID, [] {
        RenewRank(Kind);
        return OwnEntry();
    });
    Tell(search.accountID).StartAIMatchWorldArenaNot(opponent, Changes());
}

// The host is the one who waited. Enqueue pairs equal kinds only, so his isRanked holds for both.
void MeetPlayer(const Search& host, const Search& guest)
{
    const auto room = OpenArenaRoom(host.entry, guest.entry);
    for (const ArenaSeat& seat : room->seats) {
        const Visit visit(seat.accountID);
        *Own<WorldArenaMatch>() = {room->OpponentOf(seat.accountID).accountID, room->index, host.isRanked};
        Tell(seat.accountID).StartMatchWorldArenaNot(room->index, Changes());
    }
}

void Enqueue(const Ref<Search>& search)
{
    // Whoever is offline is passed over but stays queued until his own timer removes him.
    // Placement searches suit nobody and wait in the queue just for their timer.
    const auto suits = [&](const Search& other) {
        return search->takesPlayers && other.takesPlayers && other.isRanked == search->isRanked && IsOnline(other.accountID);
    };
    if (const auto waiting = Filtered(Searches(), suits); !waiting.empty()) {
        LeaveQueue(waiting.front()->accountID);
        return MeetPlayer(*waiting.front(), *search);
    }
    Searches().push_back(search);
    After(search->takesPlayers ? LonelySeconds : PlacementSearchSeconds, [search] {
        // Gone if it was cancelled, matched or replaced. A newer search of the same account is
        // another object, so an old timer can't end it early.
        if (std::ranges::count(Searches(), search) == 0)
            return;
        if (IsOnline(search->accountID))
            MeetNeighbour(*search);
        AfterCommit(
            [&searches = Searches(), search] { std::erase(searches, search); }); // until then the timer may have to come again
    });
}

Ref<ArenaRoom> OwnRoom()
{
    return FindArenaRoom(Own<WorldArenaMatch>()->roomIndex, AccountID());
}

// Leaves the queue and a room whose battle has not begun; a running battle is not touched.
void Withdraw()
{
    LeaveQueue(AccountID());
    if (const auto room = OwnRoom(); room && room->stage != ArenaStage::Battle)
        MarkAway(*room, AccountID());
}

// The seven of the highest level.
void FormTeam()
{
    // With five heroes the first five positions are filled and the other two are left as they are.
    auto heroes = BMUserInfo::GetUnitList();
    SortByDescending(heroes, [](const Ref<BRUnitInfo>& hero) { return hero->Level; });
    for (std::size_t i = 0; i < std::min(TeamSize, heroes.size()); ++i)
        BMUserInfo::AddParty(Ref<BRPartyInfo>::Of({Party, ToInt(PositionsOf(Party)[i]), heroes[i]->UID}), /*update=*/false);
}

} // namespace

HANDLER(JoinWorldArena)
{
    // An unfinished battle against a neighbour is counted as lost first, while the standing is
    // still the one it was fought under. Only then is an ended season left and the running one
    // entered.
    LoseAbandonedMatch();
    LeaveEndedSeason(Kind);
    StandingIn(Kind)->iSeasonID = RunningSeason(Kind);
    RenewRank(Kind);
    const auto standing = StandingIn(Kind);
    Reply(standing, Changes());
}

HANDLER(StartMatchWorldArena, PartySlots changed, std::int32_t joinType)
{
    const bool isRanked = joinType == RankedJoin;
    const bool isPlacement = StandingIn(Kind)->isTestExam;
    Require(isRanked || joinType == PracticeJoin);
    // Opening times bind ranked matches only; practice is open at other times too, but not before
    // the placement matches are done.
    Require(!isRanked || BMEvent::CheckWorldArenaEventTime(), BMError::Error_WorldArenaNotYetOpen);
    Require(isRanked || !isPlacement, BMError::Error_WorldArenaDoNotPlayPracticeMatch);
    Require(!NeedsTicket(isRanked) || BMUserInfo::CompareResourceValue({ResourceType::WorldArenaTicket, -1, -1, 1}),
            BMError::Error_NotEnoughWorldArenaDungeonJoinCost);
    // Merged before the count, since the change may complete the team: six saved heroes and one
    // new one make seven.
    MergeParty(Party, changed);
    Require(OwnSeven().size() == TeamSize, BMError::Error_WorldArenaNotFullPartySlot);

    Reply(changed);
    // Must come before Enqueue, which doesn't compare accounts: an earlier search of the same
    // player could otherwise be taken for his opponent.
    Withdraw();
    Enqueue(Ref<Search>::Of({AccountID(), isRanked, !isPlacement, OwnEntry()}));
}

// Once both have joined their room it is too late.
HANDLER(CancelWorldArena)
{
    const auto room = OwnRoom();
    // During a battle the request passes as well, but Withdraw then only clears the queue.
    Require(!room || room->stage != ArenaStage::Choosing || room->SeatOf(AccountID()).isAway);
    Withdraw();
    Reply();
}

// A client that has not kept the notice for its new scene hears again that the other has left.
HANDLER(WorldArenaLoadComplete)
{
    Reply(Changes());
    const auto room = OwnRoom();
    if (room && room->stage == ArenaStage::Choosing && room->MayReport(AccountID()))
        TellInMatch(AccountID()).OfflineUserInfoNot(room->OpponentOf(AccountID()).accountID);
}

HANDLER(GameStartWorldArena)
{
    const auto match = Own<WorldArenaMatch>();
    Require(match->opponentID != -1 && !match->isOver, MatchIsOver);
    // Only a match in a room leaves a play state to return to. One against a neighbour has none,
    // and if abandoned is settled by LoseAbandonedMatch.
    if (match->roomIndex != WorldArenaMatch::NoRoom) {
        Require(RequireArenaRoom(match->roomIndex, AccountID())->stage == ArenaStage::Battle);
        State().brPlayState = Ref<BRPlayState>::Of({
            .iModeID = ToInt(ContentsType::WorldArena),
            .iPartyType = Party,
            .iMatchAccountID = match->opponentID,
            .iPlayState = ToInt(match->isRanked ? MultyPlayState::ProcessPlaying : MultyPlayState::PracticeProcessPlaying),
            .tmRegDate = Now(),
            .RoomIndex = match->roomIndex,
        });
    }
    // The exchange stands first so that it runs for free matches too: the end of a match against a
    // neighbour is refused unless hasStarted is set. A repeated request finds it true and pays
    // nothing.
    if (!std::exchange(match->hasStarted, true) && NeedsTicket(match->isRanked))
        Pay(ResourceType::WorldArenaTicket, -1, 1);
    Reply(Changes());
}

WHEN(Created)
{
    const auto standing = StandingIn(Kind);
    standing->iMatchPoint = FirstPoints;
    standing->isTestExam = true;
    // A day back, so that a win on the very first day already counts as the first of its day.
    standing->tmUpdateTime = Now().AddDays(-1); // of the last first win of a day
}

WHEN(MadeVeteran)
{
    SeatVeteran(Kind);
    FormTeam();
    // Created has set this. Cleared, it lets ranked searches meet other players, at the price of a
    // ticket.
    StandingIn(Kind)->isTestExam = false;
}

WHEN(MadeNeighbour)
{
    SeatNeighbour(Kind);
    FormTeam();
    StandingIn(Kind)->isTestExam = false;
}

} // namespace Server
