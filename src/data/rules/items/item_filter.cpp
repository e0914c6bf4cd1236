/*
 * Decides whether an item passes a saved filter. A constructor lays out pointers to the record's
 * flags, kinds first and the five grades last, and Passes maps an item to a place in each group.
 * The flags are read through the pointers at the time of the call, so a change to the record takes
 * effect at once.
 */
#include "data/rules/items/item_filter.h"

#include "data/rules/items/items.h"
#include "data/rules/items/sets.h"

#include <span>

namespace {

constexpr std::size_t GradeCount = 5;
constexpr std::int32_t RoleCount = 6;
// Places 0 to 5 are the roles, 6 and 7 the two flags that follow them in the scene card
// constructor; both orders must agree.
constexpr std::int32_t CommonPlace = RoleCount;
constexpr std::int32_t PrivatePlace = RoleCount + 1;

std::int32_t PlaceOfSetType(const ItemInfo& item)
{
    const auto set = BMUnit::GetSetEffectInfo(item.setID);
    return set ? set->setType - 1 : -1;
}

std::int32_t PlaceOfCondition(const ItemInfo& card)
{
    if (card.equipConditionType < 1)
        return CommonPlace;
    switch (static_cast<UseCondition>(card.equipConditionType)) {
    case UseCondition::Role: return card.equipConditionValue < RoleCount ? card.equipConditionValue : -1;
    case UseCondition::Hero: return PrivatePlace;
    default: return -1;
    }
}

bool IsAnySet(std::span<bool* const> group)
{
    return std::ranges::any_of(group, [](const bool* flag) { return *flag; });
}

bool IsSet(std::span<bool* const> group, std::int32_t place)
{
    return place >= 0 && place < std::ssize(group) && *group[static_cast<std::size_t>(place)];
}

} // namespace

template<class Record> void ItemFilter::AddGrades(const Ref<Record>& record)
{
    // The flags are raw pointers into the record, so the filter holds on to it for as long as it
    // lives.
    keptRecord = record;
    flags.insert(flags.end(), {&record->filterGradeC, &record->filterGradeB, &record->filterGradeA, &record->filterGradeS,
                               &record->filterGradeSS});
}

ItemFilter::ItemFilter(const Ref<WeaponFilterData>& record)
    : flags{&record->filterAtk,       &record->filterHP,     &record->filterCriticalRate, &record->filterProtection,
            &record->filterLifeSteal, &record->filterResist, &record->filterGuard,        &record->filterCriticalDamage},
      kindOf(PlaceOfSetType)
{
    AddGrades(record);
}

ItemFilter::ItemFilter(const Ref<SceneCardFilterData>& record)
    : flags{&record->filterROLETYPE_FIGHT, &record->filterROLETYPE_WEAPON, &record->filterROLETYPE_ELEMENT,
            &record->filterROLETYPE_SKILL, &record->filterROLETYPE_GOD,    &record->filterROLETYPE_DEVIL,
            &record->filterCommon,         &record->filterPrivate},
      kindOf(PlaceOfCondition)
{
    AddGrades(record);
}

ItemFilter::ItemFilter(const Ref<AccessoryFilterData>& record)
{
    AddGrades(record);
}

ItemFilter::ItemFilter(const Ref<ExclusiveLookItemFilterData>& record)
{
    AddGrades(record);
}

bool ItemFilter::IsActive() const
{
    return IsAnySet(flags);
}

bool ItemFilter::Passes(std::int32_t itemID) const
{
    const auto item = BMUnit::GetItemInfo(itemID);
    if (!item)
        return false;
    const auto kinds = std::span(flags).first(flags.size() - GradeCount);
    const auto grades = std::span(flags).last(GradeCount);
    // An accessory or look filter has no kinds and a null kindOf; the empty group settles the
    // first test before kindOf is called. Grades count from 1, so an itemGrade of 5 reads place 4,
    // filterGradeSS.
    return (!IsAnySet(kinds) || IsSet(kinds, kindOf(*item))) && (!IsAnySet(grades) || IsSet(grades, item->itemGrade - 1));
}
