/*
 * Fills a ranking line from either kind of ranker record through one shared template, and copies a
 * card for each hero up to a limit. Cards are added and not removed, so a second filling would
 * append to the first. ShowAsRow is a separate step that touches only the stripe and the colours.
 */
#include "widgets/rankings/ranker_line.h"

#include "base/enums/rewards/resource_type.h"
#include "base/records/arenas/br_contents_ranker.h"
#include "base/records/arenas/br_ranker.h"
#include "base/records/heroes/br_unit_info.h"
#include "data/player/user_rank.h"
#include "data/rules/events/locks.h"
#include "data/rules/heroes/looks/skins.h"
#include "engine/scene/scene_object.h"
#include "widgets/rankings/rank_color.h"

COMPONENT(RankerLine)

namespace {

constexpr std::array FirstRankTexts{34278, 34279, 34280};

} // namespace

template<class Ranker> void RankerLine::ShowPlayer(const Ranker& ranker, ArenaKind arena)
{
    const std::int32_t skinIndex = BMUnit::GetSkinIndexBySkinID(ranker.SkinID);
    profile->SetIconType(ToInt(ResourceType::Profile), ranker.RepresentProfile, skinIndex);
    Put(pvpRank, ranker.Rank);
    Put(pvpScore, ranker.iMatchPoint);
    Put(power, ranker.FightingPower);
    Put(level, BMUserInfo::GetUserRank(ranker.iExp));
    if (nickname)
        nickname->SetText(ranker.Nickname);
    if (tier)
        RulesOf(arena).drawTier(ranker.iGarde, tier);
    if (tierName)
        tierName->SetText(RulesOf(arena).tierName(ranker.iGarde));
    ShowHeroes(ranker.vecPartyUnitInfo);
}

void RankerLine::ShowRanker(const BRRanker& ranker, ArenaKind arena)
{
    ShowPlayer(ranker, arena);
}

void RankerLine::ShowRanker(const BRContentsRanker& ranker)
{
    if (pvpRank && ranker.Rank >= 1 && ranker.Rank <= std::ssize(FirstRankTexts))
        pvpRank->SetStringID(FirstRankTexts[ranker.Rank - 1]);
    Put(server, ranker.ServerGroup);
    ShowPart(server, !BMEvent::CheckSystemFunctionOff(SystemFunction::ServerGroupsInRankings));
    // This overload is given no arena kind, so the tier is drawn and named by the rules of
    // ArenaKind::Arena.
    ShowPlayer(ranker, ArenaKind::Arena);
}

void RankerLine::ShowAsRow(std::int32_t index, std::int32_t accountID, std::int32_t rank)
{
    // Rows 0, 2, 4 and so on get the stripe. The box isn't checked as the labels are, so a line
    // used in a list must have one.
    box->Show(index % 2 == 0);
    const Color color = RankColor(accountID, rank);
    for (const auto& label : {pvpRank, level, pvpScore})
        if (label)
            label->SetColor(color);
    if (nickname)
        nickname->SetColor(color);
}

void RankerLine::ShowHeroes(const std::vector<Ref<BRUnitInfo>>& heroes)
{
    for (const auto& hero : heroes) {
        // The size of units counts the cards made so far: with mostCards at 4, the fifth hero ends
        // the loop.
        if (std::ssize(units) == mostCards)
            return;
        // The card is hidden and so is its copy, which therefore has to be shown.
        const auto copy = card->Object()->Copy(card->Object()->Parent());
        copy->Show(true);
        units.emplace_back(copy->Get<UnitProfile>())->Init(hero);
    }
}
