/*
 * Copies the dungeon id and the reward group ids of a guild raid stage into a separate reward row.
 */
#include "content/rows/guild_rows.h"

GuildDungeonRewardInfo GuildDungeonRewardInfo::From(const GuildDungeonInfo& stage)
{
    // Designated initializers must follow the declaration order of the members. One left out would
    // silently take its default of 0, while an unused group of a stage holds -1.
    return {
        .dungeonID = stage.dungeonID,
        .rewardGroup = stage.rewardGroup,
        .rank1_RewardGroup = stage.rank1_RewardGroup,
        .rank2_RewardGroup = stage.rank2_RewardGroup,
        .rank3_RewardGroup = stage.rank3_RewardGroup,
        .rank4_RewardGroup = stage.rank4_RewardGroup,
        .rank5_RewardGroup = stage.rank5_RewardGroup,
        .rank6_RewardGroup = stage.rank6_RewardGroup,
        .rank7_RewardGroup = stage.rank7_RewardGroup,
        .rank8_RewardGroup = stage.rank8_RewardGroup,
        .rank9_RewardGroup = stage.rank9_RewardGroup,
        .rank10_RewardGroup = stage.rank10_RewardGroup,
        .dailyRewarGroup = stage.dailyRewarGroup,
        .clearRewardGroup = stage.clearRewardGroup,
        .FinishRewarGroup = stage.FinishRewarGroup,
    };
}
