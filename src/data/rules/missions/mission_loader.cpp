/*
 * Builds the rule tables that the mission and achievement lookups read. Both coroutines wait for
 * the resource tables, then let LoadRules join the list rows with their rewards and refill one map
 * of the shared MissionTables. The lists derived from a map are made last, because GetMissionList,
 * GetMissionInfo and GetAchievementList look into the map just filled.
 */
#include "data/rules/missions/mission_loader.h"

#include "base/enums/rewards/achievement_type.h"
#include "base/enums/rewards/mission_type.h"
#include "content/rows/mission_rows.h"
#include "content/tables/row_search.h"
#include "content/tables/table_loader.h"
#include "data/rules/missions/achievements.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/mission_tables.h"
#include "data/rules/missions/missions.h"
#include "engine/core/managed.h"
#include "engine/flow/sequence.h"

namespace {

Managed<MissionTables> tables;

// Makes a rule of each row and gives it the rewards of its group. No two rows may share an id or a reward group.
template<class RewardRow, class Row> void LoadRules(std::string_view asset, const std::vector<Ref<Row>>& rows,
                                                    std::string_view rewardAsset,
                                                    OrderedMap<std::int32_t, Ref<const MissionInfo>>& rules)
{
    // Keyed by reward group while the rewards are being joined, and not yet const, since SetInfo
    // still has to write to the rules.
    OrderedMap<std::int32_t, Ref<MissionInfo>> byRewardGroup;
    for (std::size_t index = 0; index < rows.size(); ++index) {
        const auto rule = Ref<MissionInfo>::Make();
        rule->SetInfo(*rows[index]);
        if (!byRewardGroup.Add(rows[index]->RewardGroup, rule))
            TablePack::RefuseRow(asset, index, "repeats the RewardGroup of an earlier row");
    }

    // A reward whose group belongs to no row is passed over.
    ResourceTables.Each<RewardRow>(rewardAsset, [&](const auto& reward) {
        if (const auto rule = byRewardGroup.Get(reward->RewardGroup))
            rule->SetInfo(*reward);
    });

    // The former rules stay in place until the new ones have their rewards.
    rules.clear();
    for (const auto& [group, rule] : byRewardGroup)
        if (!rules.Add(rule->missionID, rule))
            TablePack::RefuseRow(asset, rules.size(), "repeats the id of an earlier row");
}

} // namespace

MissionTables& BMMission::Tables()
{
    return *tables;
}

Sequence BMMission::LoadMissionInfo()
{
    co_await ResourceTables.Fetch();
    const auto rows = ResourceTables.Read<ScriptMissionInfo>("missionList");
    LoadRules<ScriptMissionReward>("missionList", rows, "missionReward", tables->missions);

    // This must follow LoadRules, or the list would hold the rules of the previous load.
    tables->dailyMissions = GetMissionList(MissionType::DailyMission);
    tables->autoClearMissions.clear();
    for (const auto& row : rows)
        if (row->AutoClear == 1)
            tables->autoClearMissions.push_back(GetMissionInfo(row->missionID));
}

Sequence BMMissionAchievement::LoadMissionInfo()
{
    co_await ResourceTables.Fetch();
    const auto rows = ResourceTables.Read<ScriptAchievement>("achievementList");
    LoadRules<ScriptAchievementReward>("achievementList", rows, "achievementReward", tables->achievementList);

    // Without a HeroRoad achievement there is no largest id, and -1 says so.
    tables->AchieveType2LastID = LargestOf(GetAchievementList(AchievementType::HeroRoad), &MissionInfo::missionID).value_or(-1);
}
