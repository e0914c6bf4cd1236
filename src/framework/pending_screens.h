#pragma once

#include "base/enums/e_popupbox_type.h"
#include "base/enums/scene_type.h"

#include <vector>

// The scenes and popups that are still to be built. Any other whose template is missing is an error.
namespace PendingScreens {

// As src/pending/screens.cpp lists them. Tests that bring screens of their own empty them.
std::vector<SceneType>& Scenes();
std::vector<EPopupboxType>& Popups();

// True for one of those, which is logged once: nothing opens, and the player stays where they are.
bool Skip(SceneType scene);
bool Skip(EPopupboxType popup);

} // namespace PendingScreens
