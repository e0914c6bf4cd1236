/*
 * Holds the component's registration; its one method is inline.
 */
#include "battle/scene/hud/arg_game_object.h"

COMPONENT(ArgGameObject)
