#pragma once

class Battle;

// Where the camera rests between the skills that move it. Without a main camera these do nothing.
namespace BattleCamera {

// At once, to the battlefield of the current wave.
void InitCamera(const Battle& battle);
// Glides to the view of the action, or to the wider one above the panel.
void ShowAction();
void ShowControl(const Battle& battle);

} // namespace BattleCamera
