#pragma once

#include "engine/core/ref.h"
#include "engine/flow/sequence.h"

#include <vector>

struct TutorialOpenSpec;

// The game's tutorials, and what opens them or makes them needless.
namespace Tutorials {

// Reads both tables. One that can't be read leaves the list as it is.
Sequence Load();

// By priority.
const std::vector<Ref<TutorialOpenSpec>>& All();
// The first of that id, or none.
Ref<TutorialOpenSpec> Find(std::int32_t tutorialID);

// Whether it is unfinished and all that it needs is done. It may still be needless.
bool IsReached(const TutorialOpenSpec& tutorial);

} // namespace Tutorials
