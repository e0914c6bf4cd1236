#pragma once

#include "engine/flow/sequence.h"
#include "engine/scene/component.h"

class Image;
class Label;

// Covers a scene change with black and a notice while content is still being downloaded. Other changes are too quick for it.
class BRSceneLoading : public Component {
public:
    Link<Image> block;
    Link<Label> noticeText; // may be none
    float fadeInOutDuration = 0.2f;
    FIELDS_OF(Component, block, noticeText, fadeInOutDuration)

    static Link<BRSceneLoading> Instance();

    Sequence FadeIn();
    Sequence FadeOut();

private:
    void ShowNotice();

    std::int32_t fadeInCount = 0;
};
