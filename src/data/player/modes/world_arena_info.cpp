/*
 * Sets up, resets and rates a live arena match. The constructor gives each of the four record
 * references an empty record, so the methods can read them before a match is found. The power
 * totals share PowerOf, which joins party slots to heroes by UID.
 */
#include "data/player/modes/world_arena_info.h"

#include "base/record_lists.h"
#include "base/records/arenas/br_arena_info.h"
#include "base/records/arenas/br_arena_match_user.h"
#include "base/records/heroes/br_party_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "data/player/possessions/units.h"
#include "data/rules/heroes/total_power.h"

namespace {

// Of the heroes that the slots name.
double PowerOf(const std::vector<Ref<BRPartyInfo>>& slots, const std::vector<Ref<BRUnitInfo>>& units)
{
    std::vector<Ref<BRUnitInfo>> team;
    // A slot whose hero is not in the list adds nothing to the total.
    for (const auto& slot : slots)
        if (const auto unit = FindBy(units, &BRUnitInfo::UID, slot->UnitUID))
            team.push_back(unit);
    return BMUnit::GetTotalPower(team);
}

} // namespace

WorldArenaInfo::WorldArenaInfo()
    : userArenaInfo(Ref<BRArenaInfo>::Make()),
      matchUserArenaInfo(Ref<BRArenaInfo>::Make()),
      matchUser(Ref<BRArenaMatchUser>::Make()),
      matchUserAIInfo(Ref<BRArenaMatchUser>::Make())
{
}

void WorldArenaInfo::ClearMatchInfo()
{
    // Starting from a new object resets whatever is not copied below, so a field that must outlive
    // the match has to be added to this list.
    WorldArenaInfo cleared;
    cleared.hostAccountID = -1;
    cleared.matchHostName = matchHostName;
    cleared.matchHostport = matchHostport;
    cleared.userArenaInfo = userArenaInfo;
    cleared.userUnitInfo = userUnitInfo;
    *this = std::move(cleared);
}

bool WorldArenaInfo::IsActivePlacementMatch() const
{
    return userArenaInfo->isTestExam;
}

double WorldArenaInfo::GetUserTotalPower() const
{
    return PowerOf(userPartyInfo, BMUserInfo::GetUnitList());
}

double WorldArenaInfo::GetMatchUserTotalPower() const
{
    return PowerOf(matchUser->vceUnitPartyInfo, matchUser->vecUnitInfo);
}

double WorldArenaInfo::GetMatchAITotalPower() const
{
    return PowerOf(matchUserAIInfo->vceUnitPartyInfo, matchUserAIInfo->vecUnitInfo);
}
