/*
 * Checks which skills a hero brings into battle, which one he can learn next, and how buffs and
 * game speed behave. Skill lists start from the hero's base skills and are then overridden by
 * active awakening nodes, so the tests lay small tables of their own. The random picks draw from
 * the player's generator, which must be seeded first. The speed test runs in steps that share one
 * clock and battle speed, so its lines depend on their order.
 */
#include "data/rules/heroes/skills.h"

#include "content/rows/battle/skill_rows.h"
#include "data/player/battles/battle_random.h"
#include "data/player/player_state.h"
#include "data/rules/heroes/buffs.h"
#include "data/rules/heroes/game_speed.h"
#include "engine/flow/clock.h"
#include "support/hero_rules_test.h"

namespace {

using namespace SampleHeroes;
using testing::AnyOf;
using testing::ElementsAre;

class Skills : public HeroRulesTest {};

TEST_F(Skills, ASlotEndsWithItsHighestActiveSkill)
{
    LayTable(UnitTables, "unitBaseSkill", R"([{"unitID": 1, "skill_ID_1": 10, "skill_ID_2": 20, "skill_ID_3": 30}])");
    // Slot 1 ends with skill 23, as level 3 beats level 2 although the lower row comes later. In
    // slot 0 neither level 0 nor the row with unitSkillType 1 replaces skill 10. Node 5 is not
    // active, so slot 2 keeps 30. Slot 3 has no base skill and is filled by the special skill.
    SetTable(UnitTables, "unitAwakenPartsInfo", R"([
        {"unitID": 1, "partsInfoID": 1, "skillID": 23, "skillSlotType": 1, "skilllevel": 3},
        {"unitID": 1, "partsInfoID": 2, "skillID": 22, "skillSlotType": 1, "skilllevel": 2},
        {"unitID": 1, "partsInfoID": 3, "skillID": 11, "skillSlotType": 0, "skilllevel": 0},
        {"unitID": 1, "partsInfoID": 4, "skillID": 99, "skillSlotType": 0, "skilllevel": 9, "unitSkillType": 1},
        {"unitID": 1, "partsInfoID": 5, "skillID": 31, "skillSlotType": 2, "skilllevel": 1},
        {"unitID": 1, "partsInfoID": 6, "skillID": 100104, "skillSlotType": 3, "skilllevel": 1, "unitSkillType": 2}])");
    EXPECT_FALSE(BMUnit::GetSpecialSkillWithLevel(*Hero(Aldric)));

    const auto hero = Awakened(Hero(Aldric), {{1, 1}, {2, 1}, {3, 1}, {4, 1}, {5, 0}, {6, 1}});
    Wear(*hero, EItemType::Skin, 70001);
    std::vector<std::int32_t> skills;
    for (const auto& [slot, skill] : BMUnit::GetSkillList(*hero)) {
        skills.push_back(skill->skill_ID);
        // The worn skin is passed on to each skill in the list, including those that come from
        // nodes.
        EXPECT_EQ(skill->skin_Index, 1);
    }
    EXPECT_THAT(skills, ElementsAre(10, 23, 30, 100104));
    EXPECT_EQ(BMUnit::GetSpecialSkill(*hero)->SpecialSkillID, 100104);
}

TEST_F(Skills, TheNextSkillIsTheLowestThatIsNotLearned)
{
    // The rows are out of order on purpose of the search: node 3 is learned, node 5 is listed with
    // -1 and counts as open, and its level 2 is below node 6's level 3.
    SetTable(UnitTables, "skillLvUp", R"([{"partsInfoID": 6, "skillLv": 3}, {"partsInfoID": 3, "skillLv": 1},
                                          {"partsInfoID": 5, "skillLv": 2}, {"partsInfoID": 4, "skillSlot": 1}])");
    const auto hero = Awakened(Hero(Aldric), {{3, 0}, {5, -1}});
    hero->Grade = 2;
    EXPECT_EQ(BMUnit::GetNextSkillInfo(*hero, 0)->partsInfoID, 5);
    // The next skill is known, but the hero's pieces are still missing.
    EXPECT_FALSE(BMUnit::CheckLearnNextSkill(*hero, 0));
    Hold({ResourceType::UnitPieces, Aldric, 10});
    EXPECT_FALSE(BMUnit::CheckLearnNextSkill(*hero, 0)); // no node leads there yet
    EXPECT_TRUE(BMUnit::CheckLearnNextSkill(*Awakened(hero, {{4, 0}}), 0));
    // No row leads to a skill in slot 2, so there is nothing to learn there.
    EXPECT_FALSE(BMUnit::CheckLearnNextSkill(*hero, 2));
}

TEST_F(Skills, TheIdleFightPicksOnlyWhatTheTablesAllow)
{
    SetTable(UnitTables, "waitStorySkillUse", R"([{"UnitID": 1, "ChainSkill_1": 1, "ChainSkill_3": 1}, {"UnitID": 2}])");
    // A fixed seed makes the draws the same in each run.
    BMUserInfo::initPlayRand(1);
    std::set<SkillSlot> shown;
    // With 64 draws both allowed slots should turn up, and any slot the table does not allow would
    // show up in the set.
    for (int draw = 0; draw < 64; ++draw)
        shown.insert(BMUnit::GetWaitStoryUnitUseSkill(Aldric));
    EXPECT_THAT(shown, ElementsAre(SkillSlot::Chain1, SkillSlot::Chain3));
    EXPECT_EQ(BMUnit::GetWaitStoryUnitUseSkill(Maren), SkillSlot::None);

    EXPECT_THAT(BMUnit::GetWaitStoryMonster(), AnyOf(1007, 1009));
    BMUserInfo::State().SelectDungeon = 999999;
    // A dungeon that cannot be found gives -1 instead of a monster.
    EXPECT_EQ(BMUnit::GetWaitStoryMonster(), -1);
}

TEST_F(Skills, BuffsAreClassifiedAndCapped)
{
    using enum UnitBuffType;
    // Helping, harming and running out are separate questions: StigmaGuardian harms without
    // running out, and StigmaBlood is neither help nor harm. Types without a behaviour of their
    // own use Common.
    const struct {
        UnitBuffType type;
        bool helps, harms, runsOut;
        std::string_view behaviour;
    } cases[] = {
        {Shield, true, false, true, "Common"},        {DotTrueDamage, false, true, true, "DotDamage"},
        {Zombie, true, false, false, "Zombie"},       {StigmaGuardian, false, true, false, "Common"},
        {StigmaBlood, false, false, false, "Common"}, {static_cast<UnitBuffType>(108), true, false, true, "Common"},
    };
    for (const auto& [type, helps, harms, runsOut, behaviour] : cases) {
        SCOPED_TRACE(EnumName(type));
        EXPECT_EQ(BMUnit::CheckBuffType(type), helps);
        EXPECT_EQ(BMUnit::CheckDebuffType(type), harms);
        EXPECT_EQ(BMUnit::CheckTurnOrCountEndBuff(type), runsOut);
        EXPECT_EQ(BMUnit::BuffClass(type), behaviour);
    }

    std::int32_t count = 9;
    EXPECT_FALSE(BMUnit::CheckBuffMaxCount(Sturn, count));
    // The count is passed by reference: 9 is cut to 5 and the result tells that it was changed. At
    // 5 the next call has nothing to cut and returns false.
    EXPECT_TRUE(BMUnit::CheckBuffMaxCount(AbsoluteOverlapAddAttackRatio, count));
    EXPECT_EQ(count, 5);
    EXPECT_FALSE(BMUnit::CheckBuffMaxCount(AbsoluteOverlapAddAttackRatio, count));
}

TEST_F(Skills, SlowMotionStartsFromTheBattleSpeedUnlessTheBattleIsSkipped)
{
    BMUnit::SetCurrentGameSpeed(2);
    // The value is multiplied by the battle speed of 2 and then kept between 0.1 and 100, so 60
    // gives 100 and not 120.
    EXPECT_EQ(BMUnit::ConvertDefaltTimeScale(10), 20);
    EXPECT_EQ(BMUnit::ConvertDefaltTimeScale(60), 100);
    EXPECT_EQ(BMUnit::ConvertDefaltTimeScale(0), 0.1f);
    BMUnit::SetPlayGameAniSpeed(0.5f);
    EXPECT_EQ(Clock::TimeScale(), 0.5f);
    // Changing the clock leaves the chosen battle speed alone.
    EXPECT_EQ(BMUnit::GetAniSpeed(), 2);

    BMUserInfo::State().tagArenaSkipAni = true;
    // While the battle is skipped, a new speed is ignored and the clock keeps its 0.5. The
    // conversion then returns the plain battle speed, whatever value it is given.
    BMUnit::SetPlayGameAniSpeed(3);
    EXPECT_EQ(Clock::TimeScale(), 0.5f);
    EXPECT_EQ(BMUnit::ConvertDefaltTimeScale(10), 2);
}

} // namespace
