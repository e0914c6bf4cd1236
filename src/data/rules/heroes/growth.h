#pragma once

#include "base/enums/bm_error.h"
#include "engine/core/ref.h"

struct BRResourceInfo;
struct BRUnitInfo;
struct LevelUpInfo;
struct TierUpInfo;
struct UnitRarenessInfo;

// How far a hero can grow, and whether the next step is allowed.
namespace BMUnit {

// The cost of reaching that level, or that tier.
Ref<const LevelUpInfo> GetUnitLevelUpinfo(std::int32_t level);
Ref<const TierUpInfo> GetUnitTierUpinfo(std::int32_t tier, std::int32_t elementID);
// The same as amounts, for the hero's next level or tier; empty without a row.
std::vector<Ref<BRResourceInfo>> GetLevelUpCost(const BRUnitInfo& hero);
std::vector<Ref<BRResourceInfo>> GetTierUpCost(const BRUnitInfo& hero);
// What it costs to leave that grade.
std::vector<Ref<BRResourceInfo>> GetUnitGradeUpMaterial(std::int32_t unitID, std::int32_t grade);
std::int32_t GetGradeFamePoint(std::int32_t grade);
Ref<const UnitRarenessInfo> GetUnitRarenessInfo(std::int32_t unitID, std::int32_t currentRareness);
Ref<const UnitRarenessInfo> GetUnitRarenessInfoWithAwakenRoleStatID(std::int32_t unitID, std::int32_t awakenRoleStatID);

// The highest tier without, and with, the tiers that awakening adds.
std::int32_t GetUnitNormalMaxTier(std::int32_t unitID);
std::int32_t GetUnitMaxTier(const Ref<const BRUnitInfo>& hero);
// The cap of the tier.
std::int32_t GetUnitMaxLevel(std::int32_t unitID, std::int32_t tier);
// Whether the level has reached it.
bool CheckMaxLevelUnit(std::int32_t unitID, std::int32_t level, std::int32_t tier);
bool CheckMaxLevelUnit(const BRUnitInfo& hero);
bool IsUnitGradeMax(std::int32_t unitID, std::int32_t grade);

BMError CheckLevelUp(const BRUnitInfo& hero);
BMError CheckTierUp(const BRUnitInfo& hero);
BMError CheckGradeUp(const BRUnitInfo& hero, std::int32_t nextGrade);

// A detached preview of the hero at the next grade, its highest tier and that tier's highest level.
Ref<BRUnitInfo> GetDummyGradeUpUnit(const BRUnitInfo& hero);
// As the collection shows it: all awakenings, and the highest level that needs none.
Ref<BRUnitInfo> FullyGrownHero(std::int32_t unitID);

} // namespace BMUnit
