#pragma once

#include "content/rows/rows.h"
#include "engine/core/color.h"
#include "engine/core/ordered_map.h"
#include "engine/scene/link.h"

class Image;
struct BRResourceInfo;
struct HeroPassMissionList;
struct PassPointMission;
struct PassTypeInfo;

// The hero passes. The first (pass type -1) has one line of levels a season; the second has several pass types.
namespace BMResource {

// The levels of a season of the first pass, in the order of their indexes.
Rows<HeroPassMissionList> GetHeroPassMissionList(std::int32_t season);

// Append special rewards of the player's season: the highlights, or those reached. True when the list holds any afterwards.
bool GetHeroPassMissionSpecialMainList(std::vector<Ref<BRResourceInfo>>& rewards);
bool GetHeroPassMissionGetAbleSpecialList(std::vector<Ref<BRResourceInfo>>& rewards);

// Whether a mission is in any weekly group of the player's season, or in the given one.
bool CheakHeroPassMissionWeek(std::int32_t missionID);
bool CheakHeroPassMissionWeek(std::int32_t groupID, std::int32_t missionID);
// The highest group among the player's weekly missions, or -1.
std::int32_t GetHeroPassMissionWeekGroup();

// What clearing a mission at once costs; an empty record without a row.
Ref<BRResourceInfo> GetMissionClearCost(std::int32_t groupID);

// The levels of any pass in the order of their indexes, and the points that they need: -1 where there is no level.
Rows<HeroPassMissionList> GetHeroPass2MissionInfoList(std::int32_t season, std::int32_t passType);
std::int32_t GetHeroPass2ClearPoint(std::int32_t season, std::int32_t passType, std::int32_t index);
std::int32_t GetHeroPass2MaxClearPoint(std::int32_t season, std::int32_t passType);
std::int32_t GetHeroPass2NextClearPoint(std::int32_t season, std::int32_t passType, std::int32_t point);

// The first reward of a group (an empty record without one), and all of them.
Ref<BRResourceInfo> GetHeroPass2NormalReward(std::int32_t rewardGroup);
std::vector<Ref<BRResourceInfo>> GetHeroPass2SpeicialRewards(std::int32_t rewardGroup);

// The missions that earn points: all in table order, or one line in the order of its indexes.
Rows<PassPointMission> GetHeroPass2PointMissionList(std::int32_t season, std::int32_t passType);
Rows<PassPointMission> GetHeroPass2PointMissionList(std::int32_t season, std::int32_t passType, std::int32_t line);
std::int32_t GetHeroPass2MissionIDWithPosition(std::int32_t season, std::int32_t passType, std::int32_t line, std::int32_t index);
// A line is named after its last mission.
std::string GetHeroPass2MissionLineName(std::int32_t season, std::int32_t passType, std::int32_t line);

Ref<const PassTypeInfo> GetHeroPass2PassTypeInfo(std::int32_t passType);
std::string GetHeroPass2Name(std::int32_t passType);
std::int64_t GetHeroPass2PointGoodsUID(std::int32_t passType);
Color GetHeroPass2MainColor(std::int32_t passType);
void SetHeroPass2ShopIcon(std::int32_t passType, Link<Image> shopIcon);
void SetHeroPass2TabButtonBackgroundImage(std::int32_t passType, Link<Image> tabBack);

} // namespace BMResource
