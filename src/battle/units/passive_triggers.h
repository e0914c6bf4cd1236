#pragma once

class UnitPassive;
struct PassiveActiveInfo;
struct PassiveEvent;

// Whether one trigger row of the passive holds. A condition on a unit that the event lacks does not; a row of an unknown
// type is logged and skipped.
bool CheckTrigger(const PassiveActiveInfo& info, const UnitPassive& passive, const PassiveEvent& event);
