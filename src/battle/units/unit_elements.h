#pragma once

#include "base/enums/heroes/element_type.h"
#include "battle/units/fwd.h"

// The main element: that of the skin, or else the hero's own.
ElementType GetElimentalType(const BasePlayUnit& unit);

// Whether it has the element as its main one; or as that or its skin's second one. Under a black oath it is dark too.
bool CheckGetMainElimentalType(const BasePlayUnit& unit, ElementType element);
bool CheckGetElimentalType(const BasePlayUnit& unit, ElementType element);
// The other side sees only the main element. Its own side, and no onlooker at all, see both.
bool ShowsElement(const BasePlayUnit& unit, ElementType element, const BasePlayUnit* onlooker);

// 1 when the unit's element beats the target's, -1 when it is beaten, else 0.
std::int32_t CheckCounterElimental(const BasePlayUnit& unit, const BasePlayUnit& target);
// The same for an attack, in which a passive may give the advantage anyway. It always draws.
std::int32_t DrawAdvantage(const BasePlayUnit& unit, const BasePlayUnit& target);
