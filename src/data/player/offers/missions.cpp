/*
 * Keeps missions by ID, and completed tutorials and achievements as plain id lists, in the player
 * state. Single additions go through the matching check first, so they do not store an id twice,
 * while a whole list is taken as it comes. Missions that clear themselves are announced through a
 * subject: SendAutoClearMission publishes their ids to the listeners of OnAutoClearMission.
 */
#include "data/player/offers/missions.h"

#include "base/enums/rewards/achievement_type.h"
#include "base/record_lists.h"
#include "base/records/events/br_mission_info.h"
#include "data/player/player_state.h"
#include "data/rules/missions/achievements.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/missions.h"
#include "engine/core/managed.h"

namespace BMUserInfo {

namespace {

Managed<Subject<std::vector<std::int32_t>>> selfClearing;

bool Holds(const std::vector<std::int32_t>& ids, std::int32_t id)
{
    return std::ranges::count(ids, id) > 0;
}

} // namespace

void AddMission(const Ref<BRMissionInfo>& mission)
{
    State().MissionInfo.Set(mission->ID, mission);
}

void AddMission(const std::vector<Ref<BRMissionInfo>>& missions)
{
    for (const auto& mission : missions)
        AddMission(mission);
}

void DelMission(const Ref<BRMissionInfo>& mission)
{
    State().MissionInfo.Remove(mission->ID);
}

void DelMission(const std::vector<Ref<BRMissionInfo>>& missions)
{
    for (const auto& mission : missions)
        DelMission(mission);
}

Ref<BRMissionInfo> GetMission(std::int32_t missionID)
{
    return State().MissionInfo.Get(missionID);
}

std::vector<Ref<BRMissionInfo>> GetMission(MissionType type)
{
    // The record holds its type as a plain number, so the enum is converted before comparing.
    return Filtered(State().MissionInfo.Values(), [type](const BRMissionInfo& mission) { return mission.Type == ToInt(type); });
}

void SendAutoClearMission()
{
    // Nothing is published when no mission qualifies, so listeners need not expect an empty list.
    const auto missionIDs = BMMission::GetAutoClearMission();
    if (!missionIDs.empty())
        selfClearing->Publish(missionIDs);
}

Stream<std::vector<std::int32_t>> OnAutoClearMission()
{
    return *selfClearing;
}

void AddTutorial(std::int32_t tutorialID)
{
    if (!CheckClearTutorial(tutorialID))
        State().vecTutorial.push_back(tutorialID);
}

void AddTutorial(std::vector<std::int32_t> tutorialIDs)
{
    State().vecTutorial = std::move(tutorialIDs);
}

bool CheckClearTutorial(std::int32_t tutorialID)
{
    return Holds(State().vecTutorial, tutorialID);
}

void AddAchievementMission(std::int32_t achievementID)
{
    if (!CheckCompleteAchievementMission(achievementID))
        State().vecAchievementComplete.push_back(achievementID);
}

void AddAchievementMission(std::vector<std::int32_t> achievementIDs)
{
    State().vecAchievementComplete = std::move(achievementIDs);
}

bool CheckCompleteAchievementMission(std::int32_t achievementID)
{
    return Holds(State().vecAchievementComplete, achievementID);
}

bool CheckAllCompleteAchievementMission(std::int32_t achieveCount)
{
    // Each completed id needs an achievement row, because its type is read from there.
    const auto onHeroRoad = [](std::int32_t id) {
        return BMMissionAchievement::GetAchievementInfo(id)->achievementType == AchievementType::HeroRoad;
    };
    // The number has to match exactly: with an achieveCount of 5, four or six completed hero road
    // achievements both give false. Achievements of other types are left out.
    return std::ranges::count_if(State().vecAchievementComplete, onHeroRoad) == achieveCount;
}

} // namespace BMUserInfo
