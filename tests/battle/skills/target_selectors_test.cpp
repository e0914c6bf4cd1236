/*
 * Pins down whom each kind of target picks, in which order and with how many random draws. A test
 * builds a small battle, names its units by letters in the order of adding, and compares the
 * letters picked. Two tests ask GetTarget directly from a fresh seed; the last goes through Act,
 * where the groups of one skill influence each other.
 */
#include "battle/skills/target_selectors.h"
#include "battle/skills/unit_skill_calc.h"
#include "support/skill_test.h"

namespace {

class TargetSelectors : public SkillTest {
protected:
    // Units are named a, b, c ... in the order in which they were added.
    std::string Names(const UnitList& units) const
    {
        // The letter is the unit's index in the battle's list: index 2 gives 'c'. Letters
        // therefore shift if a test adds its units in another order.
        std::string names;
        for (const auto& unit : units)
            names += static_cast<char>('a' + (std::ranges::find(battle.unitScriptList, unit) - battle.unitScriptList.begin()));
        return names;
    }

    std::string Pick(Target type, BasePlayUnit* preferred = nullptr)
    {
        // Seeding before each pick makes the cases independent of their order, and lets the count
        // of draws be read per case.
        Seed();
        return Names(GetTarget(type, {.skillUnit = &user, .attackOrder = preferred}, battle.unitScriptList));
    }

    // Added while the fixture is built, before a test body runs, so the user is 'a' throughout.
    BasePlayUnit& user = AddHero();
};

TEST_F(TargetSelectors, TiesFallOtherwiseAmongThree)
{
    AddHero(Place::EFront_2);
    AddHero(Place::EBack_1).calcHP = 500;
    // c comes first with 500 HP, then a and b tie for second place. Among three units b gets it,
    // among four a does, so the outcome of a tie depends on the number of candidates.
    EXPECT_EQ(Pick(Target::LowHPAlly2), "cb");

    AddHero(Place::EBack_2);
    EXPECT_EQ(Pick(Target::LowHPAlly2), "ca");
}

// The first draws of the seed are 0.73 and 0.82 of their range.
TEST_F(TargetSelectors, EachWayOfPicking)
{
    // By place the foes stand e, c, d, b, though they were added as b, c, d, e. That tells picks
    // in order of place from those in order of adding.
    BasePlayUnit& b = AddFoe(Place::EBack_2);
    BasePlayUnit& c = AddFoe(Place::EFront_2);
    BasePlayUnit& d = AddFoe(Place::EBack_1);
    BasePlayUnit& e = AddFoe(Place::EFront_1);
    AddHero(Place::EBack_1);
    // With 1100 of 5000 HP b has the most by amount and the least by share, 22 percent, and so is
    // both the highest and the lowest in the cases below.
    Set(b, {{Ability::HP, 5000}, {Ability::SPEED, -1}});
    b.calcHP = 1100;
    Set(d, {{Ability::AP, 200}, {Ability::Armor, -5}});
    Give(c, Buff::AddBlockRatio), Give(c, Buff::DotHeal), Give(d, Buff::DotHeal);

    struct Case {
        Target type;
        BasePlayUnit* preferred;
        const char* targets;
        std::int32_t draws = 0;
    };
    // A preferred unit of the wrong side is ignored, as with &user for Enermy1. One that fits is
    // put first and can save draws: EnermyFirst1Random draws once without it and not at all with
    // b.
    const Case cases[] = {
        {Target::Enermy3, nullptr, "ecd"},
        {Target::Enermy2, &b, "be"},
        {Target::Enermy1, &user, "e"},
        {Target::EnermyAll, &d, "bcde"},
        {Target::EnermyRandom2, nullptr, "de", 2},
        {Target::EnermyRandom1, &c, "c"},
        {Target::AllyRandom3, nullptr, "fa", 1},
        {Target::EnermyFirst1Random, nullptr, "c", 1},
        {Target::EnermyFirst1Random, &b, "b"},
        {Target::EnermyLast2Random, &e, "ed", 1},
        {Target::EnermyLastAll, &e, "bd"},
        {Target::EnermyFirst1Last1Random, nullptr, "cd", 2},
        {Target::EnermyFirst1Last1Random, &d, "db"},
        {Target::BuffEnermy3, nullptr, "ce"},
        {Target::BuffEnermy3, &c, "cdb"},
        {Target::HighHPEnermy, nullptr, "b"},
        {Target::LowHPEnermy, nullptr, "b"},
        {Target::HighAPEnermy, nullptr, "d"},
        {Target::LowSpeedEnermyAll, nullptr, "b"},
        {Target::AllyAllNotMe, nullptr, "f"},
        {Target::DeffecnceUnit, nullptr, ""},
    };
    for (const Case& test : cases) {
        EXPECT_EQ(Pick(test.type, test.preferred), test.targets) << EnumName(test.type);
        EXPECT_EQ(Draws(), test.draws) << EnumName(test.type);
    }

    b.teamType = TeamType::Ally;
    EXPECT_EQ(Pick(Target::EnermyAll), "cde") << "the side decides, and not the team";
    b.teamType = TeamType::Enermy;

    Give(user, Buff::Confusion);
    EXPECT_EQ(Pick(Target::EnermyAll), "af");
    EXPECT_EQ(Pick(Target::LowDPEnermy), "d");
}

TEST_F(TargetSelectors, TheGroupsOfASkillShareTheirCandidates)
{
    AddHero(Place::EFront_2).isCalcDie = true;
    AddFoe(Place::EFront_1);
    BasePlayUnit& provoker = AddFoe(Place::EBack_1);
    const auto targetsOf = [&](std::vector<Group> groups) {
        std::string targets;
        // The step is declared inside the loop head so that it lives while its groups are read.
        // Each group ends with a semicolon.
        for (const auto step = Act(user, groups); const auto& group : step.actionSkill.at(0)->addAction)
            targets += Names(group->unitTaget) + ";";
        return targets;
    };

    // Four groups leave three entries: c is taken, then d, the third group finds nobody left and
    // is dropped, and the one with the flag set may take both again.
    EXPECT_EQ(targetsOf({{Target::Enermy1}, {Target::EnermyAll}, {Target::EnermyAll}, {Target::EnermyAll, {}, true}}), "c;d;cd;");
    EXPECT_EQ(targetsOf({{Target::AllyAll}, {Target::TargetMe}, {Target::Ally1Die}, {Target::AllyDieAll}}), "a;b;b;");

    // Provocation narrows only the group aimed at foes. Once the provoker is dead it no longer
    // binds, and c is picked.
    Give(user, Buff::Provocation, 0, &provoker);
    EXPECT_EQ(targetsOf({{Target::EnermyAll}, {Target::AllyAll}}), "d;a;");
    provoker.isCalcDie = true;
    EXPECT_EQ(targetsOf({{Target::EnermyAll}}), "c;");
}

} // namespace
