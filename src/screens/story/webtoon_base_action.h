#pragma once

#include "screens/story/story_action.h"

// An action of a comic. As it stands, it only takes a moment: its object can hold others that later entries play.
class WebtoonBaseAction : public StoryAction {
public:
    FIELDS_OF(StoryAction)

    // The first look.
    virtual void ActionInit(Link<SceneObject> player) { rootBox = player; }
    void ActionStart() { PlayThenGoOn(Steps()); }

protected:
    virtual Sequence Steps();
    void NextAction() override;

    Link<SceneObject> rootBox; // the player's object, which carries the page
};
