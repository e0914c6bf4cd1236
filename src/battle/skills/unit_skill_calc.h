#pragma once

#include "battle/units/fwd.h"
#include "content/rows/battle/skill_effect_rows.h"

ENUM(UnitAttackType, Unknown = 0, Attack = 1, PincerAttack = 2, ExtraHit = 3, CountAttack = 4, PassiveAction = 5)

// One effect of one unit's skill.
struct UnitPartSkill : UnitSkillPartData {
    float damage = 0; // the HP change of its last hit, also of an earlier use; life steal reads it
};

// The effects of a skill on one group of targets.
struct UnitSkillTarget {
    UnitSkillTargetType targetType{};
    bool duplicate = false;
    std::int32_t MotionID = 0; // of the hero's skin
    std::vector<Ref<UnitPartSkill>> effectList;
};

// Who uses a skill, and in what situation. All but the user may be none.
struct SkillUse {
    Link<BasePlayUnit> skillUnit;
    Link<BasePlayUnit> attackUnit;
    Link<BasePlayUnit> deffenceUnit;
    Link<BasePlayUnit> attackOrder; // the target to prefer
    UnitAttackType attackType = UnitAttackType::Attack;
};

// What a preview plays for one group of targets.
struct UnitSkillAniNotInGame {
    std::int32_t motionID = -1;
    UnitList target;
};

// One skill of one unit. It must be held by a Ref, since its actions refer to it.
class UnitSkillCalc {
public:
    std::int32_t skillID = 0;
    UnitSkillType skillType{};
    WarningAlramType alramType{};
    std::int32_t alramStringID = 0;
    std::vector<UnitSkillTarget> skill;

    // A new skill. Groups and effects of a type that has no rule are logged and left out.
    static Ref<UnitSkillCalc> InitSkill(const UnitSkillData& row, std::int32_t skinIndex);

    // One use: picks the targets out of `all` and appends `action`, whose skillUnit must be made. With `effect` it also
    // runs the effects and appends all that follows from them; without, that waits for SkillNextPartCalc.
    void SkillCalc(const SkillUse& use, const UnitList& all, const Ref<PlaySkillAction>& action, SkillActions& actions,
                   bool effect);
    // Runs the effects of one of its actions. What they set off is appended to `actions`.
    void SkillPartCalc(PlaySkillAction& action, SkillActions& actions) const;

    // The motions and targets of a preview. Random targets draw from the play generator.
    std::vector<UnitSkillAniNotInGame> GetTargetNotInGame(BasePlayUnit& user, const UnitList& units) const;

private:
    Link<BasePlayUnit> skillUnit; // of its latest use
};

// Resolves the actions that wait in the list, pass by pass, and appends what they set off. A chain without end is logged and cut.
void SkillNextPartCalc(SkillActions& actions);
