/*
 * Makes accounts of three kinds and answers questions about the neighbours among them. Create
 * gives each account an id, enters it with a Visit so that State() refers to it, lays the common
 * ground and then lets the function for its kind add rank, gifts, heroes and team. Neighbours are
 * told from players by their id alone, and their level, age, face and hours online are computed
 * from it.
 */
#include "sample/server/core/players.h"

#include "base/enums/battle/e_unit_position.h"
#include "content/rows/content_rows.h"
#include "content/rows/possessions/hero_rows.h"
#include "content/rows/resource_rows.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/units.h"
#include "data/player/user_rank.h"
#include "data/rules/dungeons/content_tables.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/heroes/growth.h"
#include "data/rules/heroes/lookups.h"
#include "sample/server/core/account.h"
#include "sample/server/core/handler.h"
#include "sample/server/core/refills.h"

namespace Server {

namespace {

// Neighbours take the ids from here on, so IsNeighbour, NeighbourIDs and NeighbourIndex all rest
// on this number.
constexpr std::int32_t FirstAccountID = 10001;
constexpr std::int32_t OpenedByDungeon = 2; // an OpenType of the table opencontents

constexpr std::int32_t NewPlayersFace = 1; // of a hero who fights in the first battle
constexpr std::int32_t VeteranRank = 35;
constexpr std::int32_t VeteranDays = 40;
constexpr std::int64_t VeteranTicketsUsed = 20;

constexpr std::int32_t NeighbourHeroes = 12;  // three teams
constexpr std::int32_t WeakestNeighbours = 5; // whom a beginner can beat in the arena: enough for one offer after the other
constexpr std::int32_t WeakestNeighbourLevel = 2;
constexpr std::int32_t StrongestNeighbourLevel = 50;

// Ordered from front to back; SetTeam hands out the places in this order after sorting by role.
constexpr std::array TeamPlaces{EUnitPosition::EFront_1, EUnitPosition::EFront_2, EUnitPosition::EBack_1, EUnitPosition::EBack_2};

// The shared counter from which Create takes ids. It starts at the first neighbour's id.
struct AccountNumbers {
    std::int32_t next = FirstAccountID;

    FIELDS(next)
};

// A row of the table "first_gifts".
struct FirstGifts {
    std::string receiver; // "everyone", "new" or "veteran"
    std::vector<Ref<BRResourceInfo>> gifts;

    FIELDS(receiver, gifts)
};

struct NeighbourName {
    std::string name;

    FIELDS(name)
};

void GrantFirstGifts(std::string_view receiver)
{
    for (const auto& row : ServerTable<FirstGifts>("first_gifts"))
        if (row->receiver == receiver)
            Grant(row->gifts);
}

// Aims at the middle between the experience of two neighbouring ranks: with 100 and 200, and 30
// already earned, it grants 120. Going through Grant also brings the fame and the rank count. The
// rank below needs a row too, and the experience must not exceed the middle yet, as Grant refuses
// negative amounts.
void RaiseToRank(std::int32_t rank)
{
    const auto below = FindBy(State().RankInfo, &ScriptUserRankEXP::Rank, rank - 1);
    const auto reached = FindBy(State().RankInfo, &ScriptUserRankEXP::Rank, rank);
    Grant(ResourceType::CharEXP, -1, std::midpoint(below->EXP, reached->EXP) - State().Exp);
}

// The furthest yields the idle rewards.
void ClearStagesUpTo(std::int32_t dungeonID)
{
    // Only a later stage replaces the idle one, so the order in which contents are visited does
    // not matter. The loop then follows the predecessors back until an id of 0 or less; chains may
    // overlap, hence a count up to 1 instead of by 1.
    auto& idle = *State().UserDungoenAutoPlayInfo;
    idle.DungeonID = std::max(idle.DungeonID, dungeonID);
    for (; dungeonID > 0; dungeonID = BMContents::GetDungeonPreDungeonID(dungeonID))
        CountUpTo(CollectionType::DungeonClearCount, dungeonID, 1);
}

// A tutorial brings his first heroes.
void MakeNew()
{
    GrantFirstGifts("new");
    State().ProfileID = NewPlayersFace;
}

// The gifts come before FormFirstTeam, which picks from the heroes already owned. The shares run
// last and find rank, stages, team and tickets in place.
void MakeVeteran()
{
    RaiseToRank(VeteranRank);
    for (const auto& [content, rule] : BMContents::Tables().dicContentOpenType)
        if (rule->OpenType == OpenedByDungeon)
            ClearStagesUpTo(rule->OpenValue);
    GrantFirstGifts("veteran");
    FormFirstTeam();
    // Written straight into the holding, so that it neither counts as use for the missions nor
    // reaches the watchers, as Pay would have it.
    Holding(ResourceType::TotalDungeonTicket)->Value1 = BMUserInfo::GetCurrentTotalDungeonTicketCount() - VeteranTicketsUsed;
    RunShares(Moment::MadeVeteran);
}

// At the lowest tier and grade that allow the level.
void GrantHeroAtLevel(const UnitInfo& hero, std::int32_t level)
{
    // With top levels of 20, 40 and 60 for tiers 0, 1 and 2, level 50 gives tier 2. The search
    // stops at NormalTierMax, and a level beyond that tier's top is cut down to it.
    std::int32_t tier = 0;
    while (tier < hero.NormalTierMax && BMUnit::GetUnitTierUpinfo(tier, hero.ElementID)->MaxLv < level)
        ++tier;
    const auto row = BMUnit::GetUnitTierUpinfo(tier, hero.ElementID);
    Grant({ResourceType::Unit, hero.UnitID, -1, std::min(level, row->MaxLv), tier, row->UnitGrade});
}

// The neighbours go through all heroes but the one whom players begin with, so that a guild's members look different.
void ShowFace(Rows<UnitInfo> heroes, std::int32_t index, std::int32_t level)
{
    // The list was passed by value, so the caller's stays whole.
    std::erase_if(heroes, [](const auto& hero) { return hero->UnitID == NewPlayersFace; });
    // Spreads the neighbours evenly: with 60 faces, index 1 takes number 2 and index 29 number 58.
    // The product comes before the division, or the quotient would be lost to rounding.
    const auto& face = heroes.at(index * heroes.size() / NeighbourCount);
    if (!BMUserInfo::GetUnitInfoFromID(face->UnitID))
        GrantHeroAtLevel(*face, level);
    State().ProfileID = face->UnitID;
}

// Indexes 0 to 4 stay at level 2, then the level climbs over 25 steps: index 5 gets 2 + 48 * 1 /
// 25 = 3, index 17 gets 26 and index 29 gets 50.
std::int32_t LevelOfNeighbour(std::int32_t index)
{
    const std::int32_t stepsUp = std::max(0, index + 1 - WeakestNeighbours);
    return WeakestNeighbourLevel +
           (StrongestNeighbourLevel - WeakestNeighbourLevel) * stepsUp / (NeighbourCount - WeakestNeighbours);
}

void MakeNeighbour()
{
    const std::int32_t index = NeighbourIndex();
    const std::int32_t level = LevelOfNeighbour(index);
    State().NickName = ServerTable<NeighbourName>("names").at(static_cast<std::size_t>(index))->name;
    RaiseToRank(level + 2);

    const auto heroes = Filtered(BMUnit::GetUnitInfoList(), [](const UnitInfo& unit) { return unit.IsHero != 0; });
    auto unowned = heroes;
    // A drawn hero leaves the pool, so the twelve differ; heroes stays complete because ShowFace
    // chooses from it.
    for (std::int32_t i = 0; i < NeighbourHeroes && !unowned.empty(); ++i) {
        const auto hero = Draw(unowned);
        std::erase(unowned, hero);
        GrantHeroAtLevel(*hero, level);
    }
    FormFirstTeam();
    // Must follow FormFirstTeam, which sets ProfileID to the first hero and would overwrite the
    // face.
    ShowFace(heroes, index, level);
    RunShares(Moment::MadeNeighbour);
}

// The account looks as if it had been there for so many days.
std::int32_t Create(void (*makeKind)(), std::int32_t days)
{
    const std::int32_t accountID = Shared<AccountNumbers>()->next++;
    // The date is put back before the account is entered, so the steps below already see its age.
    Shared<Account>(accountID)->first.RegDate = Now().AddDays(-days);
    const Visit visit(accountID);

    State().NickName = FirstName(accountID);
    State().LastLoginDate = Now();
    State().UserDungoenAutoPlayInfo = Ref<BRDungeonAutoPlayInfo>::Of({.LastRewardDate = Now(), .LastUpdateDate = Now()});
    State().IsJoin = true;
    CountUpTo(CollectionType::RankupCount, -1, BMUserInfo::GetUserRank());
    RefillTickets();
    GrantFirstGifts("everyone");
    // Shares of Created find the common gifts and full tickets but nothing of the kind yet.
    // TimePasses comes after both.
    RunShares(Moment::Created);
    makeKind();
    RunShares(Moment::TimePasses);

    *Own<Card>() = *OwnCard();
    return accountID;
}

} // namespace

std::string FirstName(std::int32_t accountID)
{
    return fmt::format("Hero#{}", accountID);
}

std::int32_t CreateAccount(PlayerKind kind)
{
    return kind == PlayerKind::Veteran ? Create(MakeVeteran, VeteranDays) : Create(MakeNew, 0);
}

// Create raises the counter in step with id. Once it stands past the last neighbour, the loop has
// nothing to do. Players' accounts must come later, as one made earlier would take a neighbour's
// id. The strongest neighbour appears to be 100 days old, the weakest 4.
void CreateNeighbours()
{
    for (std::int32_t id = Shared<AccountNumbers>()->next; IsNeighbour(id); ++id)
        Create(MakeNeighbour, 2 * LevelOfNeighbour(id - FirstAccountID));
}

std::vector<std::int32_t> NeighbourIDs()
{
    std::vector<std::int32_t> ids(NeighbourCount);
    std::iota(ids.begin(), ids.end(), FirstAccountID);
    return ids;
}

bool IsNeighbour(std::int32_t accountID)
{
    return accountID >= FirstAccountID && accountID < FirstAccountID + NeighbourCount;
}

// Id and hour together leave out every third neighbour, and the next hour a different third. As 24
// is divisible by 3, the turn goes on unbroken over midnight.
bool IsAround(std::int32_t accountID)
{
    return IsNeighbour(accountID) ? (accountID + Now().Hour()) % 3 != 0 : IsOnline(accountID);
}

DateTime LastSeen(const Card& card)
{
    if (IsAround(card.AccountID))
        return Now();
    // A neighbour who is away now was there in the hour before, so he was last seen in its final
    // minute: 13:59 when it is 14:25, and 23:59 of the day before when it is 0:10.
    return IsNeighbour(card.AccountID) ? Now().Date().AddHours(Now().Hour()).AddMinutes(-1) : card.LastLoginDate;
}

// Lies within 0 and 29 only while State() is a neighbour's account.
std::int32_t NeighbourIndex()
{
    return AccountID() - FirstAccountID;
}

// The lower a role's number, the more it bears.
void SetTeam(std::int32_t partyType, std::vector<Ref<BRUnitInfo>> heroes)
{
    // The list is cut before it is sorted, so the caller's order decides who takes part and the
    // role only where he stands.
    heroes.resize(std::min(heroes.size(), TeamPlaces.size()));
    SortBy(heroes, [](const Ref<BRUnitInfo>& hero) { return ToInt(BMUnit::GetUnitRoleType(hero->ID)); });
    for (std::size_t i = 0; i < heroes.size(); ++i)
        BMUserInfo::AddParty(Ref<BRPartyInfo>::Of({partyType, ToInt(TeamPlaces[i]), heroes[i]->UID}), /*update=*/false);
}

void FormFirstTeam()
{
    auto heroes = BMUserInfo::GetUnitList();
    // Without heroes, both the profile and the team stay as they were.
    if (heroes.empty())
        return;
    State().ProfileID = heroes.front()->ID;
    SetTeam(ToInt(PartyType::Dungeon), std::move(heroes));
}

} // namespace Server
