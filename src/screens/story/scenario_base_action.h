#pragma once

#include "screens/story/story_action.h"

class ScenarioUnitSetting;
struct DataScenario;

// An action of a scenario. As it stands, it only takes a moment: its object can hold others that later entries play.
class ScenarioBaseAction : public StoryAction {
public:
    FIELDS_OF(StoryAction)

    // Finds those whom the entry names in the line-up, which may be none.
    virtual void Cast(const DataScenario&, Link<ScenarioUnitSetting>) {}
    // The first look. `rootBox` is the player's object, which shows the background.
    virtual void ActionInit(Link<SceneObject>) {}
    void ActionStart(Link<ScenarioUnitSetting> unit) { PlayThenGoOn(Steps(unit)); }
    // The next action begins.
    virtual void EndAction();

protected:
    virtual Sequence Steps(Link<ScenarioUnitSetting> unit);
    void NextAction() override;
};
