#pragma once

#include "framework/popup_args/story.h"
#include "framework/popups/popup_box_base.h"

// The base of the popups that tell a story. However it closes, the story has ended.
class StoryPopup : public PopupBoxBase {
public:
    Link<Button> skip;
    FIELDS_OF(PopupBoxBase, skip)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override
    {
        arg = Expect<PBStory>(boxArg);
        isBackground = false; // it covers the screen, so nothing that could be blurred is seen
    }
    void ClosePopup() override { arg->subjectEnd.Publish(0); }

protected:
    void Start() override { CloseOnPress(skip); }
    // For what is missing or damaged: the log says so, and whoever waits for the story goes on.
    void PassOver(std::string_view reason);

    Ref<PBStory> arg;
};
