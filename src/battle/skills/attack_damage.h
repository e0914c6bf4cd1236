#pragma once

#include "battle/units/fwd.h"

struct PartUse;

// How one attack differs from the plain one.
struct AttackTerms {
    float count = 1;      // multiplies the damage
    float trueDamage = 0; // passes armour, at 70 % of its worth
    float addCriper = 0;  // adds to the chance of a critical hit
};

// One hit by the damage formula. It draws for the element, for the block and, unless it is an added effect, for a critical hit.
void DealAttack(const PartUse& use, BasePlayUnit& target, AttackTerms terms);
