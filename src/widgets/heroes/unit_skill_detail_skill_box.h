#pragma once

#include "base/enums/battle/skill_slot.h"
#include "engine/flow/stream.h"
#include "widgets/heroes/hero_skill_rows.h"

class Button;

// A hero's skills with their descriptions. Buttons and markers are optional.
// Templates: "common:UnitSkillDetailSkillBox", a list to read, and "common:SkillBoxWithButtons".
class UnitSkillDetailSkillBox : public HeroSkillRows {
public:
    Link<SceneObject> learnAbleSkill1, learnAbleSkill2, learnAbleSkill3; // the next level can be paid
    Link<Button> skill1LevelUpBtn, skill2LevelUpBtn, skill3LevelUpBtn;
    FIELDS_OF(HeroSkillRows, learnAbleSkill1, learnAbleSkill2, learnAbleSkill3, skill1LevelUpBtn, skill2LevelUpBtn,
              skill3LevelUpBtn)

    Ref<BRUnitInfo> unitInfo; // as drawn last

    void UpdateUI(Ref<BRUnitInfo> hero);
    // The row of a chain skill, if it carries a button, was pressed.
    Stream<SkillSlot> OnPlay() const { return plays; }

protected:
    void Created() override { ShowMarkers(); }
    void Start() override;

private:
    std::array<Link<Button>, 3> LevelUpButtons() const { return {skill1LevelUpBtn, skill2LevelUpBtn, skill3LevelUpBtn}; }
    void ShowMarkers();
    void OpenEnhancement(std::int32_t slot);

    Subject<Ref<BRUnitInfo>> updateSkillUI;
    Subject<SkillSlot> plays;
};
