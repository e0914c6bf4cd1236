/*
 * Tests the rules for scene cards: levels, use as material, equipping, skills and prices. A card's
 * level is worked out from its experience, so the cases give experience, while the skill grade is
 * a number of its own that duplicates raise. CheckSceneCardLevelup judges one more material card
 * against the target and the cards already chosen.
 */
#include "data/rules/items/scene_cards.h"

#include "data/rules/heroes/skills.h"
#include "support/hero_rules_test.h"

namespace {

using namespace SampleHeroes;
using enum BMError;

// A grade-1 card: levels 2 to 5 at 100, 300, 600 and 1000 experience, skill grades up to 2, worth 50 as material.
constexpr std::int32_t Plain = 50001;
// A grade-2 card, worth 100.
constexpr std::int32_t Road = 50002;

class SceneCardsTest : public HeroRulesTest {};

TEST_F(SceneCardsTest, TheLevelFollowsFromTheExperience)
{
    EXPECT_EQ(BMUnit::GetSceneCardLevel(*Card(Plain, 99)), 1);
    EXPECT_EQ(BMUnit::GetSceneCardLevel(*Card(Plain, 100)), 2);
    EXPECT_EQ(BMUnit::GetSceneCardLevel(*Card(Plain, 50000)), 5);
    // Grade 9 has no level rows, which gives 0 instead of level 1.
    EXPECT_EQ(BMUnit::GetSceneCardLevel(9, 100), 0);
    // This is the total at which the next level starts, not the 200 still missing; at the top it
    // is 0.
    EXPECT_EQ(BMUnit::GetSceneCardLevelUpExp(*Card(Plain, 100)), 300);
    EXPECT_EQ(BMUnit::GetSceneCardLevelUpExp(*Card(Plain, 1000)), 0);

    // A level or a skill grade left to gain is enough; the card is refused when both are full.
    EXPECT_TRUE(BMUnit::CheckSceneCardEnhance(*Card(Plain, 999, 2)));
    EXPECT_TRUE(BMUnit::CheckSceneCardEnhance(*Card(Plain, 1000, 1)));
    EXPECT_FALSE(BMUnit::CheckSceneCardEnhance(*Card(Plain, 1000, 2)));
}

TEST_F(SceneCardsTest, MaterialIsRefusedWhenItWouldAddNothing)
{
    const auto worn = Card(Road);
    worn->EquipUnitUID = 1;
    // The chosen Road with 200 experience counts for 200 in all, not 300: from 799 the target gets
    // to 999, from 800 it is full. A duplicate still helps then, by raising the skill. A target
    // full on both counts gets None here; it is CheckSceneCardEnhance that refuses it. In the last
    // case 2,147,483,647 plus material must not wrap to a low value.
    const struct {
        const char* name;
        Ref<BRSceneCard> target;
        std::vector<Ref<BRSceneCard>> chosen;
        Ref<BRSceneCard> added;
        BMError expected;
    } cases[] = {
        {"worn material", Card(Unknown), {}, worn, Error_CheckSceneCardLevelupEquip},
        {"unknown target", Card(Unknown), {}, Card(Road), Error_CheckUpgradeItemNoneUpgradeItemInfo},
        {"unknown material", Card(Plain), {Card(Unknown)}, Card(Road), Error_CheckSceneCardLevelupNonePreMaterialInfo},
        {"one short of the top", Card(Plain, 799), {Card(Road, 200)}, Card(Road), None},
        {"level full", Card(Plain, 800), {Card(Road, 200)}, Card(Road), Error_CheckSceneCardMaxLevelOnlyDuplicateCard},
        {"level full, duplicate", Card(Plain, 800), {Card(Road, 200)}, Card(Plain), None},
        {"skill full", Card(Plain, 0, 1), {Card(Plain)}, Card(Road), None},
        {"skill full, duplicate",
         Card(Plain, 0, 1),
         {Card(Plain)},
         Card(Plain),
         Warning_CheckSceneCardMaxSkillLevelAddDuplicateCard},
        {"both full", Card(Plain, 1000, 2), {}, Card(Road), None},
        {"experience at its limit",
         Card(Plain, 2'147'483'647),
         {Card(Road)},
         Card(Road),
         Error_CheckSceneCardMaxLevelOnlyDuplicateCard},
    };
    for (const auto& [name, target, chosen, added, expected] : cases)
        EXPECT_EQ(BMUnit::CheckSceneCardLevelup(*target, chosen, *added), expected) << name;
}

TEST_F(SceneCardsTest, EquippingNamesTheConditionThatFails)
{
    const auto maren = Hero(Maren, 1, 0, 2);
    maren->vecSceneCardInfo = {Card(Plain)};
    Wear(*maren, EItemType::SceneCardSlot1, Plain);
    Wear(*maren, EItemType::ArtifactWeapon, Plain); // an artifact whose uid is also the card's

    constexpr EItemType First = EItemType::SceneCardSlot1;
    constexpr EItemType Second = EItemType::SceneCardSlot2;
    // Plain may go back into the slot that holds it, but not into the second slot as well.
    const std::tuple<std::int32_t, EItemType, BMError> cases[] = {
        {Plain, First, None},
        {Plain, Second, Error_CheckSceneCardEquipSameID},
        {Unknown, First, Error_CheckSceneCardEquipNoneInfo},
        {50008, Second, Error_CheckSceneCardEquipSlot},
        {50006, Second, Error_CheckSceneCardEquipConditionFailUnitForce},
        {50003, First, Error_CheckSceneCardEquipConditionFailUnitClass},
        {50005, First, Error_CheckSceneCardEquipConditionFailUnitGrade},
        {50007, First, Error_CheckSceneCardEquipConditionFailUnitID},
        {50004, First, Error_CheckSceneCardEquipConditionFailElement},
    };
    for (const auto& [id, slot, expected] : cases)
        EXPECT_EQ(BMUnit::CheckSceneCardEquip(slot, *maren, *Card(id)), expected) << id;

    // The grade was all that kept 50005 from Maren. A hero without a row then gets the same code
    // as an unknown card.
    maren->Grade = 3;
    const auto card = Card(50005);
    EXPECT_EQ(BMUnit::CheckSceneCardEquip(First, *maren, *card), None);
    EXPECT_EQ(BMUnit::CheckSceneCardEquip(First, *Hero(Unknown), *card), Error_CheckSceneCardEquipNoneInfo);
    card->EquipUnitUID = 1;
    EXPECT_EQ(BMUnit::CheckSceneCardEquip(First, *maren, *card), Error_CheckSceneCardEquipUsed);
}

TEST_F(SceneCardsTest, ACardCarriesAPassiveOrASpecialSkillNeverBoth)
{
    SetTable(UnitTables, "sceneCardSkill", R"([{"itemID": 50001, "skillType": 1, "skillID": 9110},
                                               {"itemID": 50002, "skillType": 2, "skillID": 100104}])");
    // skillType decides which function answers, 1 for the passive and 2 for the special skill; the
    // other gives -1.
    EXPECT_EQ(BMUnit::GetSceneCardPassveID(Plain, 0), 9110);
    EXPECT_EQ(BMUnit::GetSceneCardSpecialID(Plain, 0), -1);
    EXPECT_EQ(BMUnit::GetSceneCardPassveID(Road, 0), -1);
    EXPECT_EQ(BMUnit::GetSceneCardSpecialID(Road, 0), 100104);

    const auto hero = Hero(Aldric);
    hero->vecSceneCardInfo = {Card(Plain), Card(Road)};
    // Plain comes first but has no special skill, so the search goes on to Road.
    EXPECT_EQ(BMUnit::GetSpecialSkillSceneCard(*hero), hero->vecSceneCardInfo[1]);
}

TEST_F(SceneCardsTest, PricesSkipMissingRowsAndDoNotWrap)
{
    const std::vector cards{Card(Plain, 100), Card(Plain), Card(Unknown)};
    EXPECT_EQ(BMUnit::GetSellSceneCardPrice(cards), 600);
    SetTable(UnitTables, "sceneCardLevelInfo", R"([{"grade": 1, "level": 1, "gold": 2000000000}])");
    // Two cards at 2,000,000,000 exceed 32 bits, and the sum stops at the limit, unlike the sell
    // price of artifacts, which comes back in full.
    EXPECT_EQ(BMUnit::GetSceneCardLevelUpGold(cards), std::numeric_limits<std::int32_t>::max());
}

} // namespace
