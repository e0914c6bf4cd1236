/*
 * Builds leaderboards, battle logs, tier promotions and a ranker's profile for the arenas. Rows
 * combine a fixed list of names with figures computed from their position, while teams and faces
 * come from the heroes whom the player owns. Templates let the plain, tag and world arenas share
 * the same rows, even where their argument types differ.
 */
#include "framework/popup_args/rankings.h"
#include "base/records/arenas/br_arena_battle_log.h"
#include "base/records/arenas/br_contents_ranker.h"
#include "base/records/arenas/br_ranker.h"
#include "base/records/heroes/br_unit_info.h"
#include "data/player/player_state.h"
#include "data/player/possessions/units.h"
#include "framework/popup_args/arenas.h"
#include "framework/popups/bm_popup_box.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

constexpr std::array Names{"Thistledown", "Old Marrow", "Fenn", "Kestrel", "Juniper", "Bramblewick"};
// Has to lie between 1 and the number of names, or no row would carry the player's own account.
constexpr std::int32_t OwnRank = 5;

// Of the veteran's heroes.
std::vector<Ref<BRUnitInfo>> Team(std::size_t first, std::size_t count)
{
    const auto heroes = BMUserInfo::GetUnitList();
    std::vector<Ref<BRUnitInfo>> team;
    // Wraps around at the end of the list, so a short list repeats its heroes: with five of them,
    // a start at 4 and a count of 3 give those at 4, 0 and 1. The player must own at least one
    // hero, as the remainder divides by their number.
    for (std::size_t i = first; i < first + count; ++i)
        team.push_back(heroes[i % heroes.size()]);
    return team;
}

template<class Arg> Ref<PopupBoxArg> Ranking()
{
    const auto list = Ref<Arg>::Make();
    for (std::int32_t rank = 1; const char* name : Names) {
        // Teams shrink down the board: rank 1 gets six heroes starting with the second, and rank 6
        // gets one. With a seventh name the team would be empty, and front() below needs a hero.
        const auto team = Team(rank, 7 - rank);
        // The rank doubles as the account id, except on the player's own row. Power falls from
        // 160,000 at rank 1 to 26,666 at rank 6, and the points from 2230 to 1380.
        list->arenaBattleLog.push_back(
            Ref<BRRanker>::Of({rank == OwnRank ? BMUserInfo::State().AccountID : rank, rank, 160'000 / rank, name, team,
                               2400 - 170 * rank, 8 - rank, BMUserInfo::State().Exp, team.front()->ID}));
        ++rank;
    }
    return list;
}

// Attacks and defences, won and lost.
template<class Arg> Ref<PopupBoxArg> Battles()
{
    const auto& player = BMUserInfo::State();
    const auto list = Ref<Arg>::Make();
    for (std::int32_t i = 0; const char* name : Names) {
        const std::int32_t face = Team(i, 1).front()->ID, tier = 3 + i % 3, power = 21'500 + 1730 * i;
        // The attacker loses battles 2 and 3 and wins the rest. As the player attacks in the even
        // ones, the first four battles cover an attack won, a defence lost, an attack lost and a
        // defence won.
        const bool hasAttackerWon = i / 2 != 1;
        // The attacker's half comes first and the defender's second. In battle 2 the player drops
        // from 1500 to 1488 as attacker, and the other side rises to 1505.
        list->arenaBattleLog.push_back(
            Ref<BRArenaBattleLog>::Of({i, 1, hasAttackerWon, i % 2 == 0 ? player.AccountID : i, name, player.Exp, 1500,
                                       hasAttackerWon ? 1525 : 1488, power, face, tier, i % 2 == 0 ? i : player.AccountID, name,
                                       player.Exp, 1500, hasAttackerWon ? 1495 : 1505, power, face, tier}));
        ++i;
    }
    return list;
}

template<class Arg> Ref<PopupBoxArg> Nothing()
{
    return Ref<Arg>::Make();
}

Ref<PopupBoxArg> TierUp(EPopupboxType popup)
{
    const auto tierUp = Ref<PBPvpTierUp>::Make(popup);
    tierUp->prevTier = 3;
    tierUp->grade = 4;
    // The popup type is captured by value because the callback runs after this function has
    // returned. It must be the type under which the table lists the popup, or another one would be
    // closed.
    tierUp->completeSubject.Subscribe(&Owner::Program(), [popup] { BMPopupBox::ClosePopupBox(popup); });
    return tierUp;
}

Ref<PopupBoxArg> Ranker()
{
    const auto& player = BMUserInfo::State();
    const auto profile = Ref<PBRankerDetailProfile>::Make();
    profile->info = Ref<BRContentsRanker>::Of({.ServerGroup = 1,
                                               .Rank = 2,
                                               .FightingPower = 148'200,
                                               .Nickname = Names[0],
                                               .vecPartyUnitInfo = Team(0, 7),
                                               .iGarde = 5,
                                               .iExp = player.Exp,
                                               .RepresentProfile = player.ProfileID});
    profile->unitID =
        std::ranges::max(profile->info->vecPartyUnitInfo, {}, [](const auto& hero) { return hero->vecEquipInfo.size(); })->ID;
    return profile;
}

const Popups popups{
    {"PopupboxPvPRank"_popup, Ranking<PBPvPRank>},
    {"PopupboxPvPRank"_popup, Nothing<PBPvPRank>, "empty"},
    {"PopupboxTagPvPRank"_popup, Ranking<PBPvPRank>},
    {"PopupboxWorldArenaRank"_popup, Ranking<PBWorldArenaRank>},
    {"PopupboxPvPReview"_popup, Battles<PBPvPReview>},
    {"PopupboxPvPReview"_popup, Nothing<PBPvPReview>, "empty"},
    {"PopupboxTagArenaReview"_popup, Battles<PBPvPReview>},
    {"PopupboxWorldArenaReview"_popup, Battles<PBWorldArenaReview>},
    {"PopupboxPVPTierUp"_popup, [] { return TierUp("PopupboxPVPTierUp"_popup); }},
    {"PopupboxTagPVPTierUp"_popup, [] { return TierUp("PopupboxTagPVPTierUp"_popup); }},
    {"PopupboxWorldArenaTierUp"_popup, [] { return TierUp("PopupboxWorldArenaTierUp"_popup); }},
    {"PopupRankerDetailProfile"_popup, Ranker},
};

} // namespace
} // namespace Examples
