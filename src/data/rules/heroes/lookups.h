#pragma once

#include "base/enums/heroes/e_unit_class.h"
#include "base/enums/heroes/e_unit_roleplay_type.h"
#include "base/enums/heroes/element_type.h"
#include "engine/core/ordered_map.h"
#include "engine/core/ref.h"

struct BRResourceInfo;
struct BRUnitInfo;
struct UnitGroupDef;
struct UnitInfo;

// What the hero table says about a hero or a monster.
namespace BMUnit {

Ref<const UnitInfo> GetUnitInfo(std::int32_t unitID);
// The same for a rule that cannot do without the row: its absence is logged.
Ref<const UnitInfo> ExpectedUnitInfo(std::int32_t unitID);
const OrderedMap<std::int32_t, Ref<const UnitInfo>>& UnitInfoList();
std::vector<Ref<const UnitInfo>> GetUnitInfoList();

// Whether the table has the id.
bool CheckUnit(std::int32_t unitID);
bool CheckUnitHero(std::int32_t unitID);

// These three answer -1 without a row.
std::int32_t GetUnitElement(std::int32_t unitID);
std::int32_t GetUnitGroup(std::int32_t unitID);
std::int32_t GetUnitNameStringID(std::int32_t unitID);

ElementType GetElementType(std::int32_t unitID);
EUnitRoleplayType GetUnitRoleType(std::int32_t unitID);
// The rareness with which the hero is summoned.
EUnitClass GetUnitClass(std::int32_t unitID);
// The height of the HP bar above the hero's feet.
float GetHPBarPosition(std::int32_t unitID);

// The hero that a reward or a price stands for: its three values are level, tier and grade.
Ref<BRUnitInfo> BRResourceToInfo(const BRResourceInfo& resource);

} // namespace BMUnit
