#pragma once

#include "base/enums/battle/skill_slot.h"
#include "battle/steps/fwd.h"

// The steps of a turn, in their order. Every client enters these four, to say which packet it awaits; the room manager also
// computes that packet and sends it. With no block left, a unit's step is the end of the turn.
void RM_NextTurn(Battle& battle);
void RM_StartUnit(Battle& battle);
void RM_NextTurnUnit(Battle& battle);
void RM_CheckNextWave(Battle& battle);

// Whether the active bar is empty.
bool CheckNextTurn(const Battle& battle);

// What they are made of, for the modes and the sandbox. Only for the room manager.

// All that follows from one block of a unit.
void RM_NextPlayChainUnitNotNull(Battle& battle, SkillSlot skill, BasePlayUnit& unit, NextPlayChainSync& step);
// Resolves the actions that have been put off, and those that they bring about.
void RM_TurnSkill(Battle& battle, SkillActions& actions);
// The passives of the turn's end, the ageing of buffs, and the passives of a turn's beginning.
void RM_TurnEnd(Battle& battle, NextTrunSync& turn);
void RM_TurnBuff(Battle& battle, NextTrunSync& turn);
void RM_TurnStart(Battle& battle, NextTrunSync& turn);
