/*
 * Registers the component that gives a hero card its position.
 */
#include "screens/arena/unit_profile_position.h"

COMPONENT(UnitProfilePosition)
