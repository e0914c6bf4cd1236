#pragma once

#include "battle/steps/fwd.h"

// Playing writes the deltas of a step back into the units and teams, on every client.

// Applies a part. The rules do so, once for each.
void EffectSyncUnitActionPart(Battle& battle, const PlayTargetSkillPartPacket& part);
// Applies a delta with those nested in it. One for a unit that is not on the field is skipped.
void SyncChangeUnit(Battle& battle, const Ref<MultiPlayUnitChangeInfo>& delta);
// Takes over a unit's whole state.
void InitSyncUnitAbility(Battle& battle, BasePlayUnit& unit, const MultiPlayUnitInfo& record);
// Updates the passives that a unit or a team holds already, and gives it the others.
void AddSyncPassives(Battle& battle, std::vector<Ref<UnitPassive>>& held, const std::vector<Ref<UnitPassivePacket>>& packets);
// Lets a unit fall or rise as its played HP say, and tells those who show it.
void AddHPView(Battle& battle, BasePlayUnit& unit);
