#include "widgets/missions/mission_scroll_view.h"

#include "account/firebase_message.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/events/br_mission_info.h"
#include "content/texts/bm_string.h"
#include "data/player/br_local_data.h"
#include "data/player/offers/missions.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/missions.h"
#include "framework/text/bctm_pro.h"
#include "net/session/br_net_game_server.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/missions/mission_move_scene_button.h"

COMPONENT(MissionScrollViewItem)
COMPONENT(MissionScrollView)

using enum MissionClearType;

void MissionScrollViewItem::Created()
{
    rewardObj->Show(false);
    if (progressImage)
        fullWidth = progressImage->transform.Width();
}

void MissionScrollViewItem::Start()
{
    auto& session = BRNetGameServer::Instance();
    receiveBtn->OnPress().Subscribe(this, [this, &session] {
        if (BMMission::CheckClearMission(missionInfo) && claim.Begin(session.OnGetMissionRewardAck()))
            session.proxy.GetMissionRewardReq(RmiContext::Reliable, {missionInfo->ID}, /*bShowEnable*/ true);
    });

    // Two kinds of mission advance by the claims of others.
    session.OnGetMissionRewardAck().Subscribe(this, [this](std::int32_t claimedID) {
        const auto record = missionInfo ? BMUserInfo::GetMission(missionInfo->ID) : nullptr;
        const auto type = record ? BMMission::GetMissionInfo(record->ID)->ClearType : None;
        if (record && (claimedID == record->ID || type == DailyMissionAllClear || type == AddResourceType1))
            Init(record);
    });
}

void MissionScrollViewItem::Init(const Ref<BRMissionInfo>& record)
{
    missionInfo = record;
    const auto mission = BMMission::GetMissionInfo(record->ID);
    titleText->SetText(BMString::GetString(mission->missionString));
    descText->SetText(BMString::GetString(mission->Desc));
    ShowProgress();
    ShowRewards();
    ShowState();
    if (moveSceneBtn)
        moveSceneBtn->Init(*mission);
}

void MissionScrollViewItem::ShowProgress()
{
    const auto mission = BMMission::GetMissionInfo(missionInfo->ID);
    const MissionProgress progress = mission->CheckMissionProgress(missionInfo->StartCollectionValue);
    const std::int64_t current = std::min<std::int64_t>(progress.cur, progress.clear);
    progressText->SetText(current, progress.clear);
    if (!BMFirebaseMessage::IsReal())
        progressText->SetPlusString(progress.collection);
    progressText->Object()->Show(mission->ClearType != DailyMissionAllClear && mission->ClearType != WeeklyMissionAllClear);

    const float share = progress.clear == 0 ? 0 : float(current) / float(progress.clear);
    if (progressImage)
        progressImage->transform.SetSize({fullWidth * share, progressImage->transform.Height()});
    if (progressBar)
        progressBar->SetFillAmount(share);
}

void MissionScrollViewItem::ShowRewards()
{
    for (const auto& cell : rewardParentObj->Children())
        if (cell->IsOn())
            cell->Destroy();
    for (const auto& reward : BMMission::GetMissionInfo(missionInfo->ID)->clearReward) {
        const auto cell = rewardObj->Copy(rewardParentObj);
        cell->Show(true);
        cell->Get<ResourceReward>()->Init(reward.Clone());
    }
}

void MissionScrollViewItem::ShowState()
{
    const bool isClear = BMMission::CheckClearMission(missionInfo);
    const bool isReceived = missionInfo->IsReceived;
    for (const auto& label : {descText, progressText})
        label->SetColor(isClear ? clearColor : isReceived ? completeColor : Color::White());
    clearObj->Show(isClear);
    completeObj->Show(isReceived);
    for (const auto& object : normalObj)
        object->Show(!isClear && !isReceived);
    for (const auto& object : clearOrCompleteObj)
        object->Show(isClear || isReceived);
    receiveBtn->SetUsable(isClear);
    receiveBtn->Target()->SetMaterial(isClear ? nullptr : BRLocalData::grayScale());
}

void MissionScrollView::SetSortedList(std::vector<Ref<BRMissionInfo>> missions)
{
    SortBy(missions, [](const auto& mission) { return std::pair(mission->IsReceived, mission->ID); });
    if (emptyObj)
        emptyObj->Show(missions.empty());
    SetItemList(std::move(missions));
}
