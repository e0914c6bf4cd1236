#pragma once

#include "engine/core/enum.h"
#include "engine/scene/component.h"

class EquipSetButtons;

ENUM(SelectEquipSetType, Load = 0, Save = 1)

// The box that loads or saves a set of the hero whom the hero screens show. Template: "common:SelectEquipSet", which is hidden.
class SelectEquipSet : public Component {
public:
    Link<SceneObject> LoadText, SaveText;
    Link<EquipSetButtons> setButtons;
    SelectEquipSetType boxType = SelectEquipSetType::Load;
    FIELDS_OF(Component, LoadText, SaveText, setButtons, boxType)

    // Opens it in that mode; closes it if it is open in that mode.
    void SetOn(SelectEquipSetType type);
    // For the back key: answers whether it was open.
    bool Close();
    // Ticks the sets that the hero has saved.
    void MarkSaved();

protected:
    void Start() override;

private:
    void OnClickSetBtn(std::int32_t saveIndex);
};
