/*
 * Keeps the player's heroes in State().UserUnitInfo, by uid, and steps through them in a browsing
 * order. That order is SortUnitInfo, a list of uids which ResetSortUnit fills and in which
 * SelectUnitUID marks the current place. Adding or removing a hero does not touch the list, so it
 * has to be reset with change set before a new hero can be reached by browsing.
 */
#include "data/player/possessions/units.h"

#include "base/record_lists.h"
#include "base/records/br_pair_int64_int.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/possessions/unit_info.h"
#include "data/player/player_state.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/heroes/looks/skins.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/heroes/total_power.h"
#include "engine/core/numbers.h"
#include "engine/core/sort.h"

namespace BMUserInfo {

namespace {

constexpr double SecondsBetweenUnits = 0.1;

// The hero that many places from the selected one. A selected hero that is not in the order stands before its first.
Ref<BRUnitInfo> BrowseFromSelected(std::ptrdiff_t step)
{
    const auto& order = State().SortUnitInfo;
    const auto selected = std::ranges::find(order, State().SelectUnitUID);
    // With 11, 22, 33 in order and 22 selected, a step of 1 gives 33 and -1 gives 11. An unlisted
    // selection counts as place -1, so the next hero is the first one, and stepping back lands on
    // -2.
    const auto place = (selected != order.end() ? selected - order.begin() : -1) + step;
    // Browsing stops at both ends instead of going round. A listed uid whose hero has been removed
    // gives none as well.
    return place >= 0 && place < std::ssize(order) ? GetUnitInfo(order[place]) : nullptr;
}

} // namespace

void AddUnit(const Ref<BRUnitInfo>& unit)
{
    State().UserUnitInfo.Set(unit->UID, unit);
}

void AddUnit(const std::vector<Ref<BRUnitInfo>>& units, ChangeMap& changeValue)
{
    for (const auto& unit : units) {
        NoteNewPiece(changeValue, *unit);
        AddUnit(unit);
    }
}

// The list is taken by value because the coroutine goes on reading it after each pause, when a
// caller's list might be gone.
Sequence AddUnitAsync(std::vector<Ref<BRUnitInfo>> units)
{
    for (const auto& unit : units) {
        AddUnit(unit);
        // The pause also follows the last hero, so three heroes take about 0.3 seconds.
        co_await Seconds(SecondsBetweenUnits);
    }
}

void DelUnit(const std::vector<Ref<BRUnitInfo>>& units)
{
    for (const auto& unit : units)
        RemoveUnit(unit->UID);
}

void RemoveUnit(std::int64_t uid)
{
    // Only the hero's record goes. The uid can remain in SortUnitInfo and in party slots, where
    // GetUnitInfo then finds nothing.
    State().UserUnitInfo.Remove(uid);
}

void RemoveUnit(const std::vector<std::int64_t>& uids)
{
    for (const auto uid : uids)
        RemoveUnit(uid);
}

Ref<BRUnitInfo> GetUnitInfo(std::int64_t uid)
{
    return State().UserUnitInfo.Get(uid);
}

std::vector<Ref<BRUnitInfo>> GetUnitList()
{
    return State().UserUnitInfo.Values();
}

Ref<BRUnitInfo> GetUnitInfoFromID(std::int32_t unitID)
{
    // The store is keyed by uid, so an id needs a search; if several heroes share it, the first in
    // the map is taken.
    for (const auto& [uid, unit] : State().UserUnitInfo)
        if (unit->ID == unitID)
            return unit;
    return nullptr;
}

bool CheckUnitFromID(std::int32_t unitID)
{
    return GetUnitInfoFromID(unitID) != nullptr;
}

bool CheckUnitSpec(std::int32_t unitID, std::int32_t grade, std::int32_t level)
{
    const auto unit = GetUnitInfoFromID(unitID);
    // Both limits must be reached: grade 6 at level 1 does not pass for grade 5 at level 10.
    return unit && unit->Grade >= grade && unit->Level >= level;
}

std::int32_t GetUnitSkinItemIDFromID(std::int32_t unitID)
{
    const auto unit = GetUnitInfoFromID(unitID);
    return unit ? unit->GetSkinItemID() : -1;
}

std::int32_t GetUnitSkinIndexFromID(std::int32_t unitID)
{
    const auto unit = GetUnitInfoFromID(unitID);
    return unit ? unit->GetSkinIndex() : -1;
}

std::string GetUnitExclusiveSkinIndexFromID(std::int32_t unitID)
{
    const auto unit = BRUnitInfoAndItem::CreateUnitInfo(GetUnitInfoFromID(unitID));
    return unit ? BMUnit::GetSkin(*unit) : "";
}

Ref<BRUnitInfoAndItem> GetUnitAndItemInfo(std::int64_t uid)
{
    return BRUnitInfoAndItem::CreateUnitInfo(GetUnitInfo(uid));
}

Ref<BRUnitInfoAndItem> GetUnitAndItemInfoFixLevel(std::int64_t uid, std::int32_t level)
{
    return BRUnitInfoAndItem::CreateUnitInfo(GetUnitInfo(uid), level);
}

std::vector<Ref<BRPairInt64Int>> GetAllUnitPowerInfo()
{
    std::vector<Ref<BRPairInt64Int>> powers;
    for (const auto& [uid, unit] : State().UserUnitInfo)
        powers.push_back(Ref<BRPairInt64Int>::Make(uid, Truncate(BMUnit::GetTotalPower(unit))));
    return powers;
}

Ref<BRUnitInfo> GetSelectUnitInfo()
{
    return GetUnitInfo(State().SelectUnitUID);
}

Ref<BRUnitInfoAndItem> GetSelectUnitAndItemInfo()
{
    return GetUnitAndItemInfo(State().SelectUnitUID);
}

Ref<BRUnitInfo> GetNextSelectUnitInfo()
{
    return BrowseFromSelected(1);
}

Ref<BRUnitInfo> GetBackSelectUnitInfo()
{
    return BrowseFromSelected(-1);
}

void ResetSortUnit(bool change)
{
    auto& order = State().SortUnitInfo;
    // A filled order is kept unless change is set, so heroes who have since risen in grade or
    // level keep their old places.
    if (!order.empty() && !change)
        return;
    // Rebuilt from the store's own keys, so each lookup below finds its hero and needs no check.
    order = State().UserUnitInfo.Keys();
    SortByDescending(order, [](std::int64_t uid) {
        const auto unit = GetUnitInfo(uid);
        // Level only decides within a grade: grade 6 at level 1 comes before grade 5 at level 40.
        return std::pair(unit->Grade, unit->Level);
    });
}

} // namespace BMUserInfo
