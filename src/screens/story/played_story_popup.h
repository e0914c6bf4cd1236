#pragma once

#include "engine/flow/load.h"
#include "screens/story/story_popup.h"

#include <optional>

class StoryPlayer;

// A story that the player can pause, or read by touches. Of the three buttons, the one that is seen tells the mode and leads to
// the next.
class PlayedStoryPopup : public StoryPopup {
public:
    Link<Button> playBtn;      // it plays by itself: pause
    Link<Button> touchPlayBtn; // it is paused: read by touches
    Link<Button> puaseBtn;     // it goes by touches: play by itself
    FIELDS_OF(StoryPopup, playBtn, touchPlayBtn, puaseBtn)

    void ClosePopup() override;

protected:
    void Start() override;

    virtual Link<StoryPlayer> Player() const = 0;
    virtual Load<std::optional<std::string>> LoadScript() = 0;
    // Hands the script to the player. Throws if it is damaged.
    virtual void ReadScript(const std::string& text) = 0;

private:
    void Begin(const std::optional<std::string>& script);
    void EndByBackKey();
    void ShowMode();
};
