#pragma once

#include "battle/steps/fwd.h"

struct PassiveGroupInfo;

// The passives that units bring to the field.

// Each unit's own, its bonuses, and those of its side in the two lists.
void SetPassive(Battle& battle, const UnitList& units, const std::vector<std::int32_t>& bonusAlly,
                const std::vector<std::int32_t>& bonusEnermy);
// The same with the lists of the selected dungeon.
void SetPassive(Battle& battle, const UnitList& units);
// Gives a unit's passive to the units and teams that it aims at.
void UsePassive(Battle& battle, BasePlayUnit& unit, const PassiveGroupInfo& passive, std::int32_t effectStringID = -1,
                bool effectStringGreen = false);
// Adds the guild buffs that the player has bought to the bonuses of his units.
void SetGuildPassive(Battle& battle);
