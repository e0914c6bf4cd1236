/*
 * Shows the reward, the goal and the state of one mission or achievement, and publishes its id at
 * a touch. Init stores which one it is and ends in ShowState, which looks the state up in the
 * player's data and keeps it in `clear` and `complete`. The press handler decides by these two
 * alone, so they are only as fresh as the last ShowState, which also runs when server info
 * arrives.
 */
#include "widgets/missions/mission_reward_icon_ui.h"

#include "base/records/account/br_resource_info.h"
#include "base/records/events/br_mission_info.h"
#include "data/player/offers/missions.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/missions/achievements.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/missions.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/server_info.h"
#include "widgets/cells/resource_reward.h"

COMPONENT(MissionRewardIconUI)

void MissionRewardIconUI::Start()
{
    // A new day may have come, or a login after a claim whose reply was lost.
    GameServer::OnCheckServerinfo().Subscribe(this, [this] {
        // The icon may have no mission yet when the server info comes; -1 stands for that.
        if (missionID != -1)
            ShowState();
    });
    if (!receiveRewardBtn)
        return;
    receiveRewardBtn->OnPress().Subscribe(this, [this] {
        // One that can be claimed goes to the first stream, one still under way to the second, and
        // one already claimed, with `clear` false, to neither.
        if (missionID != -1 && (clear || !complete))
            (clear ? missionClearSubject : missionNotClearSubject).Publish(missionID);
    });
}

void MissionRewardIconUI::Init(const MissionInfo& info, bool bDungeonName)
{
    missionID = info.missionID;
    isAchievement = info.achievementType != AchievementType::None;
    if (valueText)
        bDungeonName ? valueText->SetText(BMContents::DungeonName(info.GetClearValue()))
                     : valueText->SetText(info.GetClearValue());
    // Without a reward, the icon and the name are left as they were.
    if (rewardIcon && !info.clearReward.empty()) {
        rewardIcon->Init(info.clearReward.front().Clone());
        if (rewardNameText)
            rewardNameText->SetStringID(info.missionString);
    }
    ShowState();
}

void MissionRewardIconUI::InitMission(std::int32_t id)
{
    Init(*BMMission::GetMissionInfo(id), /*bDungeonName=*/false);
}

void MissionRewardIconUI::ShowState()
{
    if (isAchievement) {
        complete = BMUserInfo::CheckCompleteAchievementMission(missionID);
        clear = BMMissionAchievement::CheckClearMission(missionID);
    } else {
        // A mission that the player has no record of counts as not complete.
        const auto record = BMUserInfo::GetMission(missionID);
        complete = record && record->IsReceived;
        clear = BMMission::CheckClearMission(record);
    }
    // The marks aren't exclusive: with `clear` true and `complete` false, both nonComplete and
    // clearObj are shown, while `complete` leaves just completeObj.
    for (const auto& [mark, isShown] :
         {std::pair(nonComplete, !complete), {completeObj, complete}, {clearObj, clear && !complete}})
        ShowPart(mark, isShown);
    if (valueText)
        valueText->SetColor(complete || clear ? clearColor : nonClearColor);
}
