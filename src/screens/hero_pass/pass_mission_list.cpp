#include "screens/hero_pass/pass_mission_list.h"

#include "account/firebase_message.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/events/br_mission_info.h"
#include "content/rows/pass_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/offers/hero_pass.h"
#include "data/player/offers/missions.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/missions.h"
#include "data/rules/shops/hero_passes.h"
#include "engine/ui/controls/aimed_presses.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "framework/actions/mission_claims.h"
#include "framework/popups/purchase_popups.h"
#include "framework/text/bctm_pro.h"
#include "net/protocol/game/hero_pass.h"
#include "screens/hero_pass/pass_progress.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/missions/mission_state.h"

COMPONENT(PopupboxHeroPassMissionScrollViewItem)
COMPONENT(PopupboxHeroPassMissionDayScrollView)
COMPONENT(PopupboxHeroPassMissionWeekScrollView)

void PopupboxHeroPassMissionScrollViewItem::Init(const Ref<BRMissionInfo>& record)
{
    missionInfo = record;
    ShowGoal();
    ShowState();
}

void PopupboxHeroPassMissionScrollViewItem::Start()
{
    receiveBtn->OnPress().Subscribe(this, [this] { Claim(); });
    AimedPresses(*itemReceiveBtn).Subscribe(this, [this] { BuyOff(); });
    PassProgress::OnChange().Subscribe(this, [this] {
        if (const auto record = BMUserInfo::GetMission(missionInfo->ID))
            Init(record);
    });
}

// Test builds add the mission's id.
void PopupboxHeroPassMissionScrollViewItem::ShowGoal()
{
    const MissionState state(missionInfo);
    const MissionInfo& mission = *state.mission;
    const std::string number = BMFirebaseMessage::IsReal() ? "" : std::to_string(missionInfo->ID);
    titleText->SetText(BMString::GetString(mission.missionString) + number);
    descText->SetText(BMString::GetString(mission.Desc));
    pointText->SetText(mission.clearReward.empty() ? 0 : mission.clearReward.front()->Value1);
    state.ShowCount(missionCountText);
    progressBar->SetFillAmount(state.Share());
}

void PopupboxHeroPassMissionScrollViewItem::ShowState()
{
    const bool isClear = BMMission::CheckClearMission(missionInfo);
    const bool isReceived = missionInfo->IsReceived;
    for (const auto& label : {titleText, descText, missionCountText})
        label->SetColor(isClear ? clearColor : isReceived ? completeColor : progressColor);
    clearObj->Show(isClear);
    completeObj->Show(isReceived);
    completeObj2->Show(isReceived);
    progressObj->Show(!isClear && !isReceived);

    const std::int32_t costGroup = BMMission::GetMissionInfo(missionInfo->ID)->itemClearGroupID;
    itemReceiveBtn->Object()->Show(progressObj->IsOn() && costGroup != -1);
    if (costGroup != -1)
        ticketCompareReward->Init(BMResource::GetMissionClearCost(costGroup));
}

void PopupboxHeroPassMissionScrollViewItem::Claim()
{
    if (BMMission::CheckClearMission(missionInfo))
        ClaimMission(request, missionInfo->ID);
}

void PopupboxHeroPassMissionScrollViewItem::BuyOff()
{
    const auto cost = ticketCompareReward->brResourceInfo;
    if (BMPopupBox::HasOrOffer(*cost, BMError::Error_NotEnoughPassMissionClearCost) && !BMMission::CheckClearMission(missionInfo))
        request.Send([&] { GameServer::HeroPassEventCompleteMissionUseTicketReq(FirstHeroPass, missionInfo->ID); });
}

void PopupboxHeroPassMissionDayScrollView::UpdateUI()
{
    std::vector<std::int32_t> missionIDs;
    for (const auto& place :
         BMResource::GetHeroPass2PointMissionList(BMUserInfo::GetHeroPass2Season(FirstHeroPass), FirstHeroPass))
        if (place->missionType == ToInt(MissionType::HeroPassEvent_Daily))
            missionIDs.push_back(place->missionID);
    ShowMissions(missionIDs);
}

void PopupboxHeroPassMissionWeekScrollView::UpdateUI(std::int32_t week)
{
    std::vector<std::int32_t> missionIDs;
    for (const auto& mission : BMMission::GetMissionList(MissionType::HeroPassEvent_Weekly))
        if (BMResource::CheakHeroPassMissionWeek(week, mission->missionID))
            missionIDs.push_back(mission->missionID);
    std::ranges::sort(missionIDs);
    ShowMissions(missionIDs);
}
