#pragma once

#include "base/enums/scene_type.h"
#include "engine/scene/link.h"

#include <string_view>

class TutorialCommonScene;
class TutorialItem;

// The guided tutorials: which one is due, which one runs, and what its steps ask for that concerns no single screen.
namespace BMTutorial {

inline constexpr std::int32_t NoTutorial = -1;

// The tutorial that runs or is about to.
std::int32_t& playTutorialID();

inline bool IsPlaying()
{
    return playTutorialID() != NoTutorial;
}

// Whether a tutorial is due. If so, it becomes the one to play. Those before it that have become needless count as finished
// from now on.
bool CheckOpenTutorial();

// One that can't be shown is not due again until the next start.
void PassOver(std::int32_t tutorialID);

// Whether clearing that dungeon opens one.
bool CheckTutorialClearDungeon(std::int32_t dungeonID);

// Remembers it as finished, here and on the server. Does nothing for NoTutorial.
void SaveTutorial(std::int32_t tutorialID);
// After a new login: those that the link has lost on their way to the server.
void SaveLostOnes();

// Breaks off the one that runs, because a request of it has failed, and opens the hub. It comes again after the next start.
void PutOff();

// The canvas above all scenes, which carries the steps of the tutorial that runs and the guides.
Link<SceneObject> Canvas();
// Whoever plays the steps of the present tutorial scene, or none.
Link<TutorialCommonScene>& common();

// Puts a guide on the canvas: a template of the popups' pack.
void ShowTutorial(std::string_view name);
// Ends the tutorial that runs, takes the guides away and hides all else.
void ClearCanvas();

// For testers: names the step that has begun.
void UpdateTutorialStepText(const TutorialItem& item);

// Hears of every downloaded scene that has loaded. No tutorial waits for one.
inline void NextTutorial(SceneType) {}

} // namespace BMTutorial
