/*
 * Answers questions about the player's run over a map of points, read from heartHeaterInfo in the
 * player state. The start point is not looked up but made on demand as already cleared, so the
 * same checks work for it as for the other points. Whether a point can be moved to, played or has
 * been passed is built from two facts: which points are cleared, and which ones the map rules
 * join. Heroes and monsters share one record type, whose unitUIDorPos holds a uid in the hero list
 * and a position in the monster list.
 */
#include "data/player/battles/heart_heater.h"

#include "base/enums/modes/season_type.h"
#include "base/record_lists.h"
#include "base/records/account/br_season_value.h"
#include "base/records/dungeons/br_heart_heater_info.h"
#include "base/records/dungeons/br_heart_heater_passive_info.h"
#include "base/records/dungeons/br_heart_heater_route.h"
#include "base/records/dungeons/br_heart_heater_unit_info.h"
#include "content/rows/heart_heater_rows.h"
#include "data/player/player_state.h"
#include "data/player/seasons.h"
#include "data/player/server_time.h"
#include "data/rules/heart_heater/heart_heater.h"

namespace BMUserInfo {

namespace {

constexpr std::int32_t StartPoint = 0;

bool CanLeaveFor(std::int32_t index)
{
    const auto current = GetHeartHeaterCurrentIndex();
    // The player must have cleared the point he stands on. The start counts as cleared, so a new
    // run can leave it at once.
    return IsClearHeartHeaterRoute(current) && BMHeartHeater::IsMovable(current, index);
}

} // namespace

DateTime GetHeartHeaterSeasonEndTime()
{
    const auto season = GetBRSeasonValue(SeasonType::HeartHeater);
    // Without a season the end is a default DateTime, which the check below compares with the
    // clock like a real one.
    return season ? season->tmEndDate : DateTime();
}

bool IsTimeOutHeartHeaterSeason()
{
    return GetHeartHeaterSeasonEndTime() < GetTime();
}

std::int32_t GetHeartHeaterStoryGroup()
{
    return State().heartHeaterInfo->storyGroupID;
}

std::int32_t GetHeartHeaterCurrentChapter()
{
    return State().heartHeaterInfo->chapterIndex;
}

HeartHeaterChapterGrade GetHeartHeaterCurrentChapterGrade()
{
    return static_cast<HeartHeaterChapterGrade>(State().heartHeaterInfo->chapterGrade);
}

bool IsReceivedHeartHeaterChapterReward()
{
    return State().heartHeaterInfo->clearChapter;
}

bool IsClearHeartHeaterCurrentChapter()
{
    // Only the last point decides; points left out on the way do not matter.
    return IsClearHeartHeaterRoute(BMHeartHeater::GetLastPointIndex());
}

bool IsClearHeartHeaterAllChapter()
{
    // Earlier chapters are not looked at; being in the last one stands for having finished them.
    return BMHeartHeater::IsLastChapter(GetHeartHeaterCurrentChapter()) && IsClearHeartHeaterCurrentChapter();
}

std::int32_t GetHeartHeaterCurrentIndex()
{
    const auto index = State().heartHeaterInfo->pointIndex;
    // A stored -1 means no point yet and is read as the start, so callers do not see -1.
    return index == -1 ? StartPoint : index;
}

std::int32_t GetHeartHeaterCurrentWave()
{
    const auto wave = State().heartHeaterInfo->currentWave;
    return wave == -1 ? 0 : wave;
}

Ref<BRHeartHeaterRoute> GetHeartHeaterRouteInfo(std::int32_t index)
{
    // The start is answered before the list is searched, so a record under index 0 would not be
    // used.
    if (index != StartPoint)
        return FindBy(State().heartHeaterInfo->vecPointRoute, &BRHeartHeaterRoute::PointIndex, index);
    return Ref<BRHeartHeaterRoute>::Of(
        {.PointIndex = StartPoint, .PointType = ToInt(HeartHeaterMapType::Start), .Clear = 1, .CheckPoint = 1});
}

HeartHeaterMapType GetHeartHeaterMapType(std::int32_t index)
{
    const auto point = GetHeartHeaterRouteInfo(index);
    return point ? static_cast<HeartHeaterMapType>(point->PointType) : HeartHeaterMapType::None;
}

bool IsClearHeartHeaterRoute(std::int32_t index)
{
    const auto point = GetHeartHeaterRouteInfo(index);
    return point && point->Clear != 0;
}

bool IsMovableHeartHeaterRoute(std::int32_t index)
{
    return index != GetHeartHeaterCurrentIndex() && CanLeaveFor(index);
}

bool IsPlayableHeartHeaterRoute(std::int32_t index)
{
    // Unknown points are refused, and so is the start, which has a route record but nothing to
    // play.
    if (!GetHeartHeaterRouteInfo(index) || GetHeartHeaterMapType(index) == HeartHeaterMapType::Start)
        return false;
    // Standing on an uncleared point 3, only 3 is playable, since leaving needs it cleared. Once
    // it is cleared, 3 no longer is, but 5 is if the map joins 3 to 5.
    return index == GetHeartHeaterCurrentIndex() ? !IsClearHeartHeaterRoute(index) : CanLeaveFor(index);
}

bool IsPassedHeartHeaterRoute(std::int32_t fromIndex, std::int32_t toIndex)
{
    // The point the player stands on counts as reached even before it is cleared. Two cleared
    // points are still not enough for a passed route: the map must join them in this direction.
    const bool arrived = IsClearHeartHeaterRoute(toIndex) || toIndex == GetHeartHeaterCurrentIndex();
    return arrived && IsClearHeartHeaterRoute(fromIndex) && BMHeartHeater::IsMovable(fromIndex, toIndex);
}

const std::vector<Ref<BRHeartHeaterPassiveInfo>>& GetHeartHeaterPassiveList()
{
    // A reference into the state and not a copy, so later changes to the list show through it.
    return State().heartHeaterInfo->vecPassiveInfo;
}

std::vector<std::int32_t> GetHeartHeaterPassiveIDList()
{
    std::vector<std::int32_t> passiveIDs;
    for (const auto& collected : GetHeartHeaterPassiveList()) {
        const auto row = BMHeartHeater::GetPassiveInfo(*collected);
        // Entries without a row, or whose row has -1 as its id, are left out, so positions here
        // need not match those in the collected list.
        if (row && row->passiveID != -1)
            passiveIDs.push_back(row->passiveID);
    }
    return passiveIDs;
}

Ref<BRHeartHeaterPassiveInfo> GetHeartHeaterPassiveInfo(std::int32_t passiveType)
{
    return FindBy(GetHeartHeaterPassiveList(), &BRHeartHeaterPassiveInfo::passiveType, passiveType);
}

Ref<BRHeartHeaterUnitInfo> GetHeartHeaterUnitInfo(std::int64_t unitUID)
{
    return FindBy(State().heartHeaterInfo->vecUnitInfo, &BRHeartHeaterUnitInfo::unitUIDorPos, unitUID);
}

bool IsDiedHeartHeaterUnit(std::int64_t unitUID)
{
    const auto unit = GetHeartHeaterUnitInfo(unitUID);
    // A hero without a record counts as alive.
    return unit && unit->isDie;
}

std::vector<std::int64_t> GetHeartHeaterDiedUnitList()
{
    std::vector<std::int64_t> fallen;
    for (const auto& unit : State().heartHeaterInfo->vecUnitInfo)
        if (unit->isDie)
            fallen.push_back(unit->unitUIDorPos);
    return fallen;
}

Ref<BRHeartHeaterUnitInfo> GetHeartHeaterMonsterInfo(EUnitPosition position)
{
    // The position is compared with unitUIDorPos, which in this list holds positions.
    return FindBy(State().heartHeaterInfo->vecCurrMonsterInfo, &BRHeartHeaterUnitInfo::unitUIDorPos, ToInt(position));
}

bool IsDiedHeartHeaterMonster(std::int32_t position)
{
    const auto monster = GetHeartHeaterMonsterInfo(static_cast<EUnitPosition>(position));
    // False also when there is no record for the position, so it does not prove that a monster
    // stands there.
    return monster && monster->isDie;
}

} // namespace BMUserInfo
