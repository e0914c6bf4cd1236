#pragma once

#include "base/enums/modes/season_ranking_type.h"
#include "base/enums/rewards/achievement_type.h"
#include "content/rows/rows.h"
#include "engine/core/ref.h"
#include "engine/scene/link.h"

class Image;
struct ArenaTierInfo;
struct BRResourceInfo;
struct RewardRankingExcel;
enum class EPopupboxType : std::int32_t;

ENUM(ArenaKind, Arena = 0, TagArena = 1, WorldArena = 2)

// In what the three arenas differ. The tag arena has tiers of its own, but shows them with the arena's names and emblems.
struct ArenaRules {
    std::int32_t dungeonID;         // in which they fight
    Rows<ArenaTierInfo> (*tiers)(); // the highest first
    std::string (*tierName)(std::int32_t tier);
    void (*drawTier)(std::int32_t tier, Link<Image> image);
    AchievementType achievement;
    SeasonRankingType ranking;
    EPopupboxType tierUp, tierReward, rankReward;
};

const ArenaRules& RulesOf(ArenaKind arena);

// The ids of those that are reached and not yet claimed, in the table's order.
std::vector<std::int32_t> UnclaimedTierAchievements(ArenaKind arena);
// What reaching the tier gives once; empty for a tier without an achievement.
std::vector<Ref<BRResourceInfo>> TierAchievementRewards(ArenaKind arena, std::int32_t tier);
// What a season gives, the highest tier first. A row's RangeMin is its tier.
Rows<RewardRankingExcel> SeasonRewards(ArenaKind arena);
