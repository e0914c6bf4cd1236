/*
 * Filters a list of heroes by the panel's toggles and then sorts what is left. Toggles within a
 * group are alternatives, while the groups must all be passed. Sorting works through ascending
 * keys, and descending orders negate the first key. The list is taken by value, so the caller's
 * own order stays unchanged unless it moves the list in.
 */
#include "data/rules/heroes/sort_filter.h"

#include "content/rows/possessions/unit_info.h"
#include "data/player/possessions/awakening.h"
#include "data/player/possessions/units.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/heroes/abilities.h"
#include "data/rules/heroes/lookups.h"
#include "engine/core/log.h"
#include "engine/core/sort.h"

namespace BMUnit {

namespace {

using Filter = SortFilterState::FILTER;
using Sort = SortFilterState::SORT;
using Heroes = std::vector<Ref<BRUnitInfo>>;

// The toggles of each group, in the order of the values that they select. Elements count from 1.
constexpr std::array GradeToggles{Filter::GRADE_D, Filter::GRADE_C, Filter::GRADE_B,
                                  Filter::GRADE_A, Filter::GRADE_S, Filter::GRADE_SS};
// The position is the GroupID, not the number in FILTER: GroupID 0 belongs to ZIRCON, whose FILTER
// value is 2.
constexpr std::array SeriesToggles{Filter::ZIRCON, Filter::LEVEL_UP, Filter::KARVEN, Filter::HALCYON_SPIRE, Filter::VEILMORE};
constexpr std::array ElementToggles{Filter::ELEMENT_FIRE, Filter::ELEMENT_ICE, Filter::ELEMENT_NATURE, Filter::ELEMENT_LIGHT,
                                    Filter::ELEMENT_DARK};
constexpr std::array RoleToggles{Filter::ROLETYPE_FIGHT, Filter::ROLETYPE_WEAPON, Filter::ROLETYPE_ELEMENT,
                                 Filter::ROLETYPE_SKILL, Filter::ROLETYPE_GOD,    Filter::ROLETYPE_DEVIL};

// A group with no toggle on lets everyone pass, and a value without a toggle always passes.
bool PassesGroup(const SortFilterState& panel, std::span<const Filter> toggles, std::int32_t index)
{
    // With only GRADE_S on, a hero of grade 4 passes here, while one of grade 3 falls through and
    // fails because the group has a toggle on.
    if (index < 0 || index >= std::ssize(toggles) || panel.FilterOn(toggles[index]))
        return true;
    return std::ranges::none_of(toggles, [&](Filter toggle) { return panel.FilterOn(toggle); });
}

bool Passes(const SortFilterState& panel, const BRUnitInfo& hero)
{
    if (panel.FilterOn(Filter::ALREADY_HAVE) && !BMUserInfo::CheckUnitFromID(hero.ID))
        return false;
    if (!PassesGroup(panel, GradeToggles, hero.Grade))
        return false;
    // The remaining groups need the hero's row. A hero without one is kept rather than hidden.
    const auto row = ExpectedUnitInfo(hero.ID);
    return !row || (PassesGroup(panel, SeriesToggles, row->GroupID) && PassesGroup(panel, ElementToggles, row->ElementID - 1) &&
                    PassesGroup(panel, RoleToggles, row->RoleType));
}

void SortByAbility(Heroes& heroes, EUnitAbilityType type, std::int64_t direction)
{
    // Role stats are the same for the whole account, so they are fetched once and not for every
    // hero.
    const RoleStatMap roleStats = BMUserInfo::GetLocalUserUnitAwakenRoleStat();
    SortBy(heroes, [&](const auto& hero) {
        // Items are joined to the hero first, so the order follows the displayed value with them.
        const auto withItems = BRUnitInfoAndItem::CreateUnitInfo(hero);
        return static_cast<double>(direction) * HeroAbilities(*withItems, roleStats).Displayed(type);
    });
}

// The descending sorts have the even numbers. Only the first key turns with the direction.
void Order(Heroes& heroes, Sort sort)
{
    // CLASS_DOWN is 0 and gives -1, so rareness 5 becomes -5 and comes before -3. ATK_UP is 9 and
    // gives 1.
    const std::int64_t direction = ToInt(sort) % 2 == 0 ? -1 : 1;
    switch (sort) {
    case Sort::CLASS_DOWN:
    case Sort::CLASS_UP:
        return SortBy(heroes, [&](const auto& hero) {
            return std::tuple(direction * hero->currentRareness, -hero->Grade, -hero->Level, hero->ID);
        });
    case Sort::GRADE_DOWN:
    case Sort::GRADE_UP:
        // For GRADE_UP, two heroes of grade 2 at levels 40 and 10 get (2, -40) and (2, -10): on
        // equal grades the higher level leads in both directions.
        return SortBy(heroes, [&](const auto& hero) { return std::tuple(direction * hero->Grade, -hero->Level); });
    case Sort::LEVEL_DOWN:
    case Sort::LEVEL_UP:
        return SortBy(heroes, [&](const auto& hero) { return std::tuple(direction * hero->Level, -hero->Grade); });
    case Sort::GET_DOWN:
    case Sort::GET_UP: return SortBy(heroes, [&](const auto& hero) { return direction * hero->RegDate.Ticks(); });
    case Sort::ATK_DOWN:
    case Sort::ATK_UP: return SortByAbility(heroes, EUnitAbilityType::AP, direction);
    case Sort::DEF_DOWN:
    case Sort::DEF_UP: return SortByAbility(heroes, EUnitAbilityType::Armor, direction);
    case Sort::HP_DOWN:
    case Sort::HP_UP: return SortByAbility(heroes, EUnitAbilityType::HP, direction);
    case Sort::SPEED_DOWN:
    case Sort::SPEED_UP: return SortByAbility(heroes, EUnitAbilityType::SPEED, direction);
    }
}

} // namespace

Heroes GetSortUnitFilter(Heroes heroes, const SortFilterState& panel)
{
    // Filtering first spares the sort from working out abilities for heroes that aren't shown.
    std::erase_if(heroes, [&](const auto& hero) { return !Passes(panel, *hero); });
    Log::Info("filterObj.SortType : {}", EnumName(panel.SortType));
    Order(heroes, panel.SortType);
    return heroes;
}

} // namespace BMUnit
