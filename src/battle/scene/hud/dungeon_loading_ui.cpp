/*
 * Publishes the end before destroying itself, so that subscribers hear it first.
 */
#include "battle/scene/hud/dungeon_loading_ui.h"

COMPONENT(DungeonLoadingUI)

void DungeonLoadingUI::RemoveSelf()
{
    endCallback.Publish(0);
    Object()->Destroy();
}
