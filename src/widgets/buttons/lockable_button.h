#pragma once

#include "engine/scene/component.h"
#include "engine/ui/graphics/image.h"
#include "framework/text/bctm_pro.h"

// The look of a button that the player can't use yet: grey, covered, and with the reason on it.
class LockableButton : public Component {
public:
    std::vector<Link<Image>> grayScaleImages;
    std::vector<Link<SceneObject>> coverImages; // shown only while it is locked
    Link<BCTMPro> limitText;                    // may be none
    FIELDS_OF(Component, grayScaleImages, coverImages, limitText)

protected:
    void ShowUsable(bool usable);
    void ShowReason(std::string_view reason);

private:
    bool isGrey = false;
};
