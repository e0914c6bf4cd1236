/*
 * Checks how hero and item tables are loaded, then walks the sample world for rows that lead
 * nowhere. The first tests put in small tables and look at how rows merge, repeat and reload. The
 * later ones take IDs from the loaded tables, so a row added to the sample world is checked
 * without a change here. A picture setter is judged by whether a fresh image gets a sprite, and
 * two of the sweeps also demand that no warning is left behind.
 */
#include "data/rules/heroes/tables.h"

#include "base/records/heroes/br_commander_info.h"
#include "content/rows/battle/motion_rows.h"
#include "content/rows/battle/skill_effect_rows.h"
#include "content/rows/battle/skill_rows.h"
#include "content/rows/possessions/awakening_rows.h"
#include "content/rows/possessions/commander_rows.h"
#include "content/rows/possessions/unit_info.h"
#include "content/texts/bm_string.h"
#include "data/rules/commanders/bgm.h"
#include "data/rules/commanders/commanders.h"
#include "data/rules/commanders/sprites.h"
#include "data/rules/heroes/abilities.h"
#include "data/rules/heroes/awakening.h"
#include "data/rules/heroes/looks/sprites.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/heroes/passives.h"
#include "data/rules/heroes/skills.h"
#include "data/rules/heroes/total_power.h"
#include "data/rules/items/items.h"
#include "data/rules/items/sets.h"
#include "data/rules/items/sprites.h"
#include "data/rules/items/tables.h"
#include "data/rules/resources.h"
#include "engine/ui/graphics/image.h"
#include "support/hero_rules_test.h"

namespace {

using namespace SampleHeroes;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class HeroTablesTest : public HeroRulesTest {
protected:
    // Whether the setter puts a sprite into a new image.
    static bool Pictures(const std::function<void(Link<Image>)>& set)
    {
        // A new image for each call keeps a sprite from an earlier setter from making a later
        // check pass.
        const auto image = Build(R"({"Image": {}})")->Get<Image>();
        set(image);
        return static_cast<bool>(image->GetSprite());
    }
};

TEST_F(HeroTablesTest, TheListsOfItemsMergeIntoTheDefinitions)
{
    // Item 1 has a row in all three tables, and the first two disagree on its itemType, 1 against
    // 3. The loaded item has to keep the name from itemDef and the stats of the other two.
    LayTable(UnitTables, "itemDef", R"([{"itemID": 1, "nameID": 11, "itemType": 1}, {"itemID": 70001, "itemType": 2}])");
    LayTable(UnitTables, "itemList", R"([{"itemID": 1, "itemType": 3, "stat_Type_1": 3, "stat_Type_2": -1, "UniqueStat": 404}])");
    SetTable(UnitTables, "runeList", R"([{"runeID": 1, "stat_Type_1": 5, "stat_Type_2": -1, "stat_Type_3": -1}, {"runeID": 2}])");

    const auto item = BMUnit::GetItemInfo(1);
    EXPECT_EQ(item->itemType, EItemType::Weapon);
    EXPECT_EQ(item->nameID, 11);
    // UniqueStat 404 leads to no effect here, and the item still loads, with an empty list.
    EXPECT_THAT(item->UniqueStatEffect, IsEmpty());
    std::vector<std::int32_t> stats;
    for (const StatEffect& stat : item->statEffect)
        stats.push_back(ToInt(stat.stat_Type));
    // A stat type of -1 is skipped, but a column left out reads as 0 and counts as a stat.
    // itemList gives 3, skips -1 and adds 0 for its absent stat_Type_3; runeList then gives 5 and
    // skips two.
    EXPECT_THAT(stats, ElementsAre(3, 0, 5));
    EXPECT_EQ(BMUnit::GetItemType(2), EItemType::Rune);
    EXPECT_EQ(BMUnit::GetItemType(70001), EItemType::Skin);
}

TEST_F(HeroTablesTest, ARepeatedKeyStopsTheLoadExceptAmongSkills)
{
    // Of two rows for skill 1 the later decides, since the first sets no alramStringID.
    SetTable(UnitTables, "SkillData", R"({"skill": [{"skillID": 1}, {"skillID": 1, "alramStringID": 7}]})");
    EXPECT_EQ(BMUnit::GetUnitSkillInfo(1)->alramStringID, 7);
    // In itemDef the same repetition throws, and the message must name the table so that the
    // faulty data can be found.
    EXPECT_THAT([] { SetTable(UnitTables, "itemDef", R"([{"itemID": 1}, {"itemID": 1}])"); },
                testing::ThrowsMessage<TableError>(HasSubstr("itemDef")));
}

TEST_F(HeroTablesTest, LoadingAgainDoublesNothing)
{
    // The power draws on the loaded tables, so rows added a second time to lists kept from the
    // first load would show as a different number.
    const double power = BMUnit::GetTotalPower(FullyEquipped());
    RunToEnd(BMUnit::LoadUnitInfo());
    EXPECT_EQ(BMUnit::GetTotalPower(FullyEquipped()), power);
}

TEST_F(HeroTablesTest, EveryUnitOfTheSampleWorldHasItsStatsSkillsAndPictures)
{
    for (const auto& row : BMUnit::GetUnitInfoList()) {
        SCOPED_TRACE(row->UnitID);
        const auto unit = BMUnit::BRResourceToInfo(BRResourceInfo(ResourceType::Unit, row->UnitID, -1, 1));
        // Set before the power, skills and passives are read below, so that whatever they take
        // from awakening is covered too.
        unit->vecAwakenInfo = BMUnit::GetUnitAwakenTestPartsInfo(unit->ID);
        EXPECT_GT(BMUnit::GetTotalPower(unit), 100);
        if (row->IsHero) {
            // Base HP is looked up for four classes, not just for the one the unit was built with.
            for (const EUnitClass rareness : {EUnitClass::A, EUnitClass::S, EUnitClass::SS, EUnitClass::SSS})
                EXPECT_GT(BMUnit::GetUnitBaseStat(unit->ID, ToInt(rareness), EUnitAbilityType::HP), 0);
            EXPECT_TRUE(Pictures([&](auto image) { BMUnit::SetUnitProfile(unit->ID, image); }));
            EXPECT_TRUE(Pictures([&](auto image) { BMUnit::SetUnitProfileDetailBack(*unit, image); }));
            EXPECT_TRUE(Pictures([&](auto image) { BMUnit::SetUnit1ChainImg(unit->ID, -1, image); }));
            EXPECT_TRUE(Pictures([&](auto image) { BMUnit::SetUnitSpecialChainImg(unit->ID, -1, image); }));
            EXPECT_TRUE(Pictures([&](auto image) { BMUnit::GetUnitHeroDungeonImage(unit->ID, image); }));
            EXPECT_TRUE(Pictures([&](auto image) { BMUnit::SetHerodungeonUnitBackground(row->GroupID, image); }));
        }
        EXPECT_TRUE(Pictures([&](auto image) { BMUnit::SetUnitRoleTypeIcon(row->RoleType, image); }));
        EXPECT_TRUE(Pictures([&](auto image) { BMUnit::SetUnitElementIcon(row->ElementID, image); }));
        EXPECT_NE(BMString::GetString(row->NameID), "");
        EXPECT_TRUE(Pictures([&](auto image) { BMUnit::SetUnitProfileLong(*unit, image); }));
        EXPECT_TRUE(Pictures([&](auto image) { BMUnit::SetUnitChainImg(unit->ID, -1, image); }));
        for (const auto& [slot, skill] : BMUnit::GetSkillList(*unit)) {
            // A MotionID of 0 needs no row; other values must be found.
            for (const auto& group : BMUnit::GetUnitSkillInfo(skill->skill_ID)->skill)
                EXPECT_TRUE(group->MotionID == 0 || BMUnit::GetMotionInfo(group->MotionID));
            EXPECT_TRUE(Pictures([&](auto image) { BMUnit::SetSkillIcon(UnitSkillType::ChainSkill, skill->skill_ID, image); }));
        }
        for (const auto& [slot, passive] : BMUnit::GetPassiveList(*unit))
            EXPECT_TRUE(BMUnit::GetPassive(passive->passive_ID) && BMUnit::GetPassiveInfo(passive->passive_ID));
    }
    // A lookup that warns and still yields some picture would pass the checks above, so the
    // warnings are checked as well.
    EXPECT_THAT(TakeWarnings(), IsEmpty());
}

TEST_F(HeroTablesTest, EveryGradeRoleStatBuffAndSlotOfTheSampleWorldHasItsIcon)
{
    for (const auto& [grade, row] : BMUnit::heroTables->gradeTable) {
        EXPECT_TRUE(Pictures([&](auto image) { BMUnit::SetUnitGradeIconString(grade, image); }));
        EXPECT_TRUE(Pictures([&](auto image) { BMUnit::SetGradeSkillCoverSprite(grade, image); }));
        EXPECT_TRUE(Pictures([&](auto image) { BMUnit::SetGradeSprite(static_cast<EGrade>(grade), image); }));
    }
    for (const auto& [type, row] : BMUnit::heroTables->unitAwakenRoleStatInfo) {
        const auto stat = static_cast<RoleStatPointType>(type);
        EXPECT_TRUE(Pictures([&](auto image) { BMUnit::SetAwakenSlotRoleTypeIcon(stat, image); }));
        EXPECT_TRUE(Pictures([&](auto image) { BMUnit::SetAwakenSlotStatIcon(stat, image); }));
    }
    for (const auto& [type, row] : BMUnit::heroTables->unitBuffDef)
        EXPECT_TRUE(Pictures([&](auto image) { BMUnit::SetBuffIcon(ToInt(type), image); }));
    // The loop counts through the numeric values of the enum, so a type placed after
    // SceneCardSlot3 would not be covered.
    for (std::int32_t kind = ToInt(EItemType::Weapon); kind <= ToInt(EItemType::SceneCardSlot3); ++kind) {
        const auto slot = static_cast<EItemType>(kind);
        // Accessories is the one type in this range without a picture, and the comparison also
        // fails if it gains one.
        EXPECT_EQ(Pictures([&](auto image) { BMUnit::SetItemTypeImg(slot, image); }), slot != EItemType::Accessories);
    }
    EXPECT_THAT(TakeWarnings(), IsEmpty());
}

TEST_F(HeroTablesTest, EveryItemAndCommanderOfTheSampleWorldHasItsNameAndIcon)
{
    for (const auto& [id, item] : BMUnit::itemTables->itemInfo) {
        // These only carry a monster's passive, and are never shown.
        if (id >= 69'000 && id < 70'000)
            continue;
        SCOPED_TRACE(id);
        // Name and icon share one key, whose resource type depends on the item type, so a wrong
        // mapping in CheckItemRsourceType shows up here.
        const auto key = Type3Key::GetKey(BMUnit::CheckItemRsourceType(item->itemType), id);
        EXPECT_NE(BMResource::GetResourceName(key.Type1, key.Type2, key.Type3), "");
        EXPECT_TRUE(Pictures([&](auto image) { BMResource::SetIconImg(key, ResourceIconScaleType::medium, image); }));
    }
    EXPECT_TRUE(Pictures([](auto image) { BMUnit::SetArtifactSetIconImage(30103, image); }));
    EXPECT_FALSE(Pictures([](auto image) { BMUnit::SetArtifactSetIconImage(30151, image); }));
    // 50007 is bound to one hero and has something to picture; 50005 asks for a grade, and the
    // image stays empty.
    EXPECT_TRUE(Pictures([](auto image) { BMUnit::SetUseCondition(50007, image); }));
    EXPECT_FALSE(Pictures([](auto image) { BMUnit::SetUseCondition(50005, image); }));

    for (const auto& row : BMCommander::GetCommanderList())
        for (const auto& [index, skill] : BMCommander::GetCommanderSkillGroupInfo({.ID = row->CommanderID, .Tier = 3})) {
            EXPECT_NE(BMString::GetString(skill->NameID), "");
            EXPECT_TRUE(Pictures([&](auto image) { BMCommander::SetSkillIcon(index, skill->ID, image); }));
        }
    for (const auto& bgm : BMCommander::GetBgmList())
        EXPECT_TRUE(Pictures([&](auto image) { BMCommander::SetBgmIconSprite(bgm->BgmID, image); }));
}

} // namespace
