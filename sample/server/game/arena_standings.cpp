/*
 * Keeps the season standings of the arenas, and turns the outcome of a battle into points, a tier
 * and log entries. Most of it works on the account that State() stands for at the moment, whose
 * record StandingIn makes and refreshes. New points go through SetPoints, which also picks the
 * tier, and that tier decides what the next battle brings. Ranks are computed anew by Standings
 * from copies, and RenewRank writes the player's own back. Once both sides of a battle have their
 * results, LogBattle puts the same entry into both logs.
 */
#include "sample/server/game/arena_standings.h"

#include "base/enums/modes/party_type.h"
#include "base/enums/modes/season_type.h"
#include "base/records/arenas/br_arena_battle_log.h"
#include "base/records/arenas/br_arena_info.h"
#include "base/records/arenas/br_arena_match_user.h"
#include "base/records/arenas/br_arena_result.h"
#include "base/records/arenas/br_ranking_info.h"
#include "content/rows/arena_rows.h"
#include "data/player/battles/arena.h"
#include "data/player/modes/tag_arena_info.h"
#include "data/player/modes/world_arena_info.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/units.h"
#include "sample/server/core/account.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/parties.h"

namespace Server {

namespace {

constexpr std::size_t LogsKept = 20;
constexpr std::int32_t Unranked = -1;

// A row for each ArenaKind.
struct Ladder {
    // A pointer to member, so that Standings can read the right arena's standing from the
    // ArenaPlaces of any account.
    Ref<BRArenaInfo> ArenaPlaces::* stored;
    SeasonType season;
    CollectionType bestTier;
    PartyType firstParty;
    std::int32_t partyCount;
};

const Ladder& LadderOf(ArenaKind kind)
{
    // The row is picked by the number of the kind, so the rows must stand in the order of
    // ArenaKind's values, and a new kind needs its row here.
    static constexpr Ladder Ladders[] = {
        {&ArenaPlaces::arena, SeasonType::Arena, CollectionType::ArenaTierUpCount, PartyType::ArenaDefense, 1},
        {&ArenaPlaces::tagArena, SeasonType::TagArena, CollectionType::TagArenaTierUpCount, PartyType::TagArenaDefense1, 3},
        {&ArenaPlaces::worldArena, SeasonType::Weekly, CollectionType::WorldArenaTierUpCount, PartyType::WorldArena, 1},
    };
    return Ladders[ToInt(kind)];
}

struct ArenaLogs {
    std::vector<Ref<BRArenaBattleLog>> battles;

    FIELDS(battles)
};

std::vector<Ref<BRArenaBattleLog>>& LogsOf(ArenaKind kind, std::int32_t accountID)
{
    // The key joins arena and account: account 1005 has its logs under "0/1005" in one arena and
    // "1/1005" in the next. The reference leads to the stored list.
    return Shared<ArenaLogs>(fmt::format("{}/{}", ToInt(kind), accountID))->battles;
}

Ref<BRArenaInfo>& PlaceInStore(ArenaKind kind)
{
    // A reference to the place itself, so that StandingIn can fill an empty one. The records
    // around the tag and world arena's standings must exist already.
    if (kind == ArenaKind::Arena)
        return State().userArenaInfo;
    return kind == ArenaKind::TagArena ? State().tagArenaMatchUserInfo->userArenaInfo : State().worldArenaInfo->userArenaInfo;
}

// Whether every account has its ArenaPlaces. A world that is older than they are gets them at the first look.
struct PlacesAreKept {
    bool forAll = false;

    FIELDS(forAll)
};

std::vector<Ref<ArenaPlaces>> AllPlaces()
{
    // The exchange sets the flag and answers its former value, so the copying from the accounts is
    // done once, and later calls go straight to the list.
    if (!std::exchange(Shared<PlacesAreKept>()->forAll, true))
        for (const auto& account : All<Account>())
            *Shared<ArenaPlaces>(account->first.brArenaInfo->iAccountID) = ArenaPlaces::Of(*account);
    return All<ArenaPlaces>();
}

// The highest whose points are reached. One that names ranks is only for those.
std::int32_t TierFor(ArenaKind kind, std::int32_t points, std::int32_t rank)
{
    // The first row that fits is taken, so the rows must come from the highest tier down. A row
    // with a RankMax of 100 takes rank 100, but neither 101 nor the -1 of an unranked player; one
    // with a RankMax of 0 or less asks for points alone.
    for (const auto& tier : RulesOf(kind).tiers())
        if (points >= tier->PointMin && (tier->RankMax <= 0 || (rank != Unranked && rank <= tier->RankMax)))
            return tier->Tier;
    return 1;
}

const ArenaTierInfo& TierOf(ArenaKind kind)
{
    // The tier as it was last set, not computed anew. Refuses when the rules have no row for it.
    return *Require(FindBy(RulesOf(kind).tiers(), &ArenaTierInfo::Tier, StandingIn(kind)->iGrade));
}

Ref<BRArenaResult> AddPoints(ArenaKind kind, bool isWon, std::int32_t points)
{
    const auto standing = StandingIn(kind);
    // Noted first, since SetPoints changes this same record in place. The result tells what was
    // really gained or lost: 5 points with -12 added give 5 before and 0 after, not -7.
    const std::int32_t before = standing->iMatchPoint, tierBefore = standing->iGrade;
    ++(isWon ? standing->iWinCount : standing->iLoseCount);
    SetPoints(kind, before + points);
    return Ref<BRArenaResult>::Of({isWon, before, standing->iMatchPoint, tierBefore, standing->iGrade});
}

} // namespace

Ref<BRArenaInfo> StandingIn(ArenaKind kind)
{
    auto& standing = PlaceInStore(kind);
    if (!standing)
        standing = Ref<BRArenaInfo>::Make();
    // The ID differs when the record is new to this account. Its times then start now, so that no
    // reward time counts from before.
    if (std::exchange(standing->iAccountID, AccountID()) != AccountID())
        standing->tmLastRecvTime = standing->tmUpdateTime = Now();
    NotAhead(standing->tmLastRecvTime);
    // Copied in on every call, as Standings shows the others from their stored records, which are
    // only as fresh as their last call of this.
    standing->strNickname = State().NickName;
    standing->iExp = State().Exp;
    standing->RepresentProfile = State().ProfileID;
    standing->SkinID = BMUserInfo::GetUnitSkinItemIDFromID(State().ProfileID);
    standing->vecAwakenStat = State().vecAwakenStat.Values();
    return standing;
}

// Neighbours are in every season. The others' standings are read as stored, without opening their accounts.
std::vector<Ref<BRArenaInfo>> Standings(ArenaKind kind)
{
    std::vector<Ref<BRArenaInfo>> standings;
    // Copies, so that the ranks and tiers written below leave the stored standings alone.
    const auto add = [&](const BRArenaInfo& standing) {
        if (standing.iSeasonID == RunningSeason(kind) || IsNeighbour(standing.iAccountID))
            standings.push_back(Ref<BRArenaInfo>::Make(standing));
    };
    for (const auto& places : AllPlaces())
        if (const auto& stored = (*places).*LadderOf(kind).stored; stored && stored->iAccountID != AccountID())
            add(*stored);
    // The player's own comes from State(), and was skipped above so as not to be listed twice.
    // None is made here for a player without one.
    if (const auto& own = PlaceInStore(kind))
        add(*own);

    // The negated points put the highest first, and equal points go by the lower account ID, so
    // that the order is the same on each call: 300 points with ID 7, 300 with ID 9, then 200 with
    // ID 1.
    SortBy(standings, [](const Ref<BRArenaInfo>& standing) { return std::pair(-standing->iMatchPoint, standing->iAccountID); });
    for (std::int32_t rank = 0; const auto& standing : standings) {
        standing->iRank = ++rank;
        standing->iGrade = TierFor(kind, standing->iMatchPoint, rank);
    }
    return standings;
}

Ref<BRRankingInfo> RenewRank(ArenaKind kind)
{
    const auto standing = StandingIn(kind);
    const auto listed = FindBy(Standings(kind), &BRArenaInfo::iAccountID, AccountID());
    // Must be set before SetPoints, which reads the rank to pick the tier. The points given there
    // are the old ones, so only the tier can change.
    standing->iRank = listed ? listed->iRank : Unranked;
    SetPoints(kind, standing->iMatchPoint);
    return Ref<BRRankingInfo>::Of({RunningSeason(kind), standing->iRank, standing->iMatchPoint});
}

std::int32_t RunningSeason(ArenaKind kind)
{
    return Season(LadderOf(kind).season);
}

void SetPoints(ArenaKind kind, std::int32_t points)
{
    const auto standing = StandingIn(kind);
    standing->iMatchPoint = std::max(points, 0);
    // Uses the rank as last stored. The new points don't move it before the next RenewRank.
    const std::int32_t tier = TierFor(kind, standing->iMatchPoint, standing->iRank);
    if (kind == ArenaKind::Arena && tier != standing->iGrade) { // what waits was earned in the former league
        // Read before the time, the count and the tier are overwritten, so that it is still the
        // count under the former tier.
        const std::int32_t waiting = BMUserInfo::GetArenaTierRewardCount();
        standing->tmLastRecvTime = Now().AddSeconds(-BMUserInfo::GetArenaTierRewardTime());
        standing->iRewardCount = waiting;
    }
    standing->iGrade = tier;
    CountUpTo(LadderOf(kind).bestTier, -1, standing->iGrade);
}

Ref<BRArenaResult> CountAttack(ArenaKind kind, bool isWon, std::int32_t opponentsPoints)
{
    const auto standing = StandingIn(kind);
    // Each streak ends the other: after three wins, a loss leaves Winning at 0 and Losing at 1.
    standing->Winning = isWon ? standing->Winning + 1 : 0;
    standing->Losing = isWon ? 0 : standing->Losing + 1;
    // The tier held before this battle, as AddPoints changes it only afterwards.
    const ArenaTierInfo& tier = TierOf(kind);
    // Equal points count as an upper opponent: with 1000 points, one of 1000 is upper and one of
    // 999 is lower.
    if (opponentsPoints >= standing->iMatchPoint)
        return AddPoints(kind, isWon, isWon ? tier.UpperWinPoint : tier.UpperLosePoint);
    return AddPoints(kind, isWon, isWon ? tier.LowerWinPoint : tier.LowerLosePoint);
}

Ref<BRArenaResult> CountDefence(ArenaKind kind, bool isWon)
{
    // Unlike an attack, a defence leaves the streaks alone and doesn't look at the attacker's
    // points.
    return AddPoints(kind, isWon, isWon ? TierOf(kind).DefenceWinPoint : TierOf(kind).DefenceLosePoint);
}

std::vector<std::int32_t> DefenceParties(ArenaKind kind)
{
    std::vector<std::int32_t> parties(LadderOf(kind).partyCount);
    // Fills in consecutive numbers from the first party on, so the tag arena's three defence
    // parties must follow each other in PartyType.
    std::iota(parties.begin(), parties.end(), ToInt(LadderOf(kind).firstParty));
    return parties;
}

Ref<BRArenaMatchUser> TeamOf(ArenaKind kind, std::int32_t accountID)
{
    // Within As, State() is that of the given account, so StandingIn and TeamsIn answer for it and
    // not for the caller. The standing is cloned to keep the answer apart from the stored record.
    return As(accountID, [kind] {
        const auto [slots, heroes] = TeamsIn(DefenceParties(kind));
        return Ref<BRArenaMatchUser>::Of(
            {.brArenaInfo = StandingIn(kind).Clone(), .vecUnitInfo = heroes, .tmRecvTime = Now(), .vceUnitPartyInfo = slots});
    });
}

Combatant StandIn(const Ref<BRArenaInfo>& standing, bool isWon, std::int32_t power)
{
    // Before and after are the same, so the log shows no change, and no win or loss is counted.
    const std::int32_t points = standing->iMatchPoint;
    return {standing, Ref<BRArenaResult>::Of({isWon, points, points, standing->iGrade, standing->iGrade}), power};
}

Ref<BRArenaBattleLog> LogBattle(ArenaKind kind, const Combatant& attacker, const Combatant& defender)
{
    const auto log = Ref<BRArenaBattleLog>::Of({
        .iLogIndex = Saturate32(NewUid()),
        .iSeasonID = RunningSeason(kind),
        .iWinLose = attacker.result->iWinLose,
        .iAttackUserAccountID = attacker.standing->iAccountID,
        .strAttackUserNickName = attacker.standing->strNickname,
        .iAttackUserExp = attacker.standing->iExp,
        .iAttackUserBeforeMatchPoint = attacker.result->iBeforeMatchPoint,
        .iAttackUserAfterMatchPoint = attacker.result->iAfterMatchPoint,
        .iAttackUserTotalPower = attacker.power,
        .iAttackUserUnitID = attacker.standing->RepresentProfile,
        .iAttackUserTier = attacker.result->iAfterGrade,
        .iDefenseUserAccountID = defender.standing->iAccountID,
        .strDefenseUserNickName = defender.standing->strNickname,
        .iDefenseUserExp = defender.standing->iExp,
        .iDefenseUserBeforeMatchPoint = defender.result->iBeforeMatchPoint,
        .iDefenseUserAfterMatchPoint = defender.result->iAfterMatchPoint,
        .iDefenseUserTotalPower = defender.power,
        .iDefenseUserUnitID = defender.standing->RepresentProfile,
        .iDefenseUserTier = defender.result->iAfterGrade,
        .tmRegDate = Now(),
        .AttackUserSkinID = attacker.standing->SkinID,
        .DefenseUserSkinID = defender.standing->SkinID,
    });
    for (const auto* side : {&attacker, &defender}) {
        auto& logs = LogsOf(kind, side->standing->iAccountID);
        // The newest goes to the front, so the cut below drops the oldest: 20 entries become 21,
        // then 20 again.
        logs.insert(logs.begin(), log);
        // Without the min, a shorter log would be filled up with empty entries.
        logs.resize(std::min(logs.size(), LogsKept));
    }
    return log;
}

std::vector<Ref<BRArenaBattleLog>>& BattleLogs(ArenaKind kind)
{
    return LogsOf(kind, AccountID());
}

} // namespace Server
