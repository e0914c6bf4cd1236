/*
 * Holds just the COMPONENT line of UnitProfilePosition; no method is defined here.
 */
#include "widgets/heroes/unit_profile_position.h"

COMPONENT(UnitProfilePosition)
