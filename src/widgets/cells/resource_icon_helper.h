#pragma once

#include "base/enums/heroes/e_item_type.h"
#include "base/enums/rewards/resource_icon_scale_type.h"
#include "base/type3_key.h"
#include "engine/ui/graphics/image.h"

// Shows the icon of a resource in the image on its object.
class ResourceIconHelper : public Component {
public:
    // A key that a template can write: [type 1, type 2, type 3].
    struct Key : Type3Key {
        FIELDS(Type1, Type2, Type3)
    };

    ResourceIconScaleType scaleType = ResourceIconScaleType::small;
    Key resourceInfo;                 // with Type1 -1 nothing is loaded
    EItemType type = EItemType::None; // the slot whose symbol stands in for a missing icon
    Link<Image> imgIcon;
    Link<Image> subImage; // optional: what a hero's pieces decompose into
    bool grayScale = false;
    FIELDS_OF(Component, scaleType, resourceInfo, type, imgIcon, subImage, grayScale)

    void SetIconType(std::int32_t type1, std::int32_t type2, std::int32_t type3);
    void SetIconType(Type3Key key);
    void SetIconType(EItemType slot);
    void SetGrayScale(bool gray);

    // Shows or hides the second icon of hero pieces.
    void UpdateSellImg(bool active);

protected:
    void Created() override { LoadIcon(); }

private:
    void LoadIcon();
    void IconLoaded(bool isFound);

    bool bSubInit = false;
    Slot disposable;
    std::optional<Ref<Sprite>> placeholder; // the template's own picture
};
