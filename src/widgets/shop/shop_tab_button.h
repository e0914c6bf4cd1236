#pragma once

#include "content/rows/shop_form_def.h"
#include "engine/flow/stream.h"
#include "engine/scene/component.h"

class BCTMPro;
class Image;
class Toggle;

// The tab of one shop. Template: "common:ShopTabButton".
class ShopTabButton : public Component {
public:
    Link<BCTMPro> tabNameText;
    Link<Toggle> toggle;
    Link<Image> missionAlarm, tabIconImage; // optional
    FIELDS_OF(Component, tabNameText, toggle, missionAlarm, tabIconImage)

    ShopFormDef::ShopType type = ShopFormDef::ShopType::NONE;

    // The shop must have a row in the layout table.
    void Init(std::int32_t shopUID);
    Stream<> OnClickToggleOn() const;
    void SetIsOn(bool on);

protected:
    void Start() override;

private:
    void ShowAlarm();
};
