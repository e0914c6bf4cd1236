#pragma once

#include "screens/story/story_player.h"
#include "screens/story/story_script.h"

class ScenarioUnitSetting;

// Plays a scenario: figures on a stage, who enter, speak and leave before changing paintings.
class ScenarioPlayer : public StoryPlayer {
public:
    Link<SceneObject> emptyObject; // holds the actions that have begun
    FIELDS_OF(StoryPlayer, emptyObject)

    DataScenarioBox data;

    Subject<std::int32_t>& Steps() const override;

protected:
    const StoryEntry* EntryAt(std::int32_t index) const override;
    Stream<Link<SceneObject>> MakeObject(const StoryEntry& entry) override;
    void ModeChanged() override;
    void Prepare(Link<StoryAction> next, const StoryEntry& entry) override;
    void Begin(Link<StoryAction> action) override;
    bool AwaitsTouch() const override;
    void Touch() override;

private:
    Link<ScenarioUnitSetting> currentUnitSetting; // the line-up in force
};
