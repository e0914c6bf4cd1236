#include "widgets/missions/mission_reward_icon_ui.h"

#include "base/records/account/br_resource_info.h"
#include "base/records/events/br_mission_info.h"
#include "data/player/offers/missions.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/missions/achievements.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/missions.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/resource_reward.h"

COMPONENT(MissionRewardIconUI)

void MissionRewardIconUI::Start()
{
    if (!receiveRewardBtn)
        return;
    receiveRewardBtn->OnPress().Subscribe(this, [this] {
        if (missionID != -1)
            (clear ? missionClearSubject : complete ? missionCompleteSubject : missionNotClearSubject).Publish(missionID);
    });
}

void MissionRewardIconUI::Init(const MissionInfo& info, bool bDungeonName)
{
    missionID = info.missionID;
    if (valueText)
        bDungeonName ? valueText->SetText(BMContents::DungeonName(info.GetClearValue()))
                     : valueText->SetText(info.GetClearValue());
    if (rewardIcon && !info.clearReward.empty()) {
        rewardIcon->Init(info.clearReward.front().Clone());
        if (rewardNameText)
            rewardNameText->SetStringID(info.missionString);
    }
    ShowState(info);
}

void MissionRewardIconUI::InitMission(std::int32_t id)
{
    Init(*BMMission::GetMissionInfo(id), /*bDungeonName*/ false);
}

void MissionRewardIconUI::InitAchievementMission(std::int32_t id)
{
    Init(*BMMissionAchievement::GetAchievementInfo(id), /*bDungeonName*/ false);
}

void MissionRewardIconUI::ShowState(const MissionInfo& info)
{
    if (info.achievementType == AchievementType::None) {
        const auto record = BMUserInfo::GetMission(missionID);
        complete = record && record->IsReceived;
        clear = BMMission::CheckClearMission(record);
    } else {
        complete = BMUserInfo::CheckCompleteAchievementMission(missionID);
        clear = BMMissionAchievement::CheckClearMission(missionID);
    }
    for (const auto& [mark, isShown] :
         {std::pair(nonComplete, !complete), {completeObj, complete}, {clearObj, clear && !complete}})
        if (mark)
            mark->Show(isShown);
    if (valueText)
        valueText->SetColor(complete || clear ? clearColor : nonClearColor);
}
