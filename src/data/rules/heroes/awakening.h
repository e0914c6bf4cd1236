#pragma once

#include "base/enums/bm_error.h"
#include "base/enums/heroes/e_unit_ability_type.h"
#include "engine/core/ref.h"

struct BRAwakenInfo;
struct BRResourceInfo;
struct BRUnitInfo;
struct UnitAwakenBonusReward;
struct UnitAwakenBonusStat;
struct UnitAwakenOpenCondition;
struct UnitAwakenPartsInfo;
struct UnitAwakenReward;
struct UnitStatEffect;

// The values of BRAwakenInfo::State. A node of a radio group can be learned without being the choice in force.
namespace AwakenState {
inline constexpr std::int32_t NotLearned = -1;
inline constexpr std::int32_t Idle = 0;
inline constexpr std::int32_t Active = 1;
} // namespace AwakenState

// A hero's awakening tree: its nodes ("parts"), their conditions and costs, and the rewards for learning them.
namespace BMUnit {

Ref<const UnitAwakenPartsInfo> GetUnitAwakenPartsInfo(std::int32_t unitID, std::int32_t partsID);
// The rows of the nodes that are in force on the hero, in the order of its list.
std::vector<Ref<const UnitAwakenPartsInfo>> GetActiveAwakenParts(const BRUnitInfo& hero);
std::vector<Ref<const UnitAwakenOpenCondition>> GetUnitAwakenPartsOpenCondition(std::int32_t unitID, std::int32_t partsID);
std::vector<Ref<BRResourceInfo>> GetUnitAwakenPartsOpenCost(std::int32_t unitID, std::int32_t partsID);
// What it costs to switch the choice of a radio group.
std::vector<Ref<BRResourceInfo>> GetUnitAwakenPartsSelectCost(std::int32_t unitID, std::int32_t radioBoxGroup);
// The nodes that this one opens, and those that open it.
std::vector<std::int32_t> GetUnitAwakenPartsNextOpenParts(std::int32_t unitID, std::int32_t partsID);
std::vector<std::int32_t> GetUnitAwakenPartsPrevOpenParts(std::int32_t unitID, std::int32_t partsID);
// Every node of the hero as an active one, for the skill sandbox.
std::vector<Ref<BRAwakenInfo>> GetUnitAwakenTestPartsInfo(std::int32_t unitID);
// Whether the node counts towards opening role stats.
bool CheckAwakenStatCount(std::int32_t unitID, std::int32_t partsID);
// One of AwakenState.
std::int32_t GetAwakenState(const BRUnitInfo& hero, std::int32_t partsID);
// The least grade that the node asks for, if it asks for one.
std::optional<std::int32_t> GetAwakenGradeCondition(std::int32_t unitID, std::int32_t partsID);
// Whether the hero has learned the node, be it the choice in force or not.
bool HasLearnedAwakenParts(const BRUnitInfo& hero, std::int32_t partsID);

// Whether the node may be learned, and whether the choice of the group may be switched.
BMError CheckAwakenLean(const BRUnitInfo& hero, std::int32_t partsID);
BMError CheckAwakenSelect(const BRUnitInfo& hero, std::int32_t radioBoxGroup);

std::vector<Ref<const UnitAwakenBonusStat>> GetAwakenBonusStatList(std::int32_t unitID, std::int32_t partsID);
// The bonuses of one node in the order of the abilities, and those of all active nodes of a hero.
std::vector<UnitStatEffect> GetAwakenBonusStat(std::int32_t unitID, std::int32_t partsID);
std::vector<UnitStatEffect> GetAwakenBonusStat(const BRUnitInfo& hero);
// What the active nodes add to one ability.
float GetAwakenBonusStat(EUnitAbilityType type, const BRUnitInfo& hero);

Ref<const UnitAwakenBonusReward> GetUnitAwakenBonusReward(std::int32_t unitID, std::int32_t partsID);
Ref<const UnitAwakenReward> GetAwakenReward(std::int32_t rewardGroup, std::int32_t rewardIndex);
std::vector<Ref<const UnitAwakenReward>> GetAwakenRewardList(std::int32_t rewardGroup);
// What the rewards are measured by: the nodes in force plus the grade.
std::int32_t GetAwakenProgress(const BRUnitInfo& hero);
// The unclaimed rewards whose mark the progress has passed, in order.
std::vector<Ref<const UnitAwakenReward>> GetDueAwakenRewards(const BRUnitInfo& hero);
// Whether that reward, or the next one, may be claimed. A progress right on the mark passes here, but not in GetDueAwakenRewards.
BMError CheckAwakenRewardCondition(const BRUnitInfo& hero, std::int32_t rewardIndex);
BMError CheckAwakenReward(const BRUnitInfo& hero);

} // namespace BMUnit
