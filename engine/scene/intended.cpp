/*
 * Registers Intended as a component class that templates can name.
 */
#include "engine/scene/intended.h"

COMPONENT(Intended)
