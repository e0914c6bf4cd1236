/*
 * Keeps one chosen tower group and draws its stage, rewards and ticket counts from it. A toggle
 * that is switched on sets the group, and the subscription in Start turns this into a ShowStage
 * call, which derived scenes extend. A tower without stages reaches ShowStage as null.
 */
#include "screens/training_tower/training_tower_scene.h"

#include "base/colors.h"
#include "base/record_lists.h"
#include "content/rows/resource_rows.h"
#include "data/player/possessions/resources.h"
#include "data/player/selection.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/modes/tower_climbs.h"
#include "data/rules/resources.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/graphics/label.h"

void TrainingTowerScene::Start()
{
    BMUserInfo::SetContents(ContentsType::TrainingTower, -1);
    // Groups count from 1 and the list from 0, so clearCounts[0] belongs to group 1.
    for (std::int32_t i = 0; i < std::ssize(clearCounts); ++i)
        FollowTickets(i + 1, clearCounts[i]);

    towerGroupID.Set(BMContents::GetFirstTrainingTowerGroup());
    towerGroupID.Subscribe(this, [this](std::int32_t group) {
        ShowStage(group, group > 0 ? BMContents::GetTrainingTowerShownStage(group) : nullptr);
    });
    for (const auto& item : items) {
        const std::int32_t group = item->trainingTowerGroupID;
        // The first tower's toggle is set before its handler is attached, so the preset does not
        // count as a choice by the player.
        item->toggle()->SetOn(group == towerGroupID.Value());
        item->toggle()->OnSwitchedOn().Subscribe(this, [this, group] { OnTowerSwitchedOn(group); });
    }
}

void TrainingTowerScene::ShowStage(std::int32_t group, const Ref<const DungeonData>& stage)
{
    ShowRewards(stage);
    if (!stage)
        return;
    if (StartText)
        StartText->SetColor(BromExtentions::white);
    // The shown stage is normally the next to climb, so the highest one reached lies one below:
    // stage 8 gives 7. In a tower climbed to the end it is the last stage itself, and 30 stays 30.
    const bool isClimbed = BMContents::GetCurrentClearNextDungeon(ContentsType::TrainingTower, group) == -1;
    maxStage->SetText(isClimbed ? stage->Stage_index : stage->Stage_index - 1);
}

void TrainingTowerScene::FollowTickets(std::int32_t group, Link<BCTMPro> label)
{
    // Without refill data there is no maximum to show, and the label is left as it is.
    const auto refill = BMResource::GetResourceRefreshInfo(Type3Key::GetKey(ResourceType::TrainingTowerTicket, group, -1));
    if (!refill)
        return;
    Watch([group] {
        return BMUserInfo::GetResourceValue(ResourceType::TrainingTowerTicket, group);
    }).Subscribe(this, [label, refill](std::int64_t held) { label->SetText(held, refill->MaxResourceCount); });
}

void TrainingTowerScene::ShowRewards(const Ref<const DungeonData>& stage)
{
    const bool isFirst = stage && !BMContents::CheckDungeonClear(stage->DungeonID());
    const auto rewards = stage ? Filtered(stage->FixedReward(), [isFirst](const auto& row) { return row.IsListed(isFirst); })
                               : Rows<BRDungeonFixedRewardData>();
    const std::array cells{reward1, reward2, reward3};
    // Three cells are the limit: with two rewards the third cell is hidden, and a fourth reward
    // would not appear.
    for (std::size_t i = 0; i < cells.size(); ++i) {
        cells[i]->Object()->Show(i < rewards.size());
        if (i < rewards.size())
            cells[i]->Init(rewards[i]->ToBRResourceInfo());
    }
}
