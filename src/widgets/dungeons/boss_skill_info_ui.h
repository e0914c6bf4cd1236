#pragma once

#include "engine/scene/scene_object.h"

class BCTMPro;
class Button;
class SkillDescUI;

// The skills of a dungeon's boss as icons, and a button that opens their descriptions. Template: "common:BossSkillInfoUI".
class BossSkillInfoUI : public Component {
public:
    Link<Button> skillDescBtn;
    Link<SkillDescUI> skillIcon1, skillIcon2, skillIcon3, passiveSkillIcon;
    Link<SceneObject> skillDescObj;
    Link<SkillDescUI> skillDescUI1, skillDescUI2, skillDescUI3, passiveSkillDesc;
    Link<BCTMPro> phaseText; // optional
    FIELDS_OF(Component, skillDescBtn, skillIcon1, skillIcon2, skillIcon3, passiveSkillIcon, skillDescObj, skillDescUI1,
              skillDescUI2, skillDescUI3, passiveSkillDesc, phaseText)

    // A dungeon without a boss shows no skills.
    void Init(std::int32_t dungeonID);
    void OffSkillDesc() { skillDescObj->Show(false); }

protected:
    void Start() override;

private:
    void ToggleDescriptions();
};
