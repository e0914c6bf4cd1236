#pragma once

#include "engine/ui/graphics/image.h"
#include "framework/text/bctm_pro.h"

// A chapter's button in the story map's popup of locations.
class LocalinformationChapter : public Component {
public:
    Link<Image> chapterImg;
    Link<BCTMPro> chapterName; // is given the chapter's number
    Link<SceneObject> selectChapter;
    std::int32_t chapterID = -1;
    FIELDS_OF(Component, chapterImg, chapterName, selectChapter, chapterID)

    void SetChapter(std::int32_t storySeason, std::int32_t _chapter);
    // Tells it which chapter is chosen now, its own or another.
    void SelectChapter(std::int32_t _chapter);
};
