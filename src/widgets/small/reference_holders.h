#pragma once

#include "engine/ui/canvas.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"

// Components without behaviour: templates fill them, and screens read them.

// A button that stands for one chapter of the hero dungeon.
class BtnSelectID : public Component {
public:
    std::int32_t selectSetID = 0;
    Link<Button> setBtn;
    Link<SceneObject> alarmObj;
    FIELDS_OF(Component, selectSetID, setBtn, alarmObj)
};

class RootCanvas : public Component {
public:
    Link<Canvas> masterCanvas;
    bool safeAreaOnlyWidth = false;
    Link<SceneObject> pannel;
    FIELDS_OF(Component, masterCanvas, safeAreaOnlyWidth, pannel)
};

class TextMeshCorrection : public Component {
public:
    std::vector<Link<Label>> textList;
    FIELDS_OF(Component, textList)
};

class FontController : public Component {
public:
    FIELDS_OF(Component)
};
