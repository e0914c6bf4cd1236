/*
 * Builds the ranking lists of the arenas, boss dungeons, ordeal towers and world raid, and passes
 * on the arenas' battle logs. A ranking gathers results over the accounts, puts them in order, and
 * has Rank() write a line for each of the best from inside that account. Kept() holds the finished
 * lines for a few seconds, so they are shared between requests. GetRankInfo answers in one
 * message, while the three arena calls answer in numbered pages.
 */
#include "base/records/arenas/br_arena_info.h"
#include "base/records/arenas/br_contents_ranker.h"
#include "base/records/arenas/br_ranker.h"
#include "base/records/br_pair_int2.h"
#include "content/rows/dungeon_rows.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/units.h"
#include "data/rules/arenas/tag_arena_teams.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/heroes/looks/hero_groups.h"
#include "data/rules/heroes/total_power.h"
#include "data/rules/modes/towers.h"
#include "data/rules/modes/world_raid.h"
#include "engine/core/numbers.h"
#include "engine/flow/clock.h"
#include "sample/server/core/account.h"
#include "sample/server/core/devices.h"
#include "sample/server/core/handler.h"
#include "sample/server/core/players.h"
#include "sample/server/game/arena_standings.h"
#include "sample/server/game/boss_dungeons.h"
#include "sample/server/game/ordeal_tower.h"
#include "server/calls/game/arenas.h"
#include "server/calls/game/world_arena.h"

namespace Server {

namespace {

using Heroes = std::vector<Ref<BRUnitInfo>>;
using Rankers = std::vector<Ref<BRContentsRanker>>;

// Seven heroes with all their gear take up to 8 KB of the 256 that a message holds.
constexpr std::size_t MostHeroes = 7;
// 32 lines of 8 KB fill the 256 KB exactly, so a larger line calls for a smaller number here.
constexpr std::size_t MostInMessage = 32;
static_assert(MostInMessage > NeighbourCount, "a newcomer, who stands below them all, is to find himself");
constexpr std::size_t MostInArena = 100;
// A page of 20 lines takes up to 160 KB and so fits in a message, and 100 lines make five pages.
constexpr std::size_t LinesOfPage = 20;

// A look opens up to a hundred accounts, and nobody else is served meanwhile. So for some seconds all who ask see the same.
constexpr double SecondsKept = 10;

// Holds finished rankings by key. GetRankInfo uses the contents ID as key and ReplyInPages the
// call's ID, both in this one map, so a new caller needs a key that none of them uses.
struct KeptRankings {
    struct Entry {
        Rankers lines;
        Micros until;
    };
    std::map<std::int32_t, Entry> entries;
};

template<class Make> Rankers Kept(std::int32_t key, Make make)
{
    auto& entries = Live<KeptRankings>().entries;
    if (const auto known = entries.find(key); known != entries.end() && Clock::RealTime() < known->second.until)
        return known->second.lines;
    // The time starts once the list is made, so a slow ranking is still kept for the full ten
    // seconds. An outdated entry stays until the next request for its key replaces it.
    const Rankers lines = make();
    entries.insert_or_assign(key, KeptRankings::Entry{lines, Clock::RealTime() + ToMicros(SecondsKept)});
    return lines;
}

Heroes PartyHeroes(std::int32_t partyType)
{
    auto heroes = BMUserInfo::GetPartyUnitInfo(partyType);
    // Empty places in a party come as null, and the code that reads the heroes later doesn't check
    // for it.
    std::erase(heroes, nullptr);
    return heroes;
}

// The line of State(). Whoever asks adds what it is ranked by.
Ref<BRContentsRanker> OwnLine(Heroes heroes)
{
    // The smaller of the two sizes is taken so that a short party isn't filled up with nulls. The
    // cut comes before the power is summed, so the power belongs to the heroes shown.
    heroes.resize(std::min(heroes.size(), MostHeroes));
    const auto membership = Find<Membership>(AccountID()); // neighbours have none, and stand in the first group
    return Ref<BRContentsRanker>::Of({
        .ServerGroup = membership ? membership->group : ToInt(PlayerKind::New),
        .AccountID = AccountID(),
        .FightingPower = Truncate(BMUnit::GetTotalPower(heroes)),
        .Nickname = State().NickName,
        .vecPartyUnitInfo = heroes,
        .iExp = State().Exp,
        .RepresentProfile = State().ProfileID,
        .SkinID = BMUserInfo::GetUnitSkinItemIDFromID(State().ProfileID),
    });
}

// `lineOf` is called in the account of each of the best results, which come in their order.
template<class Result, class LineOf> Rankers Rank(const std::vector<Ref<Result>>& results, std::int32_t Result::* accountID,
                                                  LineOf lineOf, std::size_t most = MostInMessage)
{
    Rankers rankers;
    // Results past `most` are never opened, which saves the visit to their accounts. The caller
    // must have sorted them, as nothing is reordered here.
    for (const auto& result : results) {
        if (rankers.size() == most)
            break;
        // As() makes the result's account the current one while the line is written. That is why
        // OwnLine() and the lookups inside `lineOf` can use State() and BMUserInfo as if that
        // player had asked.
        rankers.push_back(As((*result).*accountID, [&] { return lineOf(*result); }));
        // The rank is the size after adding, so it starts at 1. Equal results get different ranks,
        // in the order in which they came.
        rankers.back()->Rank = CountOf(rankers);
    }
    return rankers;
}

// The tag arena shows the first of its teams, and the power of all three.
Rankers ArenaRanking(ArenaKind kind, std::size_t most)
{
    const auto lineOf = [kind](const BRArenaInfo& standing) {
        const auto line = OwnLine(PartyHeroes(DefenceParties(kind).front()));
        if (kind == ArenaKind::TagArena)
            line->FightingPower = TagArenaTeams::PowerOf(PartyType::TagArenaDefense1);
        line->iMatchPoint = standing.iMatchPoint;
        line->iGarde = standing.iGrade;
        return line;
    };
    return Rank(Standings(kind), &BRArenaInfo::iAccountID, lineOf, most);
}

template<class Call> void ReplyInPages(ArenaKind kind)
{
    // It starts with one empty page, so that an empty ranking is still answered, as page 1 of 1.
    // With 45 lines the pages hold 20, 20 and 5. A new page is opened only when a line needs it,
    // so 40 lines make two pages and no empty third.
    std::vector<std::vector<Ref<BRRanker>>> pages(1);
    for (const auto& line : Kept(Call::CallID, [kind] { return ArenaRanking(kind, MostInArena); })) {
        if (pages.back().size() == LinesOfPage)
            pages.emplace_back();
        pages.back().push_back(
            Ref<BRRanker>::Of({line->AccountID, line->Rank, line->FightingPower, line->Nickname, line->vecPartyUnitInfo,
                               line->iMatchPoint, line->iGarde, line->iExp, line->RepresentProfile, line->SkinID}));
    }
    for (std::int32_t number = 0; const auto& page : pages)
        Call::Reply(CountOf(pages), ++number, page);
}

Rankers BossRanking(std::int32_t group)
{
    struct Winner {
        std::int32_t accountID;
        Ref<BestBossWin> win;
    };
    std::vector<Ref<Winner>> winners;
    for (const auto& card : All<Card>())
        if (const auto best = Find<BestBossWins>(card->AccountID))
            if (const auto win = FindBy(best->wins, &BestBossWin::groupID, group))
                winners.push_back(Ref<Winner>::Of({card->AccountID, win}));
    // The highest floor comes first, then the fewest turns, then the fewest blocks. Floor 10 in 8
    // turns stands before floor 10 in 9 turns, and both before floor 9 in 3.
    SortBy(winners, [](const Ref<Winner>& one) { return std::tuple(-one->win->floor, one->win->turns, one->win->blocks); });

    return Rank(winners, &Winner::accountID, [](const Winner& winner) {
        Heroes heroes;
        // The win holds only hero IDs, which are looked up in the winner's account. A hero who
        // isn't found there is left out of the line.
        for (const std::int32_t heroID : winner.win->heroIDs)
            if (const auto hero = BMUserInfo::GetUnitInfoFromID(heroID))
                heroes.push_back(hero);
        const auto line = OwnLine(heroes);
        line->DungeonID = winner.win->dungeonID;
        line->TurnCount = winner.win->turns;
        line->AttackCount = winner.win->blocks;
        line->LastPlayTime = winner.win->time;
        return line;
    });
}

// On one floor the weaker party stands higher.
Rankers OrdealRanking(std::int32_t group)
{
    auto climbs = Filtered(All<OrdealBest>(), [group](const OrdealBest& best) { return best.groupID == group; });
    SortBy(climbs, [](const Ref<OrdealBest>& best) { return std::pair(-best->floor, best->totalPower); });
    const auto floors = BMContents::GetOrdealDungeonStageList(group);

    return Rank(climbs, &OrdealBest::accountID, [&](const OrdealBest& best) {
        const auto line = OwnLine(PartyHeroes(OrdealParty(group)));
        // If the group has no such floor, DungeonID keeps its default and the line is still shown.
        if (const auto floor = FindBy(floors, &DungeonData::Stage_index, best.floor))
            line->DungeonID = floor->DungeonID();
        // OwnLine() has put in the power of the party as it stands. The recorded power replaces
        // it, since the list is sorted by that one.
        line->FightingPower = best.totalPower;
        line->LastPlayTime = best.time;
        return line;
    });
}

// The latest incursion that somebody has met counts, and then the kills there.
Rankers RaidRanking()
{
    struct Raider {
        std::int32_t accountID;
        std::int32_t incursion;
        std::int32_t kills;
    };
    std::vector<Ref<Raider>> raiders;
    for (const auto& card : All<Card>())
        if (const auto account = Find<Account>(card->AccountID))
            for (const auto& best : account->first.vecWorldRaidClearInfo)
                if (best->second > 0)
                    raiders.push_back(Ref<Raider>::Of({card->AccountID, best->first, best->second}));

    SortBy(raiders, [](const Ref<Raider>& one) { return std::pair(-one->incursion, -one->kills); });
    std::set<std::int32_t> listed;
    // This keeps the first entry of an account, which after the sorting is its latest incursion.
    // With 9 kills in incursion 3 and 2 in incursion 4, he is listed for incursion 4 with 2.
    // Without the sorting before it, an older one could remain.
    std::erase_if(raiders, [&](const Ref<Raider>& one) { return !listed.insert(one->accountID).second; });

    return Rank(raiders, &Raider::accountID, [](const Raider& raider) {
        // Who has raided only in rooms has no team for it.
        const auto heroes = PartyHeroes(ToInt(PartyType::WorldRaid));
        const auto line = OwnLine(heroes.empty() ? PartyHeroes(ToInt(PartyType::Dungeon)) : heroes);
        line->iGarde = raider.incursion;
        line->iMatchPoint = raider.kills;
        line->DungeonID = BMContents::GetWorldRaidDungeonID(raider.incursion, /*partyCount=*/1);
        return line;
    });
}

// Chooses the ranking for a content. The group is the distance from the first of its kind, so
// BossDungeon1 gives group 0 and BossDungeon3 group 2. This needs the enum values of a kind to
// follow one another without a gap.
Rankers RankingOf(ContentsType content)
{
    using enum ContentsType;
    if (content >= BossDungeon1 && content <= BossDungeon3)
        return BossRanking(ToInt(content) - ToInt(BossDungeon1));
    if (content >= OrdealTower1 && content <= OrdealTower5)
        return OrdealRanking(ToInt(content) - ToInt(OrdealTower1));
    if (content == OrdealTower)
        return OrdealRanking(BMUnit::AllGroups);
    if (content == WorldRaid)
        return RaidRanking();
    // Contents without a ranking are refused here, since the ID comes from the request unchecked.
    Require(content == ArenaAttack || content == WorldArena);
    return ArenaRanking(content == WorldArena ? ArenaKind::WorldArena : ArenaKind::Arena, MostInMessage);
}

} // namespace

HANDLER(GetRankInfo, std::int32_t contentsID)
{
    const Rankers rankers = Kept(contentsID, [=] { return RankingOf(static_cast<ContentsType>(contentsID)); });
    // The lines are the kept ones and not copies. Writing to them does no harm, because the key is
    // the contents ID and all who share them get the same value.
    for (const auto& ranker : rankers)
        ranker->ContentsID = contentsID;
    Reply(rankers);
}

HANDLER(AreanRankInfo)
{
    ReplyInPages<AreanRankInfoReq>(ArenaKind::Arena);
}

HANDLER(TagArenaRankInfo)
{
    ReplyInPages<TagArenaRankInfoReq>(ArenaKind::TagArena);
}

HANDLER(GetWorldArenaRankInfo)
{
    ReplyInPages<GetWorldArenaRankInfoReq>(ArenaKind::WorldArena);
}

HANDLER(AreanBattleLog)
{
    Reply(BattleLogs(ArenaKind::Arena));
}

HANDLER(TagArenaBattleLog)
{
    Reply(BattleLogs(ArenaKind::TagArena));
}

HANDLER(GetWorldArenaBattleLog)
{
    Reply(BattleLogs(ArenaKind::WorldArena));
}

} // namespace Server
