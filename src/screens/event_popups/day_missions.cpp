/*
 * Draws the row and the tab that event popups build on, and picks the missions of a day or group.
 * Init stores a record and draws it; after a claim or a server update the row fetches the record
 * again by its ID and goes through Init once more. Derived rows change what may be claimed through
 * IsClaimable and what is shown through ShowState.
 */
#include "screens/event_popups/day_missions.h"

#include "content/texts/bm_string.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/missions.h"
#include "engine/ui/controls/button.h"
#include "framework/actions/mission_claims.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/missions.h"
#include "net/game_server/server_info.h"
#include "widgets/missions/mission_state.h"

void DayMissionRow::Created()
{
    rewardObj->Show(false);
}

void DayMissionRow::Start()
{
    ClaimOnPress(receiveBtn);

    // A new day may take the mission away: the row stays as it was drawn.
    const auto renew = [this] {
        // Reads missionInfo, so Init must have run before this is first called.
        if (const auto record = BMUserInfo::GetMission(missionInfo->ID))
            Init(record);
    };
    // Claims that do not change this mission are filtered out, so they do not redraw the row.
    GameServer::OnGetMissionRewardAck()
        .Where([this](std::int32_t claimedID) { return ChangesWithClaim(*missionInfo, claimedID); })
        .Subscribe(this, renew);
    KeepDrawn(this, renew, GameServer::OnCheckServerinfo());
}

void DayMissionRow::Init(const Ref<BRMissionInfo>& record)
{
    missionInfo = record;
    const MissionState state(record);
    titleText->SetText(BMString::GetString(state.mission->missionString));
    descText->SetText(BMString::GetString(state.mission->Desc));
    state.ShowCount(missionCountText);
    state.ShowRewards(rewardObj, rewardParentObj);
    ShowState(state);
}

bool DayMissionRow::IsClaimable() const
{
    return BMMission::CheckClearMission(missionInfo);
}

void DayMissionRow::ShowState(const MissionState& state)
{
    const bool isUnderWay = !state.isClear && !state.isReceived;
    // Clear is asked before received, so a record that is both takes clearColor.
    for (const auto& label : {titleText, descText, missionCountText})
        label->SetColor(state.isClear ? clearColor : state.isReceived ? completeColor : progressColor);
    progressBar->SetFillAmount(state.Share());
    progressObj->Show(isUnderWay);
    clearObj->Show(state.isClear);
    completeObj->Show(state.isReceived);
}

void DayMissionRow::ClaimOnPress(Link<Button> button)
{
    button->OnPress().Subscribe(this, [this] {
        // Asked at the press and through the virtual, so a derived row's own rule decides. Buttons
        // wired here share the row's one claim guard.
        if (IsClaimable())
            ClaimMission(claim, missionInfo->ID);
    });
}

void DayMissionTab::Start()
{
    dayText->SetText(openType);
    KeepDrawn(this, [this] { InitAlarm(); }, GameServer::OnGetMissionRewardAck(), GameServer::OnCheckServerinfo());
}

void DayMissionTab::InitAlarm()
{
    dayText->SetColor(IsOpen() ? activeColor : deactiveColor);
    alarm->Show(HasClaimable());
}

std::vector<std::int32_t> DayMissions::OpeningWith(MissionType type, MissionOpenType openType, std::int32_t openValue)
{
    std::vector<std::int32_t> missionIDs;
    // Both the kind of opening and its value must match. Matches with ids 12, 7 and 9 come back as
    // 7, 9, 12.
    for (const auto& mission : BMMission::GetMissionList(type))
        if (mission->OpenType == openType && mission->OpenValue == openValue)
            missionIDs.push_back(mission->missionID);
    std::ranges::sort(missionIDs);
    return missionIDs;
}
