/*
 * Stores the account's role stats and tells which are learned, due or locked. A stat becomes due
 * through the awakenings of one particular hero, so the checks join three sources: the stat's
 * table row, the player's hero and the stored stats. The rareness check builds on the same learned
 * test.
 */
#include "data/player/possessions/awakening.h"

#include "base/record_lists.h"
#include "base/records/heroes/br_awaken_info.h"
#include "base/records/heroes/br_awaken_stat.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/possessions/awakening_rows.h"
#include "content/rows/possessions/hero_rows.h"
#include "data/player/player_state.h"
#include "data/player/possessions/units.h"
#include "data/rules/heroes/awakening.h"
#include "data/rules/heroes/growth.h"

namespace BMUserInfo {

namespace {

// The value of a stat's State that counts as learned; a stored stat with another value does not.
constexpr std::int32_t RecordLearned = 1;

} // namespace

void AddAwakenStat(const std::vector<Ref<BRAwakenStat>>& stats)
{
    // Merges by AwakenStatID: stats already held but not in the list stay.
    for (const auto& stat : stats)
        State().vecAwakenStat.Set(stat->AwakenStatID, stat);
}

void SetAwakenStat(const std::vector<Ref<BRAwakenStat>>& stats)
{
    // Cleared first, so that stats missing from the new list do not survive.
    State().vecAwakenStat.clear();
    AddAwakenStat(stats);
}

bool CheckOpenUnitAwakenRoleStat(std::int32_t awakenRoleStatID)
{
    const auto row = BMUnit::GetUnitAwakenRoleStat(awakenRoleStatID);
    // A learned stat is no longer open. Otherwise the hero named by checkOpenUnit must have enough
    // counting awakenings: with openAwakenCnt 3, two are too few and three suffice.
    return row && !CheckLeanUnitAwakenRoleStat(awakenRoleStatID) &&
           GetLeanUnitAwakenNeedRoleStat(row->checkOpenUnit) >= row->openAwakenCnt;
}

bool CheckLeanUnitAwakenRoleStat(std::int32_t awakenRoleStatID)
{
    const auto stat = State().vecAwakenStat.Get(awakenRoleStatID);
    return stat && stat->State == RecordLearned;
}

std::int32_t CheckStateUnitAwakenRoleStat(std::int32_t awakenRoleStatID)
{
    // Learned must be asked first: the open check returns false for a learned stat, which would
    // then be reported as Locked.
    if (CheckLeanUnitAwakenRoleStat(awakenRoleStatID))
        return RoleStatState::Learned;
    return CheckOpenUnitAwakenRoleStat(awakenRoleStatID) ? RoleStatState::Due : RoleStatState::Locked;
}

std::int32_t GetLeanUnitAwakenNeedRoleStat(std::int32_t unitID)
{
    const auto unit = GetUnitInfoFromID(unitID);
    if (!unit)
        return 0;
    // Not every awakening node counts; the rules decide for each node of this hero.
    const auto counts = [unitID](const BRAwakenInfo& node) { return BMUnit::CheckAwakenStatCount(unitID, node.AwakenID); };
    return CountOf(Filtered(unit->vecAwakenInfo, counts));
}

RoleStatMap GetLocalUserUnitAwakenRoleStat()
{
    return BMUnit::GetUnitAwakenRoleStat(State().vecAwakenStat.Values());
}

bool CheckUpgradeRareness(std::int32_t unitID)
{
    const auto unit = GetUnitInfoFromID(unitID);
    // Looked up by the hero's current rareness. Without the hero or a row for it, the answer is
    // false.
    const auto rareness = unit ? BMUnit::GetUnitRarenessInfo(unitID, unit->currentRareness) : nullptr;
    return rareness && CheckLeanUnitAwakenRoleStat(rareness->reqAwakenRoleStat);
}

} // namespace BMUserInfo
