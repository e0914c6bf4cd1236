/*
 * Lets the pausable story popup play a scenario: the base loads the script by the story's value,
 * has it parsed here, and then shows the player.
 */
#include "engine/core/json/json.h"
#include "framework/story/scenarios.h"
#include "screens/story/played_story_popup.h"
#include "screens/story/scenario_player.h"

class PopupboxScenario : public PlayedStoryPopup {
public:
    Link<ScenarioPlayer> storyPlayer;
    FIELDS_OF(PlayedStoryPopup, storyPlayer)

protected:
    Link<StoryPlayer> Player() const override { return storyPlayer; }
    Load<std::optional<std::string>> LoadScript() override { return BMScenarios::CreateScenarioObjectStream(arg->storyValue); }
    void ReadScript(const std::string& text) override
    {
        // Parsed before anything is moved: on a JsonError, Begin passes the story over.
        storyPlayer->data = FromJson<DataScenarioBox>(text);
        storyPlayer->Object()->transform.SetAnchoredPosition(storyPlayer->data.anchorPos.Point());
    }
};
COMPONENT(PopupboxScenario)
