/*
 * Starts and settles tower climbs, and sells the saved check point's reward again. The start
 * remembers the first stage in TowerClimb and only looks at the cost; the end reads that stage
 * back, follows NextDungeonID up to the last stage reported as won, takes the cost and rewards
 * each stage on the way. Progress is the Stage_index held as the group's TrainingTowerStage
 * resource, which Save writes.
 */
#include "base/enums/modes/party_type.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/resources.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/modes/tower_climbs.h"
#include "data/rules/modes/towers.h"
#include "sample/server/core/handler.h"
#include "sample/server/core/players.h"
#include "sample/server/game/battles.h"
#include "sample/server/game/parties.h"
#include "server/calls/game/towers.h"

// A climb begins above the saved check point, and goes on to the next one at most. Every stage that it wins is paid, but only a
// check point is saved.
namespace Server {

namespace {

constexpr std::int32_t MostRewardsAtOnce = 99;

// The last one that was started.
struct TowerClimb {
    // Stays after the climb has ended, so that a repeated report still finds its stage.
    std::int32_t firstStageID = -1;

    FIELDS(firstStageID)
};

std::int32_t PartyOf(std::int32_t group)
{
    return ToInt(PartyType::TrainingTower1) + group;
}

// The top of a tower, where NextDungeonID is -1, counts even if it isn't marked as a check point.
bool EndsClimb(const DungeonData& stage)
{
    return stage.CheckPoint == 1 || stage.NextDungeonID == -1;
}

void Save(const DungeonData& stage)
{
    // Replaces the value without comparing, so stages must be saved in rising order.
    Holding(ResourceType::TrainingTowerStage, stage.TrainingTowerGroup)->Value1 = stage.Stage_index;
}

// An event's bonus adds to what every win gives.
void Reward(const DungeonData& stage)
{
    // Asked before CountPlay records the win below, or the stage would no longer be a first clear.
    GrantClearRewards(stage, /*isFirst=*/!BMContents::CheckDungeonClear(stage.DungeonID()));
    const std::int32_t percent = BMContents::GetTrainingTowerBonus(stage.TrainingTowerGroup);
    for (const auto& reward : stage.FixedReward())
        if (reward->firstClear == -1)
            Grant(reward->resource_type1, reward->resource_type2, std::int64_t{reward->val_1} * percent / 100);
    CountPlay(stage, /*isWon=*/true);
}

// Refuses a stage that the climb can't have reached.
Rows<DungeonData> StagesWon(const Ref<const DungeonData>& first, std::int32_t lastID)
{
    // The stage before the first stands for a climb that has won nothing.
    if (lastID == first->PreDungeonID())
        return {};
    Rows<DungeonData> stages{first};
    while (stages.back()->DungeonID() != lastID) {
        // If a climb starts at stage 4 and the check point is 6, a report of 6 gives 4, 5 and 6,
        // while 7 is refused at 6. This also keeps a NextDungeonID of -1 from being looked up.
        Require(!EndsClimb(*stages.back()));
        stages.push_back(Require(BMContents::GetDungeonData(stages.back()->NextDungeonID)));
    }
    return stages;
}

void Settle(const DungeonData& first, const Rows<DungeonData>& won)
{
    // Taken once for the whole climb, even when nothing was won.
    Pay(*BMContents::GetTrainingTowerCost(first));
    for (const auto& stage : won)
        Reward(*stage);
    // A climb that stops between check points keeps its rewards but not its progress, and counts
    // as a lost play of its first stage.
    if (!won.empty() && EndsClimb(*won.back()))
        Save(*won.back());
    else
        CountPlay(first, /*isWon=*/false);
}

} // namespace

HANDLER(TrainingTowerStart, std::int32_t group, PartySlots changed, std::int32_t partyType)
{
    const auto stage = Require(BMContents::GetTrainingTowerShownStage(group));
    Require(stage->NextDungeonID != -1 && partyType == PartyOf(group));
    Require(BMContents::CheckDungeonOpen(stage));
    Require(BMUserInfo::CompareResourceValue(*BMContents::GetTrainingTowerCost(*stage)),
            BMError::NotEnoughTrainingTowerDungeonJoinCost);

    Own<TowerClimb>()->firstStageID = stage->DungeonID();
    BeginBattle(stage->DungeonID());
    Reply(stage->DungeonID(), MergePartyFor(stage->DungeonID(), partyType, changed));
}

HANDLER(TrainingTowerEnd, std::int32_t group, std::int32_t dungeonID, bool, std::int32_t, std::string)
{
    // The first stage comes from the account; the request's dungeonID is the last one won.
    const auto first = Require(BMContents::GetDungeonData(Own<TowerClimb>()->firstStageID));
    Require(first->TrainingTowerGroup == group);
    // StagesWon runs before Settle takes the cost, so an impossible last stage is refused unpaid.
    // A repeated report skips both and is just answered.
    if (EndsBattle(first->DungeonID()))
        Settle(*first, StagesWon(first, dungeonID));
    Reply(group, dungeonID, Changes());
}

HANDLER(GetTrainingTowerCheckPointReward, std::int32_t group, std::int32_t rewardCount)
{
    const auto checkPoint = BMContents::GetTrainingTowerData(group, BMContents::GetTrainingTowerProgress(group));
    Require(bool(checkPoint), BMError::Error_TraningTowerNotSaveCheckPoint);
    Require(rewardCount >= 1 && rewardCount <= MostRewardsAtOnce);
    // Each round costs as much as a climb from this stage, but gives only the check point's own
    // reward.
    for (std::int32_t i = 0; i < rewardCount; ++i) {
        Pay(*BMContents::GetTrainingTowerCost(*checkPoint));
        Reward(*checkPoint);
    }
    Reply(checkPoint->DungeonID(), Changes());
}

// The last tower is still to be begun.
WHEN(MadeVeteran)
{
    auto team = BMUserInfo::GetPartyUnitInfo(ToInt(PartyType::Dungeon));
    std::erase(team, nullptr);
    // Group 2, for one, has stages 1 to 6 counted as cleared and ends with 6 saved. For group 4
    // the inner loop doesn't run, so it gets only a team.
    for (const auto& [group, climbed] : {std::pair(1, 3), {2, 6}, {3, 3}, {4, 0}}) {
        SetTeam(PartyOf(group), team);
        for (std::int32_t index = 1; index <= climbed; ++index) {
            const auto stage = BMContents::GetTrainingTowerData(group, index);
            Count(CollectionType::DungeonClearCount, stage->DungeonID());
            Save(*stage);
        }
    }
}

} // namespace Server
