#pragma once

#include "engine/scene/component.h"

class Button;
class Image;
struct UnitSkinInfo;

// The card of one look of a hero.
class UnitSkinProfile : public Component {
public:
    static constexpr std::int32_t BaseLook = -1;

    Link<Button> selectBtn;
    Link<SceneObject> check;  // it is worn
    Link<SceneObject> notGet; // it is not owned
    Link<SceneObject> chosen;
    Link<Image> profile;
    FIELDS_OF(Component, selectBtn, check, notGet, chosen, profile)

    std::int32_t skinIndex = BaseLook;
    Ref<const UnitSkinInfo> skinInfo; // none for the base look

    void Init(std::int32_t unitID, Ref<const UnitSkinInfo> skin);
    void Mark(std::int32_t wornIndex, std::int32_t chosenIndex);
};
