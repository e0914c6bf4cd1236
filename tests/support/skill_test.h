#pragma once

#include "base/enums/heroes/element_type.h"
#include "battle/core/battle.h"
#include "battle/steps/next_play_chain_sync.h"
#include "battle/steps/play_skill_action.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/held_buffs.h"
#include "battle/units/unit_buff.h"
#include "content/rows/battle/passive_rows.h"
#include "content/rows/battle/skill_effect_rows.h"
#include "support/world_test.h"

// A battle in its first turn, with units that a test makes by hand and whose steps it only computes. The seed is 0.
class SkillTest : public WorldTest {
protected:
    using Ability = EUnitAbilityType;
    using Buff = UnitBuffType;
    using Effect = UnitSkillPartType;
    using Place = EUnitPosition;
    using Target = UnitSkillTargetType;

    struct Group {
        Target target;
        std::vector<UnitSkillPartData> parts;
        bool duplicate = false;
    };

    SkillTest();

    // Takes all units off the field, and seeds anew.
    void Reset();
    // A unit of level 10 with 1000 HP, 100 attack and nothing else.
    BasePlayUnit& AddHero(Place place = Place::EFront_1, ElementType element = ElementType::None);
    BasePlayUnit& AddFoe(Place place = Place::EFront_1, ElementType element = ElementType::None);
    // Setting its maximum HP fills them too.
    static void Set(BasePlayUnit& unit, std::initializer_list<std::pair<Ability, double>> abilities);

    // A buff of 2 turns and one use. Without a creator it is the unit's own.
    void Give(BasePlayUnit& unit, Buff type, float value = 0, BasePlayUnit* creator = nullptr);
    void Give(BasePlayUnit& unit, Buff type, const UnitSkillPartData& part, BasePlayUnit* creator = nullptr);
    static void GivePassive(BasePlayUnit& unit, std::vector<PassiveActiveInfo> triggers, std::vector<PassiveEffectInfo> effects);
    // Enters a skill in the table, and answers its id.
    std::int32_t AddSkill(std::vector<Group> groups, UnitSkillType type = UnitSkillType::ChainSkill);
    // The effect of a passive that fires such a skill.
    PassiveEffectInfo Fires(std::vector<Group> groups, PassiveEffectActionType when = PassiveEffectActionType::Delay);

    // The unit acts with that skill in its first slot.
    NextPlayChainSync Act(BasePlayUnit& unit, std::vector<Group> groups, UnitSkillType type = UnitSkillType::ChainSkill);
    // Each answers the unit's delta.
    Ref<MultiPlayUnitChangeInfo> ChangeHP(BasePlayUnit& unit, float amount, BasePlayUnit* cause);
    Ref<MultiPlayUnitChangeInfo> EndTurn(BasePlayUnit& unit);

    static void Seed();
    // Since the last seeding.
    static std::int32_t Draws();
    // Its HP and its buffs, as "900 Poison StigmaCrow*2".
    static std::string Describe(const BasePlayUnit& unit);

    Battle battle;
    SkillActions actions; // what changes of HP and buffs have set off

private:
    BasePlayUnit& AddUnit(UnitTeam team, Place place, ElementType element);

    std::int32_t nextSkillID = 900'000;
};
