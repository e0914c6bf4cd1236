/*
 * Chooses whom a player may attack in an arena, settles those attacks and moves the player from
 * season to season. For each kind and account one OfferedOpponents is kept, holding the last offer
 * and the attack begun from it. VisitArena and RenewOffer fill it through MakeOffer, BeginAttack
 * notes the opponent, and EndAttack settles that attack once and keeps its result for repeated
 * calls. MatchUpdateEnable in the standing links the two halves: a new offer clears it and a
 * finished attack sets it, which allows a free renewal.
 */
#include "sample/server/game/arena_offers.h"

#include "base/enums/modes/arena_match_user_reset_type.h"
#include "base/records/all.h"
#include "content/rows/arena_rows.h"
#include "data/player/modes/arena_offer.h"
#include "data/player/possessions/units.h"
#include "data/rules/arenas/arena_tiers.h"
#include "data/rules/heroes/total_power.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/battles.h"
#include "sample/server/game/parties.h"

namespace Server {

namespace {

constexpr std::int32_t NoTicket = -160;
// Stands in iSeasonID for a player who has left a season and not entered the next.
constexpr std::int32_t NoSeason = -1;

// The values of iMatchResult.
constexpr std::int32_t NotFought = -1, MayAttackAgain = 0, Won = 1, Lost = 2;

// The match groups of an offer's opponents, from the strongest on. They are drawn from so many nearest in points.
constexpr std::array OfferedGroups{0, 1, 1, 2};
constexpr std::ptrdiff_t NearestCount = 8;
constexpr std::size_t BeatableCount = 2; // so many are no stronger than the player, as long as there are such

constexpr std::int32_t FirstPoints = 1000;
constexpr std::int32_t PointsBetweenNeighbours = 40;
constexpr std::int32_t VeteranPoints = 1520;
constexpr std::int32_t VeteranPastBattles = 6;
constexpr std::int32_t HoursBetweenPastBattles = 7;

// By ArenaKind.
constexpr std::int32_t ArenaNames[] = {929, "arena.tag"_text, "worldArena.title"_text};

// What differs between the kinds of arena, so that the functions below can serve them with the
// same code.
struct Terms {
    ContentsType content;
    ResourceType ticket;
    CollectionType winPoints;
    std::int32_t (*winPointsFor)(std::int32_t group);
    BMError noRefresh;
};

const Terms& TermsOf(ArenaKind kind)
{
    static const Terms Arena{ContentsType::ArenaAttack, ResourceType::ArenaTicket, CollectionType::ArenaAttackWinPoint,
                             BMContents::GetArenaMissionPoint, BMError::Error_ArenaCanNotResetMatchUserList};
    static const Terms Tag{ContentsType::TagArenaAttack, ResourceType::TagArenaTicket, CollectionType::TagArenaAttackWinPoint,
                           BMContents::GetTagArenaMissionPoint, BMError::Error_TagArenaCanNotResetMatchUserList};
    return kind == ArenaKind::Arena ? Arena : Tag;
}

// The attack is kept apart from the opponents, since an offer may be renewed while an attack is
// still open. An attackedID of -1 means none has been begun.
struct OfferedOpponents {
    Opponents opponents;
    std::int32_t attackedID = -1;
    bool hasEnded = false;
    Ref<BRArenaResult> result; // of that attack, once it has

    FIELDS(opponents, attackedID, hasEnded, result)
};

OfferedOpponents& OfferOf(ArenaKind kind)
{
    // Kind 1 and account 42 share the key 1/42. Callers get a reference, so what they change stays
    // in the offer.
    return *Shared<OfferedOpponents>(fmt::format("{}/{}", ToInt(kind), AccountID()));
}

// Draws from the first ones until there are so many opponents. Who has no team to fight is passed over.
void AddOpponents(ArenaKind kind, std::vector<Ref<BRArenaInfo>> rivals, std::size_t count, Opponents& opponents)
{
    while (!rivals.empty() && opponents.size() < count) {
        // The rivals must come sorted by nearness. As each one drawn is taken out, the next
        // nearest moves into the window, and the loop ends even if nobody has a team.
        const auto rival = Draw(std::vector(rivals.begin(), rivals.begin() + std::min(std::ssize(rivals), NearestCount)));
        std::erase(rivals, rival);
        // The second pass of MakeOffer sees those chosen in the first again.
        if (ArenaOffer::Selected(opponents, rival->iAccountID))
            continue;
        const auto opponent = TeamOf(kind, rival->iAccountID);
        if (opponent->vecUnitInfo.empty())
            continue;
        // Grade and rank come from the standings, and MakeOffer sorts by this rank.
        opponent->brArenaInfo->iGrade = rival->iGrade;
        opponent->brArenaInfo->iRank = rival->iRank;
        opponents.push_back(opponent);
    }
}

// Nobody of the last offer is in the next, which may have cost diamonds.
Opponents MakeOffer(ArenaKind kind)
{
    const std::int32_t points = StandingIn(kind)->iMatchPoint;
    const Opponents last = OfferOf(kind).opponents;
    auto rivals = Filtered(Standings(kind), [&last](const BRArenaInfo& other) {
        return other.iAccountID != AccountID() && !ArenaOffer::Selected(last, other.iAccountID);
    });
    SortBy(rivals, [points](const Ref<BRArenaInfo>& other) { return std::abs(other->iMatchPoint - points); });
    const auto isBeatable = [power = OwnCard()->power](const BRArenaInfo& other) {
        return Require(Find<Card>(other.iAccountID))->power <= power;
    };

    Opponents opponents;
    // The first pass seeks up to two whom the player can match, and the second fills up to four
    // from all rivals. The rivals go in by value, so the first pass takes nobody from the second.
    AddOpponents(kind, Filtered(rivals, isBeatable), BeatableCount, opponents);
    AddOpponents(kind, rivals, OfferedGroups.size(), opponents);
    SortBy(opponents, [](const Ref<BRArenaMatchUser>& opponent) { return opponent->brArenaInfo->iRank; });
    // There are never more opponents than groups, as the second pass stops at that size. Ranks 12,
    // 30, 31 and 50 get the groups 0, 1, 1 and 2; with only three opponents, group 2 is missing.
    for (std::size_t i = 0; i < opponents.size(); ++i) {
        opponents[i]->iMatchIndex = static_cast<std::int32_t>(i);
        opponents[i]->UserMatchGroup = OfferedGroups[i];
    }
    // Until an attack has ended, the next free renewal has to wait for its time.
    StandingIn(kind)->MatchUpdateEnable = 0;
    return OfferOf(kind).opponents = opponents;
}

std::int32_t PowerOf(const BRArenaMatchUser& team)
{
    return Truncate(
        BMUnit::GetTotalPower(team.vecUnitInfo, {.roleStats = BMUnit::GetUnitAwakenRoleStat(team.brArenaInfo->vecAwakenStat)}));
}

void CountPlays(ContentsType content, bool isWon)
{
    Count(CollectionType::ContentsPlayCount, ToInt(content));
    if (isWon)
        Count(CollectionType::ContentsClearCount, ToInt(content));
    // Only the arena's reply carries the day's plays.
    if (content != ContentsType::ArenaAttack)
        return;

    auto& counts = State().dailyPlayCount;
    auto today = FindBy(counts, &BRContentsDailyPlayCount::ContentsID, ToInt(content));
    if (!today)
        today = counts.emplace_back(Ref<BRContentsDailyPlayCount>::Of({.ContentsID = ToInt(content)}));
    // Four plays of an earlier day become 1, and four of today become 5. The exchange also stamps
    // the record with today.
    today->PlayCount = std::exchange(today->Season, Season()) == Season() ? today->PlayCount + 1 : 1;
}

void Seat(ArenaKind kind, std::int32_t points)
{
    // Goes straight into the running season without EnterSeason, so the teams it would ask for are
    // set here.
    SetStrongestTeams(DefenceParties(kind));
    StandingIn(kind)->iSeasonID = RunningSeason(kind);
    SetPoints(kind, points);
}

// Attacks and defences by turns, of which every third is lost. The neighbour's points stay as they are.
void MakeUpPastBattle(ArenaKind kind, std::int32_t number)
{
    // From 0 to 5: defence lost, attack won, defence won, attack lost, defence won, attack won.
    const bool isAttack = number % 2 != 0, isWon = number % 3 != 0;
    const auto other = TeamOf(kind, NeighbourIDs().at(NeighbourCount / 3 + number));
    const BRArenaInfo& theirs = *other->brArenaInfo;
    const auto result = isAttack ? CountAttack(kind, isWon, theirs.iMatchPoint) : CountDefence(kind, isWon);
    // His points now count as those after the battle, and the ones before are worked back from the
    // player's change. If the player went from 1520 to 1540, a neighbour at 1500 is logged as
    // going from 1520 to 1500.
    const std::int32_t before = theirs.iMatchPoint + result->iAfterMatchPoint - result->iBeforeMatchPoint;

    const Combatant own{StandingIn(kind), result, PowerOf(*TeamOf(kind, AccountID()))};
    const Combatant neighbour{other->brArenaInfo,
                              Ref<BRArenaResult>::Of({!isWon, before, theirs.iMatchPoint, theirs.iGrade, theirs.iGrade}),
                              PowerOf(*other)};
    const auto log = isAttack ? LogBattle(kind, own, neighbour) : LogBattle(kind, neighbour, own);
    // Number 0 lies 42 hours back and number 5 lies 7 hours back, so the order of counting is also
    // the order in time.
    log->tmRegDate = Now().AddHours(-HoursBetweenPastBattles * (VeteranPastBattles - number));
}

} // namespace

void LeaveEndedSeason(ArenaKind kind)
{
    const auto standing = StandingIn(kind);
    if (standing->iSeasonID == NoSeason || standing->iSeasonID == RunningSeason(kind))
        return;
    // The prize goes by the grade reached, so it must be sent before the points are reset. A grade
    // without a reward row gets no mail.
    if (const auto prize = FindBy(SeasonRewards(kind), &RewardRankingExcel::RangeMin, standing->iGrade))
        SendMail(ArenaNames[ToInt(kind)], "arena.seasonOver.text"_text, prize->GetReward());
    // Marks the season as left, so a later call returns early and sends no second prize.
    standing->iSeasonID = NoSeason;
    standing->iWinCount = standing->iLoseCount = 0;
    SetPoints(kind, Require(FindBy(RulesOf(kind).tiers(), &ArenaTierInfo::Tier, standing->iGrade))->ResetPoint);
    OfferOf(kind).opponents.clear();
}

Opponents VisitArena(ArenaKind kind)
{
    ForgetArenaBattle();
    // Has to come before the offer is read, since leaving a season clears it.
    LeaveEndedSeason(kind);
    for (const auto& opponent : OfferOf(kind).opponents)
        NotAhead(opponent->tmRecvTime);
    // An offer that still stands is shown again, so visiting doesn't draw new opponents.
    return OfferOf(kind).opponents.empty() ? MakeOffer(kind) : OfferOf(kind).opponents;
}

bool EnterSeason(ArenaKind kind)
{
    // Every defence party needs a hero. This is asked before anything changes, so a refusal leaves
    // the standing as it was.
    for (const std::int32_t party : DefenceParties(kind))
        Require(!TeamsIn({party}).heroes.empty());
    LeaveEndedSeason(kind);
    const auto standing = StandingIn(kind);
    if (standing->iSeasonID != NoSeason)
        return false;
    standing->iSeasonID = RunningSeason(kind);
    standing->MatchUpdateEnable = 1;
    return true;
}

Opponents RenewOffer(ArenaKind kind, std::int32_t resetType)
{
    const Terms& terms = TermsOf(kind);
    const auto rule = Require(BMContents::GetRefreshInfo(terms.content));
    const auto standing = StandingIn(kind);
    if (resetType == ToInt(ArenaMatchUserResetType::UseCostChange)) {
        // The grade is checked before the cost is taken.
        Require(standing->iGrade < rule->notUseTier, terms.noRefresh);
        Pay(*rule->GetCost());
    } else {
        // With a RefreshTime of 10, an offer made at 12:00 may be renewed freely from 12:10 on, or
        // sooner once an attack has ended.
        const bool isDue = ArenaOffer::TimeOf(OfferOf(kind).opponents).AddMinutes(rule->RefreshTime) <= Now();
        Require(isDue || standing->MatchUpdateEnable != 0, terms.noRefresh);
    }
    return MakeOffer(kind);
}

Ref<BRArenaMatchUser> BeginAttack(ArenaKind kind, std::int32_t opponentID, std::int32_t randomSeed)
{
    const Terms& terms = TermsOf(kind);
    OfferedOpponents& offer = OfferOf(kind);
    const auto opponent = Require(ArenaOffer::Selected(ArenaOffer::Matchable(offer.opponents), opponentID));
    // A ticket must be there now but is taken only in EndAttack.
    Require(Holding(terms.ticket)->Value1 > 0, NoTicket);

    offer.attackedID = opponentID;
    // Opens the attack for EndAttack, which settles nothing while this is true.
    offer.hasEnded = false;
    State().brPlayState = Ref<BRPlayState>::Of(
        {ToInt(terms.content), ToInt(terms.content), opponentID, LocalBattle, RunningSeason(kind), randomSeed, Now()});
    return opponent;
}

AttackEnd EndAttack(ArenaKind kind, std::int32_t opponentID, bool isWon, std::int32_t power)
{
    OfferedOpponents& offer = OfferOf(kind);
    Require(offer.attackedID == opponentID);
    // A repeated report gets the kept result without a log, and no ticket, play or point is
    // counted twice.
    if (std::exchange(offer.hasEnded, true))
        return {offer.result};

    const Terms& terms = TermsOf(kind);
    State().brPlayState = Ref<BRPlayState>::Make();
    // Takes one ticket, or none if they have run out since the attack began, so that the end of
    // the fight can still be booked.
    Pay(terms.ticket, -1, std::min<std::int64_t>(1, Holding(terms.ticket)->Value1));
    CountPlays(terms.content, isWon);

    // Whoever has fought may ask for new opponents. A loss leaves one more try.
    StandingIn(kind)->MatchUpdateEnable = 1;
    const auto offered = ArenaOffer::Selected(offer.opponents, opponentID);
    // A win gives 1. A first loss turns -1 into 0, and a loss after that gives 2.
    if (offered)
        offered->iMatchResult = isWon ? Won : offered->iMatchResult == NotFought ? MayAttackAgain : Lost;
    if (offered && isWon)
        Count(terms.winPoints, -1, std::max(terms.winPointsFor(offered->UserMatchGroup), 0));

    // If the offer was renewed during the fight, he is no longer in it and his team is looked up
    // anew. Such a win brings no win points.
    const auto opponent = offered ? offered : TeamOf(kind, opponentID);
    offer.result = CountAttack(kind, isWon, opponent->brArenaInfo->iMatchPoint);
    const std::int32_t theirPower = PowerOf(*opponent);
    // A neighbour only gets a result for the log, while for another player the defence is counted
    // under his own account, with the outcome turned round.
    const Combatant defender =
        IsNeighbour(opponentID)
            ? StandIn(opponent->brArenaInfo, !isWon, theirPower)
            : Combatant{opponent->brArenaInfo, As(opponentID, [&] { return CountDefence(kind, !isWon); }), theirPower};
    return {offer.result, LogBattle(kind, {StandingIn(kind), offer.result, power}, defender)};
}

void SeatNeighbour(ArenaKind kind)
{
    // Neighbour 3 starts between 1120 and 1159. The bands don't overlap, so a higher index means
    // more points.
    Seat(kind, FirstPoints + NeighbourIndex() * PointsBetweenNeighbours + Between(0, PointsBetweenNeighbours - 1));
}

void SeatVeteran(ArenaKind kind)
{
    // The starting points come first, because the past battles then count up or down from them.
    Seat(kind, VeteranPoints);
    for (std::int32_t number = 0; number < VeteranPastBattles; ++number)
        MakeUpPastBattle(kind, number);
}

WHEN(Created)
{
    for (const ArenaKind kind : {ArenaKind::Arena, ArenaKind::TagArena}) {
        StandingIn(kind)->iMatchPoint = FirstPoints;
        StandingIn(kind)->GroupID = 0; // the world has one league
    }
}

} // namespace Server
