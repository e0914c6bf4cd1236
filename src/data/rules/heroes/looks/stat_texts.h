#pragma once

#include "base/enums/heroes/e_unit_ability_type.h"
#include "base/enums/heroes/e_unit_item_ability_type.h"
#include "engine/core/ref.h"

struct BRArtifactInfo;
struct BRResourceInfo;
struct StatDefInfo;
struct StatEffect;

// The values of StatDefInfo::ValueType.
enum class ValueForm : std::int32_t { Whole, OneDecimal, WholePercent, OneDecimalPercent };

// A stat as the screens print it: its name and its value.
struct StatText {
    std::string Key;
    std::string Value;

    bool operator==(const StatText&) const = default;
};

// Without a definition of the stat, both texts are empty.
namespace BMUnit {

Ref<const StatDefInfo> GetStatDefInfo(EUnitItemAbilityType type);
Ref<const StatDefInfo> GetUnitStatDefInfo(EUnitAbilityType type);

StatText GetFixStatDef(EUnitItemAbilityType type, float value);
StatText GetFixStatDef(const StatEffect& stat);
// The artifact's main stat at its level.
StatText GetFixStatDef(const BRArtifactInfo& artifact);
// Every stat of the item that the amount names.
std::vector<StatText> GetFixStatDef(const BRResourceInfo& item);
StatText GetUnitStatDef(EUnitAbilityType type, float value);
// A range, such as "5% ~ 10%".
StatText GetStatDef(EUnitItemAbilityType type, float min, float max);

// What the player's language writes behind a number of percent; in French with a space.
std::string PercentSign();

} // namespace BMUnit
