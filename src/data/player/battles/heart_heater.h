#pragma once

#include "base/enums/battle/e_unit_position.h"
#include "base/enums/modes/heart_heater_chapter_grade.h"
#include "base/enums/modes/heart_heater_map_type.h"
#include "engine/core/date_time.h"
#include "engine/core/ref.h"

struct BRHeartHeaterPassiveInfo;
struct BRHeartHeaterRoute;
struct BRHeartHeaterUnitInfo;

// The season's run over a map of points. Point 0 is the start, which always counts as cleared.
namespace BMUserInfo {

DateTime GetHeartHeaterSeasonEndTime();
bool IsTimeOutHeartHeaterSeason();

std::int32_t GetHeartHeaterStoryGroup();
std::int32_t GetHeartHeaterCurrentChapter();
HeartHeaterChapterGrade GetHeartHeaterCurrentChapterGrade();
bool IsReceivedHeartHeaterChapterReward();
bool IsClearHeartHeaterCurrentChapter();
bool IsClearHeartHeaterAllChapter();

// The point where the player stands, and the wave reached there.
std::int32_t GetHeartHeaterCurrentIndex();
std::int32_t GetHeartHeaterCurrentWave();

Ref<BRHeartHeaterRoute> GetHeartHeaterRouteInfo(std::int32_t index);
HeartHeaterMapType GetHeartHeaterMapType(std::int32_t index);
bool IsClearHeartHeaterRoute(std::int32_t index);
bool IsMovableHeartHeaterRoute(std::int32_t index);
bool IsPlayableHeartHeaterRoute(std::int32_t index);
// Whether the player has walked the path between two points.
bool IsPassedHeartHeaterRoute(std::int32_t fromIndex, std::int32_t toIndex);

const std::vector<Ref<BRHeartHeaterPassiveInfo>>& GetHeartHeaterPassiveList();
// The passive skills that those records stand for.
std::vector<std::int32_t> GetHeartHeaterPassiveIDList();
Ref<BRHeartHeaterPassiveInfo> GetHeartHeaterPassiveInfo(std::int32_t passiveType);

Ref<BRHeartHeaterUnitInfo> GetHeartHeaterUnitInfo(std::int64_t unitUID);
bool IsDiedHeartHeaterUnit(std::int64_t unitUID);
std::vector<std::int64_t> GetHeartHeaterDiedUnitList();
Ref<BRHeartHeaterUnitInfo> GetHeartHeaterMonsterInfo(EUnitPosition position);
bool IsDiedHeartHeaterMonster(std::int32_t position);

} // namespace BMUserInfo
