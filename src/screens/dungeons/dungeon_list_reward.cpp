/*
 * Shows the rewards of the dungeon selected in the player's state, replacing the cells of the call
 * before. Whether the dungeon is cleared is read once and decides the title, the choice of rewards
 * and the cells' selection, so these agree.
 */
#include "screens/dungeons/dungeon_list_reward.h"

#include "data/player/player_state.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/progression.h"
#include "engine/scene/scene_object.h"
#include "framework/text/bctm_pro.h"
#include "screens/dungeons/difficulty_color.h"
#include "widgets/cells/resource_reward.h"

COMPONENT(DungeonListReward)

void DungeonListReward::Created()
{
    // This cell is only the pattern that SetRewardBox copies.
    originalReward->Object()->Show(false);
}

void DungeonListReward::SetRewardBox()
{
    const auto& player = BMUserInfo::State();
    const bool isCleared = BMContents::CheckDungeonClear(player.SelectDungeon);
    tmReward->SetStringID(isCleared ? "rewards"_text : "map.firstClear"_text, DifficultyColor(player.SelectContents));
    // The exchange empties listReward before the old cells go, so it keeps no destroyed cell even
    // if the return below is taken.
    for (const auto& cell : std::exchange(listReward, {}))
        cell->Object()->Destroy();

    const auto dungeon = BMContents::GetDungeonData(player.SelectDungeon);
    if (!dungeon)
        return;
    for (const auto& reward : dungeon->FixedReward()) {
        if (!reward->IsListed(!isCleared))
            continue;
        const auto cell = originalReward->CopyTo(rewardRoot, reward->ToBRResourceInfo());
        if (!isCleared)
            cell->SelectItem();
        listReward.push_back(cell);
    }
}
