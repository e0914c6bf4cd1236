#pragma once

#include "engine/flow/tween.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"

// What an empty list shows: a picture, and a text behind which one to three dots come and go.
class EmptyScrollViewUI : public Component {
public:
    Link<Image> img;
    Link<Label> descText; // may be none
    FIELDS_OF(Component, img, descText)

    // The picture shakes its head; and it rocks.
    void PlayEffect();
    void PlayEffect2();
    METHODS(PlayEffect, PlayEffect2)

protected:
    void Start() override;

private:
    void StraightenAfter(const Tween& punch);
    void ShowNextDots();

    std::string text;
    std::int32_t count = 0;
};
