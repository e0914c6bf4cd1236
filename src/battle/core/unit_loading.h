#pragma once

#include "base/enums/battle/e_unit_position.h"
#include "base/enums/battle/unit_team.h"
#include "battle/steps/fwd.h"

struct BRUnitInfoAndItem;
struct CommonItemInfo;

// The units of all teams and waves, as the mode names them; of each wave's line-ups one is drawn.
void PlayInfoLoading(Battle& battle);
// One unit with its skills and patterns. It belongs to the battle, and is in none of its lists of places yet.
Link<BasePlayUnit> UnitLoading(Battle& battle, UnitTeam team, EUnitPosition position, const Ref<BRUnitInfoAndItem>& unitInfo,
                               std::int32_t wave = 0, std::int32_t patternID = -1);
// Puts a unit among those of later waves.
void LetWait(Battle& battle, BasePlayUnit& unit);
// Destroys a unit and takes it out of all lists. Not while a step is played.
void RemoveUnit(Battle& battle, Link<BasePlayUnit> unit);
// The abilities of the units, then the HP that they start with.
void InitUnitScriptInfo(Battle& battle, const UnitList& units);
bool HasBoss(const UnitList& units);
// The hero record of a monster.
Ref<BRUnitInfoAndItem> NPCUnitCreate(std::int32_t id, std::int32_t level, std::int32_t tier, std::int32_t grade,
                                     std::int32_t rareness, std::vector<Ref<CommonItemInfo>> items = {});
// Copies the party's skill switches to the player's units.
void SetSkillOnOff(Battle& battle);
