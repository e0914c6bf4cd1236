#pragma once

#include "engine/scene/component.h"

class BCTMPro;
class CanvasGroup;
class Image;
class Label;
struct DungeonScenarioAlbum;

// A chapter in the story album.
class ScenarioReviewItem : public Component {
public:
    Link<Image> icon;
    Link<Label> textTitle;
    Link<BCTMPro> textIndex;
    Link<CanvasGroup> canvasGroup;
    FIELDS_OF(Component, icon, textTitle, textIndex, canvasGroup)

    // A closed chapter names the stage that opens it.
    void Show(const DungeonScenarioAlbum& chapter);
    // The later, the further down the list.
    void PlayAnimation(int delay);

private:
    Sequence ShowAfter(double seconds);
    Sequence TypeTitleAfter(double seconds, std::string title);
};
