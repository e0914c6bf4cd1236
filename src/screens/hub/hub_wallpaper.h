#pragma once

#include "engine/scene/component.h"

class CanvasGroup;
class Image;

// The hub's landscape, and the two shades at its sides, which draw back from one that the player has chosen.
class HubWallpaper : public Component {
public:
    // What OnUserInfoChangeAck carries after the choice of another one.
    static constexpr std::int32_t Changed = 2;

    Link<Image> backGroundImg;
    Link<CanvasGroup> leftBackGroundCanvasGroup, rightBackGroundCanvasGroup;
    FIELDS_OF(Component, backGroundImg, leftBackGroundCanvasGroup, rightBackGroundCanvasGroup)

    static void Load(std::int32_t id, Link<Image> image);

protected:
    void Start() override;

private:
    void SetBackImage(bool change);
    void ShowSides();

    Vec2 leftRest, rightRest;
};
