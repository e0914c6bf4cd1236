/*
 * Checks how the hero list is filtered and sorted for a panel. Five sample heroes go through the
 * same helper with the panel's toggles and sort key, and the ids that come out are compared in
 * order. Several heroes share a level or grade, so the sort cases also fix how ties are broken.
 */
#include "data/rules/heroes/sort_filter.h"

#include "data/player/possessions/units.h"
#include "support/hero_rules_test.h"

namespace {

using namespace SampleHeroes;
using Ids = std::vector<std::int32_t>;

// hero   group  element  role          level  grade
//  5     0      fire     fighter       10     4
//  2     3      fire     elementalist  10     2
//  1     0      light    fighter       20     2      with a sword that makes him the strongest
//  3     1      ice      weapon        10     2
//  7     4      dark     fiend          1     6      of rareness 1
class SortFilter : public HeroRulesTest {
protected:
    static Ids Listed(const SortFilterState& panel)
    {
        std::vector heroes{Hero(5, 10, 0, 4), Hero(2, 10, 0, 2), Hero(1, 20, 0, 2), Hero(3, 10, 0, 2), Hero(7, 1, 0, 6)};
        // The date grows with the id, so sorting by GET_UP gives the ids in rising order.
        for (const auto& hero : heroes)
            hero->RegDate = DateTime().AddDays(hero->ID);
        // The positions 2 and 4 used here are those of heroes 1 and 7 in the list above.
        Wear(*heroes[2], EItemType::Weapon, 10106);
        heroes[4]->currentRareness = 1;

        Ids ids;
        for (const auto& hero : BMUnit::GetSortUnitFilter(heroes, panel))
            ids.push_back(hero->ID);
        return ids;
    }
};

TEST_F(SortFilter, TogglesOfAGroupAreAlternativesAndGroupsCombine)
{
    using enum SortFilterState::FILTER;
    // The listed heroes are separate records, and owning hero 3 is what lets ALREADY_HAVE find
    // him.
    BMUserInfo::AddUnit(Hero(3));
    const std::pair<std::set<SortFilterState::FILTER>, Ids> cases[] = {
        {{}, {1, 2, 3, 5, 7}},
        {{GRADE_S}, {5, 7}},
        {{ELEMENT_FIRE, ELEMENT_ICE}, {2, 3, 5}},
        {{ELEMENT_FIRE, ROLETYPE_FIGHT}, {5}},
        {{ZIRCON, VEILMORE}, {1, 5, 7}},
        {{ALREADY_HAVE}, {3}},
    };
    for (const auto& [toggles, expected] : cases)
        EXPECT_EQ(Listed({toggles, SortFilterState::SORT::GET_UP}), expected) << testing::PrintToString(toggles);
}

TEST_F(SortFilter, OnlyTheFirstKeyTurnsWithTheDirection)
{
    using enum SortFilterState::SORT;
    // LEVEL_UP puts 5 before 2 and 3, all at level 10, because the higher grade still wins a tie
    // when the first key rises. CLASS_UP moves hero 7 to the end but leaves the others as they
    // were. The value 16 is no known key, and the result is the order in which the heroes were
    // passed in.
    const std::pair<SortFilterState::SORT, Ids> cases[] = {
        {CLASS_DOWN, {7, 5, 1, 2, 3}}, {CLASS_UP, {5, 1, 2, 3, 7}},
        {GRADE_UP, {1, 2, 3, 5, 7}},   {LEVEL_UP, {7, 5, 2, 3, 1}},
        {GET_DOWN, {7, 5, 3, 2, 1}},   {ATK_DOWN, {1, 2, 3, 5, 7}},
        {SPEED_UP, {5, 1, 2, 7, 3}},   {static_cast<SortFilterState::SORT>(16), {5, 2, 1, 3, 7}},
    };
    for (const auto& [sort, expected] : cases)
        EXPECT_EQ(Listed({{}, sort}), expected) << EnumName(sort);
}

} // namespace
