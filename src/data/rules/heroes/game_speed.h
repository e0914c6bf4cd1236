#pragma once

// The speed of a battle, for slow motion and for delays.
namespace BMUnit {

// Puts a battle speed in force: the time scale, and the speed that slow motion returns to.
void SetCurrentGameSpeed(float speed);
// The battle speed in force.
float GetAniSpeed();
// Sets the time scale for a while; SetPlayGameAniSpeed(GetAniSpeed()) undoes it. A skipped tag arena battle keeps its own.
void SetPlayGameAniSpeed(float timeScale);
// The factor times the battle speed, within what a time scale may be.
float ConvertDefaltTimeScale(float factor);

} // namespace BMUnit
