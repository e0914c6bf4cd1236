#pragma once

#include "base/enums/battle/unit_passive_check_time.h"
#include "battle/units/hp_change.h"

// One change of HP while AddHPCalc computes it. Only its own stages use this.
struct HPCalc {
    BasePlayUnit& unit;
    const HPChange& change;
    MultiPlayUnitChangeInfo& delta;
    SkillActions& actions;

    // Changes the HP of another unit as a consequence, in a delta nested in this one.
    void PassOn(BasePlayUnit& other, const HPChange& consequence) const;
    // Fires a unit's passives, with the cause as the attacker and the changed unit as the defender.
    void Fire(BasePlayUnit& holder, UnitPassiveCheckTime time) const;
};

// damage_taken.cpp: what is left of the damage after the unit's defences; and what that sets off in both units.
float ReduceDamage(const HPCalc& calc);
void AnswerDamage(const HPCalc& calc, float damage);

// unit_death.cpp: for a unit at 0 HP, the first revival that applies; and what its death sets off.
void TryRevival(const HPCalc& calc);
void AnswerDeath(const HPCalc& calc);
