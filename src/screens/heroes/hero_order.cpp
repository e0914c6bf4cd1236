#include "screens/heroes/hero_order.h"

#include "base/records/heroes/br_unit_info.h"
#include "data/player/player_state.h"
#include "data/player/possessions/units.h"
#include "widgets/heroes/sort_filter_ui.h"

std::vector<Ref<BRUnitInfo>> OrderHeroes(const SortFilterUI& panel)
{
    auto heroes = BMUnit::GetSortUnitFilter(BMUserInfo::GetUnitList(), panel.Choices());
    auto& order = BMUserInfo::State().SortUnitInfo;
    order.clear();
    for (const auto& hero : heroes)
        order.push_back(hero->UID);
    return heroes;
}
