#pragma once

#include "base/enums/battle/changet_hp_type.h"
#include "battle/units/fwd.h"

struct HPChange {
    float amount = 0;             // below 0 it is damage, else a heal, whatever the type says
    Link<BasePlayUnit> skillUnit; // who causes it; may be none
    ChangetHPType hpCalcType = ChangetHPType::Damage;
    bool addTransper = false;        // it comes of another change, and is not passed on again
    bool checkTargetMe = false;      // what a unit does to itself passes its shields and immunities
    bool checkNotKillDamage = false; // it leaves 1 HP
    bool isHealCounter = false;      // a heal has been turned into it, and it is not turned again
};

// Every change of computed HP: shields, transfer, revival, death, and the passives that answer these. Answers the amount
// that was applied. `delta` is the unit's; what happens to others is nested in it.
float AddHPCalc(BasePlayUnit& unit, const HPChange& change, MultiPlayUnitChangeInfo& delta, SkillActions& actions);

// Deals the unit all its HP as damage, in place of the change's amount, and leaves it dead whatever came of that.
void KillOutright(BasePlayUnit& unit, HPChange change, MultiPlayUnitChangeInfo& delta, SkillActions& actions);

// Notes the computed HP and death in the delta, under a new change id.
void RecordHP(const BasePlayUnit& unit, ChangetHPType type, MultiPlayUnitChangeInfo& delta);

// SP stays between 0 and the maximum. A unit without a special skill ignores all three.
void AddSPCalc(BasePlayUnit& unit, std::int32_t amount, MultiPlayUnitChangeInfo& delta);
void SetSPCalc(BasePlayUnit& unit, std::int32_t value, MultiPlayUnitChangeInfo* delta);
// For playing a delta: publishes OnChangeSP.
void SetSP(BasePlayUnit& unit, std::int32_t value);
