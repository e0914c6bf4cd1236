/*
 * Checks the names, models and texts under which heroes are shown. A worn skin leads to an index,
 * and the index to bundle, image and model names, unless an event locks the skin and everything
 * falls back to the hero's basic look. Model objects arrive through a stream that a helper turns
 * into a list of names. The remaining tests cover skin collections, the order of profiles and the
 * printing of stats and use conditions.
 */
#include "account/auth.h"
#include "content/rows/possessions/hero_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/heroes/looks/asset_names.h"
#include "data/rules/heroes/looks/display_names.h"
#include "data/rules/heroes/looks/objects.h"
#include "data/rules/heroes/looks/profiles.h"
#include "data/rules/heroes/looks/skins.h"
#include "data/rules/heroes/looks/stat_texts.h"
#include "data/rules/items/common_item_info.h"
#include "support/hero_rules_test.h"

namespace {

using namespace SampleHeroes;
using Stat = EUnitItemAbilityType;
using testing::ElementsAre;
using testing::IsEmpty;

// The text given with this event is the item id of the skin to lock.
constexpr std::int32_t SkinLockEvent = 8016;
constexpr std::int32_t WithoutLook = 4; // no exclusive look is made for this hero

class LooksTest : public HeroRulesTest {
protected:
    // The names of the objects that the stream gives.
    std::vector<std::string> NamesFrom(const BMUnit::ObjectStream& stream)
    {
        // The list is a local that the callback fills by reference, so the stream has to give its
        // objects while Subscribe runs.
        std::vector<std::string> names;
        stream.Subscribe(&lifetime, [&](Link<SceneObject> object) { names.push_back(object->name); });
        return names;
    }
};

TEST_F(LooksTest, ASkinChangesNamesAndModelsUntilAnEventLocksIt)
{
    const auto hero = FullyEquipped();
    // The plain record and the one with items each have their own way of finding the skin, so both
    // are asked before and after the lock.
    const auto withItems = BRUnitInfoAndItem::CreateUnitInfo(hero);
    EXPECT_EQ(hero->GetSkinIndex(), 1);
    EXPECT_EQ(withItems->GetSkinItemID(), 70001);
    // Index 1 turns Aldric's id 1 into 101 in names and images. Index -1 means no skin and keeps
    // the plain id.
    EXPECT_EQ(BMUnit::GetUnitBundleString(Aldric, 1), "units/unit_101");
    EXPECT_EQ(BMUnit::GetUnit1ChainImgString(Aldric, -1), "attackchain_1_sd");
    EXPECT_EQ(BMUnit::GetProfileDetailImage(Aldric, 1), 101);
    EXPECT_THAT(NamesFrom(BMUnit::GetUnitSD(*withItems)), ElementsAre("UnitSDP101"));

    RunEvent(SkinLockEvent, "70001");
    EXPECT_EQ(hero->GetSkinIndex(), -1);
    EXPECT_EQ(withItems->GetSkinItemID(), -1);
    // Index 1 is passed in directly here, so the lock must also hold inside the name functions and
    // not just where the worn skin is looked up.
    EXPECT_EQ(BMUnit::GetUnitProfileDetailString(Aldric, 1), "ch_1");
    EXPECT_EQ(BMUnit::GetProfileDetailImage(Aldric, 1), 1);
    EXPECT_THAT(NamesFrom(BMUnit::GetUnitSD(*withItems)), ElementsAre("UnitSDP1"));
}

TEST_F(LooksTest, AHeroWithoutARowIsNamedByItsIdAndHasNoModel)
{
    // The name is made from the id without asking for a row, but the model stream stays empty
    // instead of giving an object of that name.
    EXPECT_EQ(BMUnit::GetUnitSDBossUIPrefabString(Unknown), "UnitSDP9999");
    EXPECT_THAT(NamesFrom(BMUnit::GetUnitBossUISD(Unknown)), IsEmpty());
    EXPECT_THAT(NamesFrom(BMUnit::GetUnitBossUISD(1011)), ElementsAre("UnitSDP1011_ui"));
}

TEST_F(LooksTest, AnExclusiveLookDressesOnlyItsOwnHero)
{
    const std::vector cloak{CommonItemInfo::GetCopyInfo(60001)};
    // There are three outcomes: sp_1 for a hero who wears his own look, sp_0 for one who has a
    // look made for him but does not wear it, and default for one without any.
    EXPECT_EQ(BMUnit::GetSkin(Aldric, cloak), "sp_1");
    EXPECT_EQ(BMUnit::GetSkin(Aldric, {}), "sp_0");
    EXPECT_EQ(BMUnit::GetSkin(Maren, cloak), "sp_0");
    EXPECT_EQ(BMUnit::GetSkin(WithoutLook, cloak), "default");
    EXPECT_EQ(BMUnit::CheckSkin(Maren, cloak), 0);
}

TEST_F(LooksTest, OwnedSkinsAddUpTheirCollectionEffects)
{
    Hold({ResourceType::HeroSkin, 70001, 1});
    Hold({ResourceType::HeroSkin, 70002, 1});
    // Each of the two skins gives 30, which is why 30 remains after one of them is locked below.
    EXPECT_EQ(BMUnit::GetSkinCollectionEffectValue(SkinCollecitonEffect::ItemGradeUpCostSale), 60);
    EXPECT_EQ(BMUnit::GetSkinCollectionEffectString(70001, 1), "Extra gold from auto play 2.5%");
    EXPECT_EQ(BMUnit::GetSkinCollectionEffectString(70002, 2), "Room for scene cards +10");
    // Asking for an effect past the last one gives an empty text.
    EXPECT_EQ(BMUnit::GetSkinCollectionEffectString(70002, 3), "");

    RunEvent(SkinLockEvent, "70001");
    EXPECT_EQ(BMUnit::GetSkinCollectionEffectValue(SkinCollecitonEffect::ItemGradeUpCostSale), 30);
    // The extra gold came from the locked skin alone, so nothing is left of it although the skin
    // is still owned.
    EXPECT_EQ(BMUnit::GetSkinCollectionEffectValue(SkinCollecitonEffect::AutoPlayAddGold), 0);
}

TEST_F(LooksTest, OwnedProfilesOfEqualOrderKeepTheTablesOrder)
{
    SetTable(UnitTables, "profileInfo", R"([{"profileID": 1, "orderID": 2}, {"profileID": 2, "orderID": 1},
                                            {"profileID": 3, "orderID": 2}, {"profileID": 4, "orderID": 0}])");
    // The profiles are added in the reverse of the table's order, so 1 before 3 in the result
    // cannot come from the order of adding. Profile 4 would sort first but is not owned.
    for (const std::int32_t id : {3, 2, 1})
        Hold({ResourceType::Profile, id, 1});
    std::vector<std::int32_t> ids;
    for (const auto& profile : BMUnit::GetProfileList())
        ids.push_back(profile->profileID);
    EXPECT_THAT(ids, ElementsAre(2, 1, 3));
}

TEST_F(LooksTest, AStatIsPrintedInTheFormOfItsDefinition)
{
    // Whole numbers and whole percentages are cut off and not rounded: 12.9 gives 12 and 15.5%
    // gives 15%. Still, 0.29f is slightly below 0.29, so cutting must not turn it into 28%. A
    // value of -0.5 must print without a minus sign, and the value of PassiveSkill is an id that
    // is not shown.
    const std::tuple<Stat, float, StatText> cases[] = {
        {Stat::AP, 12.9f, {"Attack", "12"}},
        {Stat::AP, -0.5f, {"Attack", "0"}},
        {Stat::SPEED, 1234.56f, {"Speed", "1,234.6"}},
        {Stat::Armor_Ratio, 0.29f, {"Defence", "29%"}},
        {Stat::Armor_Ratio, 0.155f, {"Defence", "15%"}},
        {Stat::Precision, 0.155f, {"Precision", "15.5%"}},
        {Stat::PassiveSkill, 9201, {"Special effect", ""}},
        {Stat::Max, 1, {}},
    };
    for (const auto& [stat, value, expected] : cases) {
        const StatText text = BMUnit::GetFixStatDef(stat, value);
        EXPECT_EQ(text, expected) << text.Key << ' ' << text.Value;
    }
    EXPECT_EQ(BMUnit::GetStatDef(Stat::Armor_Ratio, 0.05f, 0.1f).Value, "5% ~ 10%");
    EXPECT_EQ(BMUnit::GetFixStatDef(*Artifact(30104, 2)).Value, "96");

    BMAuth::Unsaved().selectLanguage = ToInt(Language::French);
    // The texts have to be loaded again before the new language takes effect.
    BMString::LoadStringInfo();
    // French puts a no-break space before the percent sign.
    EXPECT_EQ(BMUnit::GetFixStatDef(Stat::Armor_Ratio, 0.29f).Value, "29\u00A0%");
    EXPECT_EQ(BMUnit::GetFixStatDef(Stat::Precision, 0.155f).Value, "15.5\u00A0%");
}

TEST_F(LooksTest, AUseConditionNamesWhomItAsksFor)
{
    // The grade is counted from 0, so 4 reads as five stars. A value with no name, or an unknown
    // kind such as -1, gives an empty text.
    const std::tuple<std::int32_t, std::int32_t, std::string_view> cases[] = {
        {1, 2, "Karven"}, {2, 5, "Fiend"}, {3, 4, "5★"}, {3, 6, ""},  {4, Maren, "Maren"},
        {4, Unknown, ""}, {5, 1, "Fire"},  {5, 0, ""},   {-1, 1, ""},
    };
    for (const auto& [kind, value, expected] : cases)
        EXPECT_EQ(BMUnit::GetUseConditionDesc(kind, value), expected) << kind << ' ' << value;
}

} // namespace
