/*
 * Works out in its constructor how a mission stands, so that all that is drawn from one
 * MissionState agrees. It is a snapshot and doesn't follow the record: after a change a new one
 * has to be built. ChangesWithClaim tells a row when a claim calls for that.
 */
#include "widgets/missions/mission_state.h"

#include "account/firebase_message.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/events/br_mission_info.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/missions.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/resource_reward.h"

MissionState::MissionState(const Ref<BRMissionInfo>& record)
    : mission(BMMission::GetMissionInfo(record->ID)),
      isClear(BMMission::CheckClearMission(record)),
      isReceived(record->IsReceived)
{
    MissionProgress progress = mission->CheckMissionProgress(record->StartCollectionValue);
    // Progress can run past the goal: 12 of 10 is kept as 10.
    current = std::min<std::int64_t>(progress.cur, progress.clear);
    goal = progress.clear;
    counter = std::move(progress.collection);
}

void MissionState::ShowCount(Link<BCTMPro> label) const
{
    label->SetText(current, goal);
    if (!BMFirebaseMessage::IsReal())
        label->SetPlusString(counter);
}

void MissionState::ShowRewards(Link<SceneObject> cell, Link<SceneObject> parent) const
{
    for (const auto& old : parent->Children())
        if (old->IsOn())
            old->Destroy();
    // Each cell gets a clone, so the mission's own list of rewards isn't shared with the cells.
    for (const auto& reward : mission->clearReward)
        cell->Get<ResourceReward>()->CopyTo(parent, reward.Clone());
}

bool ChangesWithClaim(const BRMissionInfo& record, std::int32_t claimedID)
{
    using enum MissionClearType;
    // Mission 5 is affected by the claim of 5 whatever its kind, but by the claim of 9 only if its
    // ClearType is listed here. A new kind that depends on other claims has to be added, or its
    // rows stay out of date.
    constexpr std::array MovedByOthers{DailyMissionAllClear, WeeklyMissionAllClear,  DailyClearCount,
                                       WeeklyClearCount,     CheckCompleteMissionID, AddResourceType1};
    return record.ID == claimedID || std::ranges::count(MovedByOthers, BMMission::GetMissionInfo(record.ID)->ClearType) > 0;
}
