// The end of a world arena match. The first report counts, for both players.
#include "base/enums/battle/dungeon_clear.h"
#include "content/rows/arena_rows.h"
#include "data/rules/arenas/arena_tiers.h"
#include "sample/server/core/handler.h"
#include "sample/server/core/timers.h"
#include "sample/server/game/arena_standings.h"
#include "sample/server/game/world_arena.h"
#include "sample/server/match/arena_rooms.h"
#include "server/calls/game/world_arena.h"
#include "server/notices.h"

namespace Server {

namespace {

constexpr ArenaKind Kind = ArenaKind::WorldArena;
constexpr std::int32_t PlacementMatches = 5;
constexpr std::int64_t GoldForAWin = 5000, GoldForALoss = 1500;
constexpr double ReminderSeconds = 3;

// What the last match has brought an account. It is told again when its reply or notice may have been lost.
struct WorldArenaOutcome {
    Ref<BRArenaResult> result;
    std::vector<Ref<BRResourceInfo>> rewards;

    FIELDS(result, rewards)
};

void CountPlacement(BRArenaInfo& standing, bool isWon)
{
    if (!standing.isTestExam)
        return;
    ++(isWon ? standing.TestExamWin : standing.TestExamLose);
    standing.TestExamWinning = isWon ? standing.TestExamWinning + 1 : 0;
    standing.TestExamLosing = isWon ? 0 : standing.TestExamLosing + 1;
    standing.isTestExam = standing.TestExamWin + standing.TestExamLose < PlacementMatches;
}

void MailFirstWinOfTheDay(BRArenaInfo& standing)
{
    const auto tier = BMContents::GetWorldArenaTierInfo(standing.iGrade);
    if (!tier || std::exchange(standing.tmUpdateTime, Now()) >= PeriodStart(1, Now()))
        return;
    SendMail("worldArena.firstWin"_text, "worldArena.firstWin.text"_text, {tier->GetDailyFirstWinReward()});
}

std::vector<Ref<BRResourceInfo>> RewardRankedBattle(bool isWon)
{
    Count(CollectionType::ContentsPlayCount, ToInt(ContentsType::WorldArena));
    if (isWon) {
        Count(CollectionType::WorldArenaPlayPoint);
        Count(CollectionType::ContentsClearCount, ToInt(ContentsType::WorldArena));
        MailFirstWinOfTheDay(*StandingIn(Kind));
    }
    const auto gold = Ref<BRResourceInfo>::Make(ResourceType::Gold, -1, -1, isWon ? GoldForAWin : GoldForALoss);
    Grant(*gold);
    return {gold};
}

// In State(). Practice changes nothing, and a match that was left before its battle only the points.
// Who has left this match may be in another by now.
Combatant CountFor(const WorldArenaMatch& match, bool isWon, std::int32_t opponentsPoints, std::int32_t power)
{
    const auto standing = StandingIn(Kind);
    const std::int32_t points = standing->iMatchPoint;
    WorldArenaOutcome outcome{Ref<BRArenaResult>::Of({isWon, points, points, standing->iGrade, standing->iGrade})};
    if (match.isRanked) {
        outcome.result = CountAttack(Kind, isWon, opponentsPoints);
        CountPlacement(*standing, isWon);
    }
    if (match.isRanked && match.hasStarted)
        outcome.rewards = RewardRankedBattle(isWon);

    if (Own<WorldArenaMatch>()->roomIndex == match.roomIndex) {
        Own<WorldArenaMatch>()->isOver = true;
        *Own<WorldArenaOutcome>() = outcome;
        State().brPlayState = Ref<BRPlayState>::Make();
    }
    return {standing, outcome.result, power};
}

void TellOutcome(std::int64_t roomIndex)
{
    if (Own<WorldArenaMatch>()->roomIndex != roomIndex || !IsOnline(AccountID()))
        return;
    const auto outcome = Own<WorldArenaOutcome>();
    const auto standing = StandingIn(Kind);
    Tell(AccountID()).EndWorldArenaNot(Success, standing, outcome->result, Changes(), outcome->rewards, {});
}

// As long as the room lasts, one who has not acknowledged his result hears it again: he may have been on his way back.
void RemindLater(std::int64_t roomIndex, std::int32_t accountID)
{
    After(ReminderSeconds, [roomIndex, accountID] {
        const auto room = FindArenaRoom(roomIndex, accountID);
        if (!room || room->SeatOf(accountID).isDone)
            return;
        if (IsOnline(accountID))
            As(accountID, [roomIndex] { TellOutcome(roomIndex); });
        RemindLater(roomIndex, accountID);
    });
}

void Decide(WorldArenaMatch match, bool isWon, std::int32_t power, std::int32_t opponentsPower)
{
    const bool isLive = match.roomIndex != WorldArenaMatch::NoRoom;
    const auto room = isLive ? RequireArenaRoom(match.roomIndex, AccountID()) : nullptr;
    Require(isLive ? room->MayReport(AccountID()) : match.hasStarted);

    const std::int32_t points = StandingIn(Kind)->iMatchPoint;
    const auto rival = As(match.opponentID, [] { return StandingIn(Kind); });
    const Combatant own = CountFor(match, isWon, rival->iMatchPoint, power);
    const Combatant other = !isLive ? StandIn(rival, !isWon, opponentsPower)
                                    : As(match.opponentID, [&] { return CountFor(match, !isWon, points, opponentsPower); });
    if (match.isRanked)
        LogBattle(Kind, own, other);
    if (!isLive)
        return;

    As(match.opponentID, [&] { TellOutcome(match.roomIndex); });
    AfterCommit([room] { room->isDecided = true; });
    if (room->stage == ArenaStage::Battle)
        for (const ArenaSeat& seat : room->seats)
            RemindLater(room->index, seat.accountID);
}

} // namespace

void LoseAbandonedMatch()
{
    const auto match = Own<WorldArenaMatch>();
    if (match->roomIndex == WorldArenaMatch::NoRoom && match->hasStarted && !match->isOver)
        Decide(*match, /*isWon=*/false, Own<Card>()->power, Find<Card>(match->opponentID)->power);
}

// A second report, of either player, is answered with what the first has decided.
HANDLER(EndWorldArena, std::int32_t /*dungeonID*/, std::int32_t opponentID, std::int32_t winLose, std::int32_t power,
        std::int32_t opponentsPower, std::int64_t roomIndex)
{
    const auto match = Own<WorldArenaMatch>();
    Require(match->opponentID != -1 && match->opponentID == opponentID && match->roomIndex == roomIndex);
    // A victory during the choice of heroes is reported without powers.
    if (!match->isOver)
        Decide(*match, winLose == DungeonClear::Won, match->hasStarted ? power : Own<Card>()->power,
               match->hasStarted ? opponentsPower : Find<Card>(opponentID)->power);

    const auto outcome = Own<WorldArenaOutcome>();
    const auto standing = StandingIn(Kind);
    Reply(standing, Require(outcome->result), Changes(), outcome->rewards, {});
}

// A room that both have left, or that a restart has ended, has no result and can't be returned to.
WHEN(TimePasses)
{
    auto& state = State().brPlayState;
    if (state && state->iModeID == ToInt(ContentsType::WorldArena) && !FindArenaRoom(state->RoomIndex, AccountID()))
        state = Ref<BRPlayState>::Make();
}

} // namespace Server
