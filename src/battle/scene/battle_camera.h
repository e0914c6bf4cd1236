#pragma once

#include <cstdint>

// Where the camera rests between the skills that move it. Without a main camera these do nothing.
namespace BattleCamera {

// At once, to the battlefield of that wave.
void InitCamera(std::int32_t wave);
// Glides to the view of the action, or to the wider one above the panel.
void ShowAction();
void ShowControl();

} // namespace BattleCamera
