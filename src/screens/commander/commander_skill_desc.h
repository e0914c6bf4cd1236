#pragma once

#include "base/enums/heroes/ecommander_skill_index.h"
#include "engine/scene/component.h"

class BCTMPro;
class Image;
class Label;
struct BRCommanderSkillInfo;
struct CommanderSkillInfo;

// One skill of a commander, faint while he doesn't have it. Every label is optional.
class CommanderSkillDesc : public Component {
public:
    Link<Image> icon;
    Link<BCTMPro> strLevel;
    Link<Label> strTitle, strDesc;
    Link<Label> skilOpenTier;    // tells which tier opens it
    Link<SceneObject> raiseMark; // invites a press, while the skill can rise
    FIELDS_OF(Component, icon, strLevel, strTitle, strDesc, skilOpenTier, raiseMark)

    // `skillInfo` is none for a skill that is not open yet.
    void UpdateUI(ECOMMANDER_SKILL_INDEX type, const CommanderSkillInfo& skillScriptInfo,
                  const Ref<BRCommanderSkillInfo>& skillInfo);
};
