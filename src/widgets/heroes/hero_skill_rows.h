#pragma once

#include "engine/scene/component.h"

class SkillDescUI;
struct BRUnitInfo;

// A hero's six skills. Every row is optional. Template: "common:HeroSkillIcons", a row of small cells.
class HeroSkillRows : public Component {
public:
    Link<SkillDescUI> skill1, skill2, skill3, passive1, passive2, special;
    FIELDS_OF(Component, skill1, skill2, skill3, passive1, passive2, special)

    // Fills the rows of the skills that the hero has, and hides the others.
    void ShowSkills(const BRUnitInfo& hero);

protected:
    // By slot.
    std::array<Link<SkillDescUI>, 3> ChainRows() const { return {skill1, skill2, skill3}; }
};
