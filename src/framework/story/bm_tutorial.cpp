#include "framework/story/bm_tutorial.h"

#include "engine/core/managed.h"

namespace BMTutorial {
namespace {

struct State {
    std::int32_t playTutorialID = NoTutorial;
};
Managed<State> state;

} // namespace

std::int32_t& playTutorialID()
{
    return state->playTutorialID;
}

} // namespace BMTutorial
