/*
 * Opens a single story by its number, straight from a test scene. Start gets the popups and the
 * sound going; StartTesting then sets the language, loads the strings and shows the popup that the
 * subclass names, with editorMode on.
 */
#include "account/auth.h"
#include "content/texts/bm_string.h"
#include "content/texts/language.h"
#include "engine/flow/clock.h"
#include "framework/popup_args/story.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/sound/bm_sound.h"

// For those who write stories: plays one in any language. A control of the test scene calls StartTesting.
class StoryTest : public Component {
public:
    Language nation = Language::Korean;
    FIELDS_OF(Component, nation)

    void StartTesting()
    {
        auto& options = BMAuth::Unsaved();
        options.authLoad = true;
        // One number serves as both nation and language. It is set before the strings are loaded,
        // so a changed nation counts from the next test on.
        options.selectNationID = options.selectLanguage = ToInt(nation);
        BMString::LoadStringInfo();

        const auto story = Ref<PBStory>::Make(Popup());
        story->storyValue = StoryValue();
        story->editorMode = true;
        BMPopupBox::ShowPopupBox(story);
    }
    METHODS(StartTesting)

protected:
    void Start() override
    {
        BMPopupBox::StartGame();
        BMSound::Instance()->InitSound();
    }

    // A kind of story adds only these two: its popup, and the number that goes into storyValue.
    virtual EPopupboxType Popup() const = 0;
    virtual std::int32_t StoryValue() const = 0;
};

class ScenarioTest : public StoryTest {
public:
    std::int32_t scenarioID = 0;
    FIELDS_OF(StoryTest, scenarioID)

protected:
    EPopupboxType Popup() const override { return "PopupboxScenario"_popup; }
    std::int32_t StoryValue() const override { return scenarioID; }
};
COMPONENT(ScenarioTest)

class WebtoonTest : public StoryTest {
public:
    std::int32_t webtoonID = 0;
    float timeSpeed = 1; // of the game, whatever the story does
    FIELDS_OF(StoryTest, webtoonID, timeSpeed)

protected:
    // Set anew in each frame, so a speed that the story sets for a hurry lasts only until the next
    // Update.
    void Update() override { Clock::SetTimeScale(timeSpeed); }

    EPopupboxType Popup() const override { return "PopupboxWebtoon"_popup; }
    std::int32_t StoryValue() const override { return webtoonID; }
};
COMPONENT(WebtoonTest)
