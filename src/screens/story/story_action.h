#pragma once

#include "engine/flow/stream.h"
#include "engine/scene/component.h"

// The base of all that can happen in a story. Each action stands on an object of its own.
class StoryAction : public Component {
public:
    FIELDS_OF(Component)

    // A line that a player wants to have read before the next entry begins.
    virtual bool IsLine() const { return false; }

protected:
    // Asks the player for the next entry.
    virtual void NextAction() = 0;
    // Runs the steps to their end, hidden or not, and goes on: also after an error, so that nobody is stuck in a story.
    void PlayThenGoOn(Sequence steps);
};

// How far a picture is off the screen when it comes from that side or leaves by it.
namespace StorySides {

inline constexpr Vec2 Left{-1280, 0};
inline constexpr Vec2 Right{1280, 0};

} // namespace StorySides
