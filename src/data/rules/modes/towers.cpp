/*
 * Reads the stages of the climbed modes from the content tables and leaves out ordeal and boss
 * stages that an event closes. Those two modes run alike: a predicate tests one stage's group and
 * its event lock, and the list function hands that predicate to StagesWhere. Training towers are
 * looked up by group and stage index, or followed along the NextDungeonID chain.
 */
#include "data/rules/modes/towers.h"

#include "base/enums/modes/contents_type.h"
#include "base/records/account/br_resource_info.h"
#include "base/type3_key.h"
#include "content/rows/dungeon_rows.h"
#include "data/rules/dungeons/content_tables.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/events/locks.h"

namespace BMContents {

Ref<const DungeonData> GetTrainingTowerData(std::int32_t group, std::int32_t stageIndex)
{
    return Tables().trainingTowerInfo.Get(Type3Key::GetKey(group, stageIndex));
}

// Follows NextDungeonID from the stage after the given one, so the search does not begin with the
// given stage's own CheckPoint. From stage 3, with CheckPoint 1 on stages 5 and 10, the answer is
// 5.
std::int32_t GetTrainingTowerNextSaveStage(const DungeonData& stage)
{
    std::unordered_set<std::int32_t> visited;
    for (auto next = GetDungeonData(stage.NextDungeonID); next; next = GetDungeonData(next->NextDungeonID)) {
        if (next->CheckPoint == 1)
            return next->Stage_index;
        // Rows that link back to an earlier stage would otherwise keep the loop running forever.
        if (!visited.insert(next->dungeon_ID).second)
            break;
    }
    return -1;
}

bool IsOfferedOrdealStage(const DungeonData& stage, std::int32_t group)
{
    // ordealInfo is tested first, since a stage may lack it.
    return stage.ordealInfo && stage.ordealInfo->groupID == group &&
           !BMEvent::CheckOrdealDungeonLockEvent(stage.Stage_index, group);
}

Rows<DungeonData> GetOrdealDungeonStageList(std::int32_t group)
{
    return StagesWhere(ContentsType::OrdealTower, [&](const DungeonData& stage) { return IsOfferedOrdealStage(stage, group); });
}

Ref<const OrdealDungeonInfo> GetOrdealDungeonInfo(std::int32_t dungeonID)
{
    const auto stage = GetDungeonData(dungeonID);
    return stage ? stage->ordealInfo : nullptr;
}

Rows<BRResourceInfo> GetOrdealDungeonRewardGroup(std::int32_t rewardGroup)
{
    return Tables().dicOrdealDungeonRewardGroup.Get(rewardGroup);
}

bool IsOfferedBossFloor(const DungeonData& stage, std::int32_t group)
{
    return stage.personalBossInfo && stage.personalBossInfo->groupID == group &&
           !BMEvent::CheckBossDungeonLockEvent(group, stage.Stage_index);
}

Rows<DungeonData> GetBossDungeonFloorList(std::int32_t group)
{
    return StagesWhere(ContentsType::BossDungeon, [&](const DungeonData& stage) { return IsOfferedBossFloor(stage, group); });
}

Ref<const PersonalBossInfo> GetPersonalBossInfo(std::int32_t dungeonID)
{
    const auto stage = GetDungeonData(dungeonID);
    return stage ? stage->personalBossInfo : nullptr;
}

} // namespace BMContents
