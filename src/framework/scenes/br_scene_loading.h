#pragma once

#include "engine/flow/sequence.h"
#include "engine/scene/component.h"

class Image;
class Label;

// Keeps touches from the old scene while the next one loads. While content is still being downloaded it also covers the change
// with black and a notice; other changes are too quick for that.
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
