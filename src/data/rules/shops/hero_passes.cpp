/*
 * Answers for the hero passes: their levels, point missions, rewards and looks. The levels of the
 * first pass lie in a table of their own and those of the other passes in another, and LevelsOf
 * hides that from the functions built on it. Point missions share one table, keyed by season and
 * pass type. The functions for the first pass's special rewards and weekly missions also read the
 * player's season, points or mission records, so their answers depend on his state.
 */
#include "data/rules/shops/hero_passes.h"

#include "base/colors.h"
#include "base/enums/rewards/mission_type.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/events/br_hero_pass_event.h"
#include "base/records/events/br_mission_info.h"
#include "content/assets/asset.h"
#include "content/tables/table_store.h"
#include "content/texts/bm_string.h"
#include "data/player/offers/hero_pass.h"
#include "data/player/offers/missions.h"
#include "data/player/possessions/resources.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/missions.h"
#include "engine/core/sort.h"

namespace BMResource {

namespace {

// Takes the rows by value and sorts those, so the caller's own list keeps its order.
template<class Row> Rows<Row> ByIndex(Rows<Row> rows)
{
    SortBy(rows, [](const auto& row) { return row->index; });
    return rows;
}

// The levels of a season of the first pass, in table order.
Rows<HeroPassMissionList> FirstPassLevels(std::int32_t season)
{
    return AllWith(tables->heroPassMissionList.Values(), &HeroPassMissionList::season, season);
}

Rows<HeroPassMissionList> LevelsOf(std::int32_t season, std::int32_t passType)
{
    return passType == FirstHeroPass ? FirstPassLevels(season) : tables->heroPass2Mission.Get({season, passType});
}

bool IsReached(const HeroPassMissionList& level)
{
    // Reaching the exact number is enough: a level with ClearVal 100 counts at 100 points.
    return level.ClearVal <= BMUserInfo::GetResourceIntValue(ResourceType::HeroPassEventPoint);
}

bool IsHighlight(const HeroPassMissionList& level)
{
    return level.SpecialDisplay == 1;
}

// Adds to what the caller's list already holds and answers whether the list is non-empty, so a
// list that came in filled gives true even when no level is wanted. The season is that of
// heroPassInfo(), which has to be present.
bool AppendSpecialRewards(std::vector<Ref<BRResourceInfo>>& rewards, bool (*isWanted)(const HeroPassMissionList&))
{
    for (const auto& level : FirstPassLevels(BMUserInfo::heroPassInfo()->Season))
        if (isWanted(*level))
            std::ranges::move(level->GetSpecialReward(), std::back_inserter(rewards));
    return !rewards.empty();
}

// The weekly missions of the player's season of the first pass.
Rows<PassPointMission> WeeklyMissions()
{
    const auto missions = GetHeroPass2PointMissionList(BMUserInfo::heroPassInfo()->Season, FirstHeroPass);
    return AllWith(missions, &PassPointMission::missionType, ToInt(MissionType::HeroPassEvent_Weekly));
}

} // namespace

Rows<HeroPassMissionList> GetHeroPassMissionList(std::int32_t season)
{
    return ByIndex(FirstPassLevels(season));
}

bool GetHeroPassMissionSpecialMainList(std::vector<Ref<BRResourceInfo>>& rewards)
{
    return AppendSpecialRewards(rewards, IsHighlight);
}

bool GetHeroPassMissionGetAbleSpecialList(std::vector<Ref<BRResourceInfo>>& rewards)
{
    return AppendSpecialRewards(rewards, IsReached);
}

bool CheakHeroPassMissionWeek(std::int32_t missionID)
{
    return FindBy(WeeklyMissions(), &PassPointMission::missionID, missionID) != nullptr;
}

bool CheakHeroPassMissionWeek(std::int32_t groupID, std::int32_t missionID)
{
    // Narrowing to the group first makes a mission of another group fail, even if it is one of the
    // season's weekly missions.
    const auto group = AllWith(WeeklyMissions(), &PassPointMission::missionGroup, groupID);
    return FindBy(group, &PassPointMission::missionID, missionID) != nullptr;
}

// Matches the player's weekly records with the season's missions and keeps the highest group:
// records in groups 1, 3 and 2 give 3. Records whose mission isn't in the season are skipped; with
// none left, the answer is -1.
std::int32_t GetHeroPassMissionWeekGroup()
{
    const auto weekly = WeeklyMissions();
    std::int32_t highest = -1;
    for (const auto& record : BMUserInfo::GetMission(MissionType::HeroPassEvent_Weekly))
        if (const auto mission = FindBy(weekly, &PassPointMission::missionID, record->ID))
            highest = std::max(highest, mission->missionGroup);
    return highest;
}

Ref<BRResourceInfo> GetMissionClearCost(std::int32_t groupID)
{
    const auto row = FindBy(tables->missionClearResourceList, &MissionClearCost::itemClearGroupID, groupID);
    // A missing row gives a fresh record, not null, so callers need not test for one.
    return row ? row->GetCost() : Ref<BRResourceInfo>::Make();
}

Rows<HeroPassMissionList> GetHeroPass2MissionInfoList(std::int32_t season, std::int32_t passType)
{
    return ByIndex(LevelsOf(season, passType));
}

std::int32_t GetHeroPass2ClearPoint(std::int32_t season, std::int32_t passType, std::int32_t index)
{
    const auto level = FindBy(LevelsOf(season, passType), &HeroPassMissionList::index, index);
    return level ? level->ClearVal : -1;
}

std::int32_t GetHeroPass2MaxClearPoint(std::int32_t season, std::int32_t passType)
{
    return LargestOf(LevelsOf(season, passType), &HeroPassMissionList::ClearVal).value_or(-1);
}

std::int32_t GetHeroPass2NextClearPoint(std::int32_t season, std::int32_t passType, std::int32_t point)
{
    if (point < 0)
        return -1;
    auto levels = LevelsOf(season, passType);
    // Sorted by points and not by index, so the first larger value found is the nearest. With
    // levels at 10, 20 and 30, 20 points give 30, since a level already reached doesn't count, and
    // 30 points give -1.
    SortBy(levels, [](const auto& level) { return level->ClearVal; });
    for (const auto& level : levels)
        if (point < level->ClearVal)
            return level->ClearVal;
    return -1;
}

Ref<BRResourceInfo> GetHeroPass2NormalReward(std::int32_t rewardGroup)
{
    // Only the first row of the group counts here; GetHeroPass2SpeicialRewards reads the same
    // table and takes them all.
    const auto row = FindBy(tables->heroPass2Reward, &ScriptMissionReward::RewardGroup, rewardGroup);
    return row ? row->ToBRResource() : Ref<BRResourceInfo>::Make();
}

std::vector<Ref<BRResourceInfo>> GetHeroPass2SpeicialRewards(std::int32_t rewardGroup)
{
    std::vector<Ref<BRResourceInfo>> rewards;
    for (const auto& row : AllWith(tables->heroPass2Reward, &ScriptMissionReward::RewardGroup, rewardGroup))
        rewards.push_back(row->ToBRResource());
    return rewards;
}

Rows<PassPointMission> GetHeroPass2PointMissionList(std::int32_t season, std::int32_t passType)
{
    return tables->heroPass2Point.Get({season, passType});
}

Rows<PassPointMission> GetHeroPass2PointMissionList(std::int32_t season, std::int32_t passType, std::int32_t line)
{
    return ByIndex(AllWith(GetHeroPass2PointMissionList(season, passType), &PassPointMission::line, line));
}

std::int32_t GetHeroPass2MissionIDWithPosition(std::int32_t season, std::int32_t passType, std::int32_t line, std::int32_t index)
{
    // The index is looked up within one line only, as other lines may use the same number.
    const auto mission = FindBy(GetHeroPass2PointMissionList(season, passType, line), &PassPointMission::index, index);
    return mission ? mission->missionID : -1;
}

std::string GetHeroPass2MissionLineName(std::int32_t season, std::int32_t passType, std::int32_t line)
{
    const auto missions = GetHeroPass2PointMissionList(season, passType, line);
    if (missions.empty())
        return "";
    // The list is sorted by index, so back() holds the highest one. The search then takes the
    // first mission with that index, which matters only where several share it.
    const auto last = FindBy(missions, &PassPointMission::index, missions.back()->index);
    return BMString::GetString(BMMission::GetMissionInfo(last->missionID)->missionString);
}

Ref<const PassTypeInfo> GetHeroPass2PassTypeInfo(std::int32_t passType)
{
    return tables->passTypeInfo.Get(passType);
}

std::string GetHeroPass2Name(std::int32_t passType)
{
    const auto pass = GetHeroPass2PassTypeInfo(passType);
    return pass ? BMString::GetString(pass->titleString) : "";
}

std::int64_t GetHeroPass2PointGoodsUID(std::int32_t passType)
{
    const auto pass = GetHeroPass2PassTypeInfo(passType);
    return pass ? pass->PointGoodsUID : -1;
}

Color GetHeroPass2MainColor(std::int32_t passType)
{
    const auto pass = GetHeroPass2PassTypeInfo(passType);
    return pass ? BromExtentions::GetHexarColor(pass->uiMainColor) : Color::White();
}

void SetHeroPass2ShopIcon(std::int32_t passType, Link<Image> shopIcon)
{
    // An unknown pass leaves the image as it is, with no load started.
    if (const auto pass = GetHeroPass2PassTypeInfo(passType))
        BMAsset::LoadSprite("spritepacker/common", "commonPacker", "icon_shop_" + pass->uiTabIconImage, shopIcon);
}

void SetHeroPass2TabButtonBackgroundImage(std::int32_t passType, Link<Image> tabBack)
{
    if (const auto pass = GetHeroPass2PassTypeInfo(passType))
        BMAsset::LoadSprite("spritepacker/box", "boxAtlas", fmt::format("bx_{}", pass->uiTabImage), tabBack);
}

} // namespace BMResource
