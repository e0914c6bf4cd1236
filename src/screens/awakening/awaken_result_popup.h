#pragma once

#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "framework/popups/popup_box_base.h"

// The base of the popups that offer a step of awakening, and turn into its result.
class AwakenResultPopup : public PopupBoxBase {
public:
    Link<Label> titleText;
    Link<Label> descText; // the result in words
    Link<Button> closeBtn;
    Link<SceneObject> glory; // rays and sparks, hidden until the result
    FIELDS_OF(PopupBoxBase, titleText, descText, closeBtn, glory)

protected:
    static void PlayAwakenSound();
    void ShowResult(std::int32_t titleID);
};
