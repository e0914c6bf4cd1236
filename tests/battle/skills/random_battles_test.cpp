#include "battle/core/battle.h"
#include "battle/core/battle_setup.h"
#include "battle/core/control_step.h"
#include "battle/core/play_base_team.h"
#include "battle/steps/step_route.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/unit_buff.h"
#include "battle/units/unit_passive.h"
#include "data/player/battles/battle_random.h"
#include "support/random_kits.h"
#include "support/world_test.h"

namespace {

using Kit = RandomKits::Kit;
// After each step: the HP, SP and buffs of all units, and the teams' mana.
using Course = std::vector<std::vector<double>>;

// For a long run by hand: ALDERVANE_BATTLES=10000, and for another share of it ALDERVANE_FIRST_SEED.
std::int32_t Setting(const char* name, std::int32_t usual)
{
    const char* text = std::getenv(name);
    return text ? ParseInt(text).value_or(usual) : usual;
}

std::vector<double> StateOf(const Battle& battle)
{
    std::vector<double> state;
    for (const auto& unit : battle.unitScriptList) {
        state.insert(state.end(), {unit->calcHP, static_cast<double>(unit->currentSKP)});
        for (const auto& buff : unit->currentBuff)
            state.insert(state.end(), {static_cast<double>(buff->BuffType), static_cast<double>(buff->Turn)});
    }
    for (const auto& team : battle.teamInfo)
        state.push_back(team->currentMana.Value());
    return state;
}

// What is wrong with the battle between two steps; empty when nothing is.
std::string FaultOf(const Battle& battle)
{
    std::set<std::int32_t> ids;
    for (const auto& unit : battle.unitScriptList) {
        if (!(unit->calcHP >= 0 && unit->calcHP <= unit->GetMaxHP()) || (unit->isCalcDie && unit->calcHP != 0))
            return fmt::format("{} has {} of {} HP", unit->LogName(), unit->calcHP, unit->GetMaxHP());
        if (unit->currentHP != unit->calcHP || unit->isRealDie != unit->isCalcDie || unit->isViewDie != unit->isCalcDie)
            return unit->LogName() + " is not shown as it is computed";
        if (unit->currentSKP < 0 || unit->currentSKP > unit->maxSKP)
            return unit->LogName() + " has its SP out of bounds";
        const auto isNew = [&](std::int32_t id) { return ids.insert(id).second; };
        if (!std::ranges::all_of(unit->currentBuff, isNew, &UnitBuff::uidBuff) ||
            !std::ranges::all_of(unit->passives, isNew, &UnitPassive::uidPassive))
            return unit->LogName() + " repeats an id";
    }
    for (const auto& team : battle.teamInfo)
        if (team->currentMana.Value() < 0 || team->currentMana.Value() > team->maxMana.Value())
            return team->LogName() + " has its mana out of bounds";
    return {};
}

class RandomBattlesTest : public WorldTest {
protected:
    // Plays until the battle ends or `afterStep` answers false. True when it has ended.
    static bool Play(std::int32_t seed, std::int32_t turns, RandomKits::Edit edit,
                     const std::function<bool(const Battle&)>& afterStep)
    {
        BMUserInfo::initPlayRand(seed);
        Battle battle(std::make_unique<RandomKits>(seed, turns, std::move(edit)));
        bool goesOn = true;
        battle.OnStepClosed.Merge(battle.OnNextTurn).Subscribe(&battle, [&] { goesOn = goesOn && afterStep(battle); });
        InitScene(battle);
        RM_PlayGameInfoLoading(battle);
        SkipRestOfBattle(battle);
        while (goesOn && PlayQueuedSteps(battle)) {
        }
        return battle.hasEnded;
    }

    static Course CourseOf(std::int32_t seed)
    {
        Course course;
        Play(seed, ProbeTurns, nullptr, [&](const Battle& battle) { return course.push_back(StateOf(battle)), true; });
        return course;
    }

    // Each value but the idle ones must change the course of some battle when `edit` puts it into a team's kits.
    template<class E, class F> void ExpectAllMatter(F edit, std::initializer_list<E> idle = {})
    {
        auto open = EnumValues<E>();
        std::erase_if(open, [&](E value) { return std::ranges::count(idle, value) > 0; });
        for (std::int32_t seed = 0; seed < ProbeSeeds && !open.empty(); ++seed) {
            const Course usual = CourseOf(seed);
            std::erase_if(open, [&](E value) {
                std::size_t step = 0;
                bool isSame = true;
                Play(
                    seed, ProbeTurns, [&](const Kit& kit) { edit(kit, value); },
                    [&](const Battle& battle) { return isSame = step < usual.size() && usual[step++] == StateOf(battle); });
                return !isSame;
            });
        }
        for (const E value : open)
            ADD_FAILURE() << EnumName(value) << " changes no battle";
    }

    static void AddPart(const Kit& kit, const UnitSkillPartData& part)
    {
        for (const auto& skill : kit.skills)
            for (const auto& group : skill->skill)
                group->effect.push_back(Ref<UnitSkillPartData>::Of(part));
    }

    // The unit's own passive fires one effect, once in a turn.
    static void AddAnswer(const Kit& kit, PassiveActiveInfo trigger, UnitSkillTargetType target, UnitSkillPartType effect)
    {
        const auto part = Ref<UnitSkillPartData>::Of({.type = effect, .EffectPer = 0.1f});
        const auto skill =
            Ref<UnitSkillData>::Of({.skillType = UnitSkillType::PassiveSkill,
                                    .skill = {Ref<UnitSkillTargetData>::Of({.targetType = target, .effect = {part}})}});
        kit.own.isDieActive = true;
        kit.own.activeGroup = {Ref<PassiveActiveInfo>::Of(trigger),
                               Ref<PassiveActiveInfo>::Of({PassiveActiveType::ConditionMaxTurnCountEffect, 0, 1})};
        kit.own.effectGroup = {RandomKits::Fires(skill, AnswerID)};
    }

    static constexpr std::int32_t ProbeSeeds = 200;
    static constexpr std::int32_t ProbeTurns = 4;
    static constexpr std::int32_t AnswerID = 799'999;
};

TEST_F(RandomBattlesTest, EachStaysWithinBoundsAndEnds)
{
    const std::int32_t first = Setting("ALDERVANE_FIRST_SEED", 0);
    const std::int32_t count = Setting("ALDERVANE_BATTLES", 36);
    for (std::int32_t seed = first; seed < first + count; ++seed) {
        std::string fault;
        EXPECT_TRUE(Play(seed, 20, nullptr, [&](const Battle& battle) { return (fault = FaultOf(battle)).empty(); }))
            << "seed " << seed << ": " << fault;
        EXPECT_THAT(TakeErrors(), testing::IsEmpty()) << "seed " << seed;
        TakeWarnings();
    }
}

TEST_F(RandomBattlesTest, NothingOfOneBattleIsLeftForTheNext)
{
    const Course course = CourseOf(1);
    EXPECT_NE(CourseOf(2), course);
    EXPECT_EQ(CourseOf(1), course);
}

TEST_F(RandomBattlesTest, EveryEffectMatters)
{
    using enum UnitSkillPartType;
    ExpectAllMatter(
        [](const Kit& kit, UnitSkillPartType type) {
            AddPart(kit, {.type = type, .turn = 2, .count = 1, .EffectPer = 1, .EffectPer2 = 0.5f});
        },
        {Roletype1AddDamage, Roletype4AddDamage});
}

TEST_F(RandomBattlesTest, EveryConditionOfAnEffectCanHold)
{
    const UnitSkillPartData hit{.atkConditionValue = 1,
                                .atkConditionFloatValue = 0.5f,
                                .defConditionValue = 1,
                                .defConditionFloatValue = 0.5f,
                                .EffectPer = 1};
    ExpectAllMatter<UnitSkillConditionType>([part = hit](const Kit& kit, auto condition) mutable {
        part.conditionType = condition;
        AddPart(kit, part);
    });
    ExpectAllMatter<UnitSkillDefConditionType>([part = hit](const Kit& kit, auto condition) mutable {
        part.conditionDefType = condition;
        AddPart(kit, part);
    });
}

TEST_F(RandomBattlesTest, EverySelectorFindsSomeone)
{
    ExpectAllMatter<UnitSkillTargetType>([](const Kit& kit, auto target) {
        AddAnswer(kit, {PassiveActiveType::TimeAttackEnd_Active}, target, UnitSkillPartType::Resurrection);
    });
}

TEST_F(RandomBattlesTest, EveryTriggerCanHold)
{
    using enum PassiveActiveType;
    const auto edit = [](const Kit& kit, PassiveActiveType type) {
        // The first unit has the first id, and a unit's own count of turns is one ahead.
        const std::int32_t value = type == ConditionAllyMe_Active ? RandomKits::FirstID : type == ConditionUnitTurnLT ? 2 : 1;
        AddAnswer(kit, {type, 0.5f, value}, UnitSkillTargetType::EnermyAll, UnitSkillPartType::AddDamageAPPer);
        for (const auto effect : {PassiveEffectType::StatAdd_AP_Ratio, PassiveEffectType::Effect_Elimental})
            kit.own.effectGroup.push_back(Ref<PassiveEffectInfo>::Of({effect, 1, 1}));
    };
    // Nothing raises the first, and only raids count the second.
    ExpectAllMatter(edit, {TimeDamageSetHP_Passive, ConditionLiveCountMT});
}

TEST_F(RandomBattlesTest, EveryValueOfAPassiveIsRead)
{
    using enum PassiveEffectType;
    const auto edit = [](const Kit& kit, PassiveEffectType type) {
        const bool isInPoints = type == StatAdd_SPEED || type == StatDel_SPEED || type == Effect_NotDuplication_AddMana;
        kit.ofTeam.effectGroup = kit.own.effectGroup = {Ref<PassiveEffectInfo>::Of({type, 1, isInPoints ? 9 : 0.6f})};
    };
    // No rule makes extra hits or pincer attacks.
    ExpectAllMatter(edit,
                    {None, ActiveSkill, SPAddPer, StatAdd_ExtraHit, StatDel_ExtraHit, StatAdd_PincerAttack, StatDel_PincerAttack,
                     StatAdd_BlockExtraHit, StatDel_BlockExtraHit, StatAdd_BlockPincerAttack, StatDel_BlockPincerAttack});
}

} // namespace
