#pragma once

#include "base/enums/scene_type.h"

// The guided tutorial, as far as the rest of the game has to know it.
namespace BMTutorial {

inline constexpr std::int32_t NoTutorial = -1;

// The tutorial that runs or is about to.
std::int32_t& playTutorialID();

inline bool IsPlaying()
{
    return playTutorialID() != NoTutorial;
}

// Whether a tutorial is due. If so, it becomes the one to play.
bool CheckOpenTutorial();

// Whether clearing that dungeon opens one.
bool CheckTutorialClearDungeon(std::int32_t dungeonID);

// Hears of every downloaded scene that has loaded. No tutorial waits for one.
inline void NextTutorial(SceneType) {}

} // namespace BMTutorial
