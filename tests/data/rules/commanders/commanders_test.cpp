/*
 * Checks the commander rules: raising level and tier, learning and grading pieces, passives, and
 * the values derived from them. Each check takes a commander built by hand and reads limits and
 * prices from the sample tables, while the player's balance is shared state that a test fills
 * first. A check yields an error code together with the cost it weighed.
 */
#include "data/rules/commanders/commanders.h"

#include "base/records/heroes/br_commander_bgm_skill_info.h"
#include "base/records/heroes/br_commander_info.h"
#include "base/records/heroes/br_commander_skill_info.h"
#include "content/rows/possessions/commander_rows.h"
#include "data/rules/commanders/bgm.h"
#include "data/rules/commanders/commander_checks.h"
#include "data/rules/commanders/tables.h"
#include "support/hero_rules_test.h"

namespace {

using enum BMError;
using namespace BMCommander;
using testing::ElementsAre;
using testing::IsEmpty;

// The tiers 1 to 3 end at the levels 10, 20 and 30. The pieces 1, 3, 5 and 7 are learned; the next id is the higher grade.
BRCommanderInfo Commander(std::int32_t level, std::int32_t tier, std::vector<std::int32_t> pieces = {})
{
    BRCommanderInfo commander{.ID = 1, .Level = level, .Tier = tier};
    for (const std::int32_t id : pieces)
        commander.vecBGMSkillInfo.push_back(Ref<BRCommanderBGMSkillInfo>::Of({.ID = id}));
    return commander;
}

// Stands in for a shop that sells exactly one resource type. The answer for an unpaid cost chooses
// between the two refusal codes, Error_Invisible and Error_CommanderCost.
template<ResourceType sold> bool Sells(const Ref<BRResourceInfo>& cost)
{
    return cost->Type1 == ToInt(sold);
}

class CommandersTest : public HeroRulesTest {};

TEST_F(CommandersTest, EachCheckRefusesWithItsCode)
{
    // Large balances keep the price from deciding, so each refusal below comes from the rule that
    // its row names.
    for (const ResourceType type : {ResourceType::Gold, ResourceType::LvUpMet, ResourceType::TierUpMet})
        Hold({type, -1, 1'000'000});
    Hold({ResourceType::GroupSplit, 4, 100});
    // Piece 6 stays known but loses its price, which separates a missing learn row from an unknown
    // piece such as 99.
    commanderTables->bgmLearnInfo.Remove(GetBGMInfo(6)->LearnTable);
    // Piece 4 is the higher grade of 3, so owning it blocks learning 3 and leaves no grade above
    // it. Piece 1 can still rise, and 5 can be learned but not yet graded.
    const auto plays = Commander(1, 1, {1, 4});
    const std::tuple<const char*, CommanderCheck, BMError> cases[] = {
        {"level", CheckCommanderLevelup(Commander(9, 1)), None},
        {"level at the cap", CheckCommanderLevelup(Commander(10, 1)), Error_CommanderMaxLevel},
        {"level of an unknown tier", CheckCommanderLevelup(Commander(1, 7)), Error_CommanderMaxLevel},
        {"level without a row", CheckCommanderLevelup(Commander(0, 1)), Error_CommanderNoneLevelupInfo},
        {"tier", CheckCommanderTierup(Commander(10, 1)), None},
        {"tier below the cap", CheckCommanderTierup(Commander(9, 1)), Error_CommanderNotMaxLevel},
        {"last tier", CheckCommanderTierup(Commander(30, 3)), Error_CommanderMaxTier},
        {"tier without a row", CheckCommanderTierup(Commander(1, -1)), Error_CommanderNoneTierupInfo},
        {"learn", CheckLearnBgm(plays, 5), None},
        {"learn another grade", CheckLearnBgm(plays, 3), Error_CommanderLeanBGM},
        {"learn an unknown piece", CheckLearnBgm(plays, 99), Error_CommanderNoneBGMInfo},
        {"learn a piece without a price", CheckLearnBgm(plays, 6), Error_CommanderNoneBGMLearnInfo},
        {"grade", CheckGradeUpBgm(plays, GetBGMInfo(1)), None},
        {"grade of nothing", CheckGradeUpBgm(plays, nullptr), Error_CommanderNotLeanBGM},
        {"grade of a piece not learned", CheckGradeUpBgm(plays, GetBGMInfo(5)), Error_CommanderNotLeanBGM},
        {"grade without a row", CheckGradeUpBgm(plays, Ref<BGMInfo>::Of({.BgmID = 1})), Error_CommanderNoneBGMGradeUpInfo},
        {"last grade", CheckGradeUpBgm(plays, GetBGMInfo(4)), Error_CommanderBGMMaxGrade},
        {"passive", CheckSkillLevelUp(plays, {.ID = 1, .Level = 4}), None},
        {"last passive level", CheckSkillLevelUp(plays, {.ID = 1, .Level = 5}), Error_CommanderPassiveMaxLevel},
        {"unknown passive", CheckSkillLevelUp(plays, {.ID = 404}), Error_CommanderNonePassiveInfo},
    };
    for (const auto& [name, check, expected] : cases)
        EXPECT_EQ(check.error, expected) << name;
}

TEST_F(CommandersTest, TheLastUnpaidCostDecidesTheCode)
{
    // Nothing is held, so 1000 gold and 40 of the second resource are both unpaid. Gold is on sale
    // but the later cost is not, and that one sets the code.
    const CommanderCheck check = CheckCommanderLevelup(Commander(1, 1), Sells<ResourceType::Gold>);
    EXPECT_EQ(check.error, Error_CommanderCost);
    EXPECT_THAT(AmountsOf(check.cost), ElementsAre(Amount{ResourceType::Gold, -1, 1000}, Amount{ResourceType::LvUpMet, -1, 40}));
    EXPECT_EQ(CheckCommanderLevelup(Commander(1, 1), Sells<ResourceType::LvUpMet>).error, Error_Invisible);

    // With these 40 held, gold is the last cost still unpaid, and since it is on sale the code
    // becomes Error_Invisible.
    Hold({ResourceType::LvUpMet, -1, 40});
    EXPECT_EQ(CheckCommanderLevelup(Commander(1, 1), Sells<ResourceType::Gold>).error, Error_Invisible);
}

TEST_F(CommandersTest, TiersSwitchPassivesOnAndPiecesRaiseTheirGenre)
{
    std::vector<bool> on;
    for (const auto& [index, skill] : GetCommanderSkillGroupInfo(Commander(1, 2)))
        on.push_back(skill->On);
    // Tier 2 turns on three of the four passives; the locked one still stays in the list.
    EXPECT_THAT(on, ElementsAre(true, true, true, false));
    EXPECT_THAT(GetCommanderSkillGroupInfo(Commander(1, 4)).Keys(), IsEmpty());
    EXPECT_THAT(GetCommanderSkillGroupInfo({.ID = 404, .Tier = 1}).Keys(), IsEmpty());
    EXPECT_EQ(GetPassiveSkillMaxLevel({.ID = 1}), 5);

    // Piece 1 adds 10 and piece 6 adds 12 to genre 2, while the unknown piece 404 adds nothing
    // instead of failing.
    EXPECT_EQ(GetGenereValue(Commander(1, 1, {1, 6, 404}), 2), 10 + 12);
    EXPECT_EQ(GetGenereValue(Commander(1, 1), 4), 0);
    EXPECT_EQ(GetBgmLearnEffectDesc(*GetBGMInfo(6)), "Dance +12");
}

} // namespace
