/*
 * Checks what a battle is built from before and while it runs: layout, map and camera values, the
 * sides' places, slot limits, passives, monster patterns, the tutorial party and the damage meter.
 * Many lookups take no dungeon or wave but read the selected dungeon, the current wave or the
 * player's team from shared state, so the tests set that state first. Several tests replace a
 * table with a few rows, to show which value wins and what is returned when a row or column is
 * absent.
 */
#include "base/enums/battle/e_unit_position.h"
#include "base/enums/battle/team_type.h"
#include "base/enums/battle/unit_position_type.h"
#include "base/enums/battle/unit_team.h"
#include "base/enums/modes/contents_type.h"
#include "base/records/heroes/br_awaken_info.h"
#include "base/records/heroes/br_party_info.h"
#include "content/rows/dungeon_rows.h"
#include "data/player/player_state.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/battles/battle_parameters.h"
#include "data/rules/battles/battlefield.h"
#include "data/rules/battles/battlefield_layout.h"
#include "data/rules/battles/damage_meter.h"
#include "data/rules/battles/deal_meta.h"
#include "data/rules/battles/monster_pattern.h"
#include "data/rules/battles/slot_limits.h"
#include "data/rules/battles/tutorial_team.h"
#include "data/rules/battles/unit_util.h"
#include "data/rules/content_rules_test.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/heroes/lookups.h"

namespace {

using namespace BMContents;
using testing::ElementsAre;
using testing::IsEmpty;

using BattleSetup = ContentRulesTest;

// Builds a hero without any items, so its power comes from level and grade alone. The slot tests
// rely on this to get a hero weaker than the one supplied with a weapon.
Ref<BRUnitInfoAndItem> MakeHero(std::int32_t id, std::int32_t level, std::int32_t grade)
{
    const auto hero = Ref<BRUnitInfoAndItem>::Make();
    hero->ID = id;
    hero->Level = level;
    hero->Grade = grade;
    return hero;
}

TEST_F(BattleSetup, BossDungeonsChangeFieldAndMapBetweenWaves)
{
    // The first row has no third layout and a third map of 0, the second row has both. This shows
    // that an unset column keeps the values of the wave before.
    SetTable(DungeonTables, "personalBossInfo", R"([
        {"dungeonID": 25001, "ObjectDataID_2": 5, "BackgroundIMG_2": 15, "BackgroundIMG_3": 0},
        {"dungeonID": 25002, "ObjectDataID_2": 5, "BackgroundIMG_2": 15, "ObjectDataID_3": 7, "BackgroundIMG_3": 17}])");

    struct Case {
        std::int32_t dungeon, wave, layout, map;
    };
    // Wave 0 uses the dungeon's own layout and map, wave 1 the columns ending in _2 and wave 2
    // those ending in _3. So 25002 goes from 5 and 15 to 7 and 17, while 25001 still has 5 and 15
    // in wave 3. Dungeon 5 has no boss row, and its wave changes nothing.
    const Case cases[] = {{25001, 0, 1, 6},  {25001, 1, 5, 15}, {25001, 3, 5, 15},
                          {25002, 1, 5, 15}, {25002, 2, 7, 17}, {5, 2, 2, 1}};
    for (const auto& [dungeon, wave, layout, map] : cases) {
        // The layout lookup takes its wave from this shared value, while the map lookup gets it as
        // an argument; both must name the same wave.
        SetCurrentWave(wave);
        EXPECT_EQ(GetObjectDataID(dungeon), layout) << dungeon << " in wave " << wave;
        EXPECT_EQ(GetWaveMapNumber(dungeon, wave), map) << dungeon << " in wave " << wave;
    }
    // The wave is set again by each case, and layout 7 is asked for only in wave 2 of 25002. The
    // lookup then falls back to layout 1 instead of returning null.
    EXPECT_EQ(GetObjectData(25002)->ID, 1) << "layout 7 does not exist";
}

TEST_F(BattleSetup, WhatALayoutLacksHasAFallback)
{
    // One layout with one team is left, and that team lists the same place twice: the first entry
    // wins, so x is 4 and not 9. The back place and the other team are absent and get default
    // values.
    SetTable(DungeonTables, "ContentsObjectDataVer2", R"({"data": [{"ID": 1, "teamData": [{"unitTeam": 1, "posUnit": [
        {"posType": 1, "pos": {"x": 4}, "sortingLayer": 6, "unitPositionType": 2}, {"posType": 1, "pos": {"x": 9}}]}]}]})");
    // No dungeon 999 exists, yet the lookups below still find layout 1.
    BMUserInfo::State().SelectDungeon = 999;

    EXPECT_FLOAT_EQ(GetBaseControlCameraPosition().y, 1.8f);
    EXPECT_EQ(GetUnitPosition(UnitTeam::Team2p, EUnitPosition::EFront_1).x, 4);
    EXPECT_EQ(GetUnitSortingLayer(UnitTeam::Team2p, EUnitPosition::EFront_1), "SL6");
    EXPECT_EQ(GetUnitSortingLayer(UnitTeam::Team2p, EUnitPosition::EBack_1), "SL5_Unit");
    EXPECT_EQ(GetUnitPositionType(UnitTeam::Team1p, EUnitPosition::EFront_1), UnitPositionType::Right);
    EXPECT_EQ(GetTeamPosition(UnitTeam::Team1p).x, 0);

    // Now there is no layout at all, so even the last fallback is gone and fixed numbers must come
    // back. The height of the control camera is 1.8 with a bare layout but 0 without one.
    SetTable(DungeonTables, "ContentsObjectDataVer2", "{}");
    EXPECT_THAT((std::array{GetBaseUnitCameraOrthographicSize(), GetBaseCameraOthZoom(), GetBaseUnitCameraFarClipPlane(),
                            GetBaseCameraPositionZ(), GetBaseControlCameraPosition().y, GetLeftWallDist(), GetRightWallDist()}),
                ElementsAre(30, 1.85f, 1000, -7.5f, 0, -3, 3));
}

TEST_F(BattleSetup, InTheWorldArenaThePlayersSideTakesTheFirstPlaces)
{
    // A lambda, so that both places are looked up anew after the mode changes.
    const auto places = [] {
        return std::pair(GetTeamObjectData(UnitTeam::Team1p)->unitTeam, GetTeamObjectData(UnitTeam::Team2p)->unitTeam);
    };
    UnitUtil::myTeam() = UnitTeam::Team2p;
    EXPECT_EQ(places(), std::pair(UnitTeam::Team1p, UnitTeam::Team2p));

    // Only the mode changes here. The player is on Team2p in both checks, but it takes the places
    // of Team1p just in the world arena, and the opponent gets the others.
    BMUserInfo::State().SelectContents = ContentsType::WorldArena;
    EXPECT_EQ(places(), std::pair(UnitTeam::Team2p, UnitTeam::Team1p));
}

TEST_F(BattleSetup, AFixedSlotTakesItsHeroWhenItIsStrongEnough)
{
    // An empty slot is rejected, and the answer carries the hero that the slot demands, ready to
    // be put in.
    const auto [rejected, supplied] = CheckLimitSlot(4, 1, nullptr);
    ASSERT_TRUE(rejected);
    EXPECT_EQ(std::tuple(supplied->UID, supplied->ID, supplied->Level, supplied->Grade), std::tuple(-2, 6, 10, 1));
    EXPECT_EQ(supplied->itemList.size(), 1u);

    EXPECT_FALSE(CheckLimitSlot(4, 1, supplied).rejected) << "equal power is enough";
    // Same hero, level and grade as the supplied one, but without its item, so the comparison goes
    // beyond level and grade.
    EXPECT_TRUE(CheckLimitSlot(4, 1, MakeHero(6, 10, 1)).rejected) << "weaker by the weapon";
    EXPECT_TRUE(CheckLimitSlot(4, 1, MakeHero(1, 60, 5)).rejected) << "another hero";
    EXPECT_FALSE(CheckLimitSlot(4, 2, MakeHero(1, 1, 0)).rejected) << "a free position";

    // Each check must build its supplied hero afresh: lowering this one to level 1 may not show in
    // the next answer, which is level 10 again.
    supplied->Level = 1;
    EXPECT_EQ(CheckLimitSlot(4, 1, nullptr).baseUnit->Level, 10);
}

TEST_F(BattleSetup, AGroupSlotAsksForGroupAndGrade)
{
    // The rule wants the group of hero 1 and at least grade 3, so grade 3 passes and 2 fails. An
    // empty slot is allowed, unlike a fixed one, and hero 999 fails in spite of grade 5 because it
    // does not belong to the group. No single hero is demanded, so none is supplied.
    auto rule = Ref<SlotLimitInfo>::Of({.SlotID = 10, .SlotType = 2, .SlotVal1 = BMUnit::GetUnitGroup(1), .SlotVal2 = 3});

    EXPECT_FALSE(CheckLimitSlot(rule, 10, nullptr).rejected);
    EXPECT_FALSE(CheckLimitSlot(rule, 10, MakeHero(1, 1, 3)).rejected);
    EXPECT_TRUE(CheckLimitSlot(rule, 10, MakeHero(1, 1, 2)).rejected);
    EXPECT_TRUE(CheckLimitSlot(rule, 10, MakeHero(999, 1, 5)).rejected);
    EXPECT_FALSE(CheckLimitSlot(rule, 10, MakeHero(1, 1, 2)).baseUnit);

    // With another slot type the same two values no longer restrict anything, and the hero of
    // grade 2 passes.
    rule->SlotType = 3;
    EXPECT_FALSE(CheckLimitSlot(rule, 10, MakeHero(1, 1, 2)).rejected);
}

TEST_F(BattleSetup, DungeonsSetPassivesChainsAndTurns)
{
    EXPECT_THAT(GetDungeonPassive(TeamType::Ally, 500), ElementsAre(9001, 9002));
    EXPECT_THAT(GetDungeonPassive(TeamType::Enermy, 500), IsEmpty());
    EXPECT_THAT(GetDungeonPassive(TeamType::Enermy, 5003), ElementsAre(9003));
    EXPECT_THAT(GetDungeonPassive(TeamType::None, 5003), IsEmpty());

    EXPECT_EQ(std::pair(GetOrdealDungeonChainMaxCount(20005), GetOrdealDungeonChangeManaCount(20005)), std::pair(10, 3));
    EXPECT_EQ(std::pair(GetOrdealDungeonChainMaxCount(1), GetOrdealDungeonChangeManaCount(1)), std::pair(8, 2));
    EXPECT_EQ(GetCheckLimitCount(20001), 21);

    // The first call's pattern is changed and then dropped. The second call must still start from
    // 0, so the entries themselves have to be copied, not just the list that holds them.
    GetMonsterPatternCopyValue(1).front()->currentCount = 5;
    EXPECT_EQ(GetMonsterPatternCopyValue(1).front()->currentCount, 0);
}

TEST_F(BattleSetup, TheTutorialPartyHasAtMostFourPlaces)
{
    // Five rows meet four places: the slots 1, 2, 10 and 11 are filled in row order and unit 7 is
    // dropped. The unit's ID doubles as its UID, which ties a party place to its hero.
    SetTable(DungeonTables, "TutorialAITeamInfo", R"([
        {"UnitID": 3, "SkillID": 501, "EquipID_2": -1}, {"UnitID": 4}, {"UnitID": 5}, {"UnitID": 6}, {"UnitID": 7}])");
    const auto party = GetTutorialDungeonFakeParties();
    EXPECT_THAT(ColumnOf(party, &BRPartyInfo::SlotIndex), ElementsAre(1, 2, 10, 11));
    EXPECT_THAT(ColumnOf(party, &BRPartyInfo::UnitUID), ElementsAre(3, 4, 5, 6));

    const auto hero = GetTutorialDungeonFakeUnitInfoAndItems().front();
    EXPECT_THAT(ColumnOf(hero->vecAwakenInfo, &BRAwakenInfo::AwakenID), ElementsAre(501));
    EXPECT_THAT(hero->itemList, IsEmpty());
}

TEST_F(BattleSetup, TheDamageMeterSumsAllNumbersOfAPlace)
{
    // The meter keeps this very object, not a copy, so later numbers for the same place can be
    // read from it.
    const auto first = Ref<DealMeta>::Of({.team = UnitTeam::Team2p, .pos = EUnitPosition::EBack_1, .attack = 100, .shild = 1});
    AddDealMeta(first);
    // The values follow the field order of DealMeta. Team and position match the first entry, so
    // they are added to it: attack becomes 100 + 50 and shild 1 + 4. The next call differs in its
    // team and opens a second entry.
    AddDealMeta(nullptr, TeamType::Enermy, {UnitTeam::Team2p, EUnitPosition::EBack_1, 50, 2, 3, 4, 5, 6, 7});
    AddDealMeta(nullptr, TeamType::Enermy, {UnitTeam::Team1p, EUnitPosition::EBack_1, 9});

    ASSERT_EQ(dealmeta().size(), 2u);
    EXPECT_EQ(dealmeta().front().second, first);
    EXPECT_THAT((std::array{first->attack, first->def, first->heal, first->shild}), ElementsAre(150, 2, 3, 5));
    EXPECT_THAT((std::array{first->defCnt, first->healCnt, first->atkCnt}), ElementsAre(5, 6, 7));
}

} // namespace
