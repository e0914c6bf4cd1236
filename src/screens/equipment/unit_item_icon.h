#pragma once

#include "engine/core/color.h"
#include "engine/scene/component.h"

class Image;
class Label;
struct BRResourceInfo;

// An item in a frame of its colour, with one mark for each grade. Template: "popupbox:UnitItemIcon".
class UnitItemIcon : public Component {
public:
    Link<Image> ImgUnitItem;
    // These are optional.
    Link<Image> ImgItemGrade; // the first mark
    Link<Image> UnitFrame;
    Link<Label> itemCount;
    FIELDS_OF(Component, ImgUnitItem, ImgItemGrade, UnitFrame, itemCount)

    // -1 empties it.
    void SetUnitItemInfo(std::int32_t itemID);
    // With its amount.
    void SetUnitItemInfo(const BRResourceInfo& stock);

    static Color GetFrameColor(std::int32_t frameType);

private:
    void ShowMarks(std::int32_t count);

    std::vector<Link<SceneObject>> grade;
};
