/*
 * Draws missions as rows, and sorts them for the list. Init builds a MissionState from the record
 * and draws the whole row from it. The row claims through its own button, but doesn't change
 * itself at the press: it calls Init again with the player's present record once a claim is
 * acknowledged or server info arrives. Init must therefore undo whatever an earlier call has
 * drawn.
 */
#include "widgets/missions/mission_scroll_view.h"

#include "base/records/events/br_mission_info.h"
#include "content/texts/bm_string.h"
#include "data/player/br_local_data.h"
#include "data/player/offers/missions.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/missions.h"
#include "framework/actions/mission_claims.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/missions.h"
#include "net/game_server/server_info.h"
#include "widgets/missions/mission_move_scene_button.h"
#include "widgets/missions/mission_state.h"

COMPONENT(MissionScrollViewItem)
COMPONENT(MissionScrollView)

using enum MissionClearType;

void MissionScrollViewItem::Created()
{
    // The cell is only a pattern for ShowRewards. That destroys the shown children of the parent,
    // so a cell placed among them survives by being hidden.
    rewardObj->Show(false);
    // Has to be read before ShowProgress first changes the width. A bar 200 wide is set to 50 at a
    // share of 0.25, and the next share must again be taken of 200.
    if (progressImage)
        fullWidth = progressImage->transform.Width();
}

void MissionScrollViewItem::Start()
{
    receiveBtn->OnPress().Subscribe(this, [this] {
        // Checked again at the press, since the mission may have changed after the row was drawn.
        if (BMMission::CheckClearRelayMission(missionInfo))
            ClaimMission(claim, missionInfo->ID);
    });

    GameServer::OnGetMissionRewardAck().Subscribe(this, [this](std::int32_t claimedID) {
        // The row may not have a mission yet, and the record is looked up anew because the one it
        // holds may be out of date.
        const auto record = missionInfo ? BMUserInfo::GetMission(missionInfo->ID) : nullptr;
        // Spares the rows that the claim doesn't touch from being redrawn.
        if (record && ChangesWithClaim(*record, claimedID))
            Init(record);
    });
    // A new day may have come, or a login after a claim whose reply was lost.
    GameServer::OnCheckServerinfo().Subscribe(this, [this] {
        if (const auto record = missionInfo ? BMUserInfo::GetMission(missionInfo->ID) : nullptr)
            Init(record);
    });
}

void MissionScrollViewItem::Init(const Ref<BRMissionInfo>& record)
{
    missionInfo = record;
    const MissionState state(record);
    titleText->SetText(BMString::GetString(state.mission->missionString));
    titleText->Object()->Show(state.mission->missionString != state.mission->Desc); // a season pass has one text for both
    descText->SetText(BMString::GetString(state.mission->Desc));
    state.ShowRewards(rewardObj, rewardParentObj);
    ShowProgress(state);
    ShowState(state);
    if (moveSceneBtn)
        moveSceneBtn->Init(*state.mission);
}

void MissionScrollViewItem::ShowProgress(const MissionState& state)
{
    const MissionClearType goal = state.mission->ClearType;
    state.ShowCount(progressText);
    // These two kinds hide only the count; the bars below still show their share.
    progressText->Object()->Show(goal != DailyMissionAllClear && goal != WeeklyMissionAllClear);
    if (progressImage)
        progressImage->transform.SetWidth(fullWidth * state.Share());
    if (progressBar)
        progressBar->SetFillAmount(state.Share());
}

void MissionScrollViewItem::ShowState(const MissionState& state)
{
    const bool isClear = BMMission::CheckClearRelayMission(missionInfo); // a later leg of a relay waits for its turn
    const bool isReceived = state.isReceived;
    // A mission that can be claimed takes clearColor even before isReceived is looked at; white is
    // for those still under way.
    for (const auto& label : {descText, progressText})
        label->SetColor(isClear ? clearColor : isReceived ? completeColor : Color::White());
    clearObj->Show(isClear);
    completeObj->Show(isReceived);
    // Both groups are set at every call and are exact opposites, so a redrawn row never shows the
    // two together.
    for (const auto& object : normalObj)
        object->Show(!isClear && !isReceived);
    for (const auto& object : clearOrCompleteObj)
        object->Show(isClear || isReceived);
    receiveBtn->SetUsable(isClear);
    // The null material takes the grey off again when a mission becomes claimable.
    receiveBtn->Target()->SetMaterial(isClear ? nullptr : BRLocalData::grayScale());
}

void MissionScrollView::SetSortedList(std::vector<Ref<BRMissionInfo>> missions)
{
    // False sorts before true, so received missions go last: 3 (received), 7 and 5 become 5, 7, 3.
    SortBy(missions, [](const auto& mission) { return std::pair(mission->IsReceived, mission->ID); });
    // Must come before the move below, which gives the vector away.
    ShowPart(emptyObj, missions.empty());
    SetItemList(std::move(missions));
}
