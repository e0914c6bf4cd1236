#pragma once

#include "base/enums/battle/passive_effect_type.h"
#include "base/enums/heroes/e_unit_ability_type.h"
#include "engine/core/enum.h"
#include "engine/core/ordered_map.h"
#include "engine/core/ref.h"

struct BRUnitInfo;
struct PassiveActiveInfo;
struct PassiveEffectInfo;
struct PassiveGroupInfo;
struct PassiveGroupTargetEffectInfo;
struct PassiveTargetInfo;
struct SkillPassiveInfoTable;
struct UnitInfo;
struct UnitSkillPassiveInfo;

// Scene cards fill the slots from Slot_2 on.
ENUM(PassiveSkillSlot, Slot_0 = 0, Slot_1 = 1, Slot_2 = 2, Slot_3 = 3, Slot_4 = 4, Slot_5 = 5, Slot_6 = 6, Slot_7 = 7)

// The ways in which a passive changes an ability.
ENUM(EUnitAbilityAddType, AddFixPoint = 0, AddRatio = 1, DelFixPoint = 2, DelRatio = 3)

using PassiveMap = OrderedMap<PassiveSkillSlot, Ref<UnitSkillPassiveInfo>>;

namespace BMUnit {

// What a passive does, and how it is named and pictured.
Ref<const PassiveGroupInfo> GetPassive(std::int32_t passiveID);
Ref<const SkillPassiveInfoTable> GetPassiveInfo(std::int32_t passiveID);
// The passives of the hero's active awakening nodes and of its scene cards.
PassiveMap GetPassiveList(const BRUnitInfo& hero);

// The effect that changes that ability in that way; None when there is none.
PassiveEffectType GetAbilityPassiveType(EUnitAbilityType type, EUnitAbilityAddType addType);
// The value with all four ways applied.
double GetTotalPassiveAbility(float value, EUnitAbilityType type, const std::vector<Ref<PassiveEffectInfo>>& effects);

// Whether the targets include this hero outside a battle, and whether nothing has to trigger the passive.
bool CheckPassiveViewTargetGroup(const UnitInfo& row, const std::vector<Ref<PassiveTargetInfo>>& targets);
bool CheckPassiveViewActiveGroup(const UnitInfo& row, const std::vector<Ref<PassiveActiveInfo>>& triggers);
// The effect groups of the passives that pass both tests.
std::vector<Ref<const PassiveGroupTargetEffectInfo>> GetPassiveViewGroups(const UnitInfo& row, const PassiveMap& passives);

// The value with the passives that are always on; not clamped.
double GetTotalAbilityPassiveView(EUnitAbilityType type, double base, const UnitInfo& row, const PassiveMap& passives);
double GetTotalAbilityPassiveView(EUnitAbilityType type, double base,
                                  const std::vector<Ref<const PassiveGroupTargetEffectInfo>>& viewGroups);

} // namespace BMUnit
