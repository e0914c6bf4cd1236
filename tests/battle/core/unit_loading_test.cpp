/*
 * Begins battles from changed dungeon rows and player state and checks which units stand on the
 * field, at what level and with what HP. A test writes its tables and records first and begins
 * afterwards, because loading reads them; a new Begin then loads the units afresh from whatever
 * the records hold by that time. The HP rules are run through a small battle mode that hands a
 * unit to one chosen function.
 */
#include "base/records/dungeons/br_alien_dungeon_info.h"
#include "base/records/dungeons/br_alien_mon_info.h"
#include "base/records/dungeons/br_event_dungeon_info.h"
#include "base/records/dungeons/br_event_dungeon_mon_info.h"
#include "base/records/dungeons/br_heart_heater_info.h"
#include "base/records/dungeons/br_heart_heater_unit_info.h"
#include "battle/core/start_hp.h"
#include "content/rows/dungeon_rows.h"
#include "data/player/modes/user_dimension_gap_info.h"
#include "data/player/player_state.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/player/records/dungeon_repeat_play.h"
#include "data/player/records/unit_state_save_data.h"
#include "support/battle_test.h"
#include "support/running_events.h"

using namespace ProvingGround;

namespace {

// The rule is a template argument, so a test picks it by type, as in KeepingHP<StartHP::Alien>,
// and the mode needs no state.
template<auto StartHPOf> struct KeepingHP : BattleMode {
    void CreatePlayUnit(BasePlayUnit& unit) override { StartHPOf(unit); }
};

} // namespace

using UnitLoadingTest = BattleTest;

TEST_F(UnitLoadingTest, EachWaveDrawsOneOfItsLineUps)
{
    // A set drops repeats, so its size is the number of different draws over the 40 seeds.
    std::set<std::vector<int>> lineUps;
    for (std::int32_t seed = 0; seed < 40; ++seed) {
        battle = Fight(seed).Begin();
        // Whatever the seed, eight units stand on the field and eight wait.
        ASSERT_EQ(std::pair(battle->unitScriptList.size(), battle->waitUnitScriptList.size()), std::pair(8ul, 8ul));
        std::vector<int> drawn;
        // Only the enemy at EBack_2 is noted, so a change elsewhere in the wave does not count as
        // another line-up.
        for (const auto& unit : battle->unitList)
            if (unit->IsEnermy() && unit->position == Place::EBack_2)
                drawn.push_back(unit->unitInfo->ID);
        lineUps.insert(drawn);
    }
    EXPECT_GT(lineUps.size(), 2u);
}

TEST_F(UnitLoadingTest, ADungeonPutsItsOwnHeroIntoALimitedSlot)
{
    // This number has to equal the ID given to the rule below, which is how the dungeon finds it.
    Dungeon().slotLimitInfo = 1;
    const auto rule = Ref<SlotLimitInfo>::Make();
    rule->ID = rule->SlotType = rule->SlotVal2 = 1;
    rule->SlotID = ToInt(Place::EFront_2);
    rule->SlotVal1 = Rogue;
    rule->SlotVal3 = 0;
    rule->SlotVal4 = rule->slotUseGrade = rule->slotUseAwake1 = rule->slotUseAwake2 = rule->slotUseAwake3 = -1;
    // Replaces the whole table, and must come before Begin, which places the heroes.
    BMContents::Tables().slotLimitInfo = {rule};
    Begin();
    EXPECT_EQ(std::pair(Hero(Place::EFront_1).unitInfo->ID, Hero(Place::EFront_2).unitInfo->ID), std::pair(+Knight, +Rogue));
}

TEST_F(UnitLoadingTest, TheRequestToSkipHoldsForOneBattleAndAFastRepeatOnlyForBosses)
{
    BMUserInfo::State().SkipBattle = true;
    // The count is left at 3 for all three battles, so the unskipped second one shows that it has
    // no effect in an ordinary dungeon.
    BMUserInfo::State().dungeonRepeatFastPlayInfo->repeatCount = 3;
    EXPECT_TRUE(Fight().Begin()->skipBattle);
    // The first battle has used up the request, although nothing here resets it.
    EXPECT_FALSE(Fight().Begin()->skipBattle);
    Dungeon().modeType = ContentsType::BossDungeon;
    EXPECT_TRUE(Fight().Begin()->skipBattle);
}

TEST_F(UnitLoadingTest, AgainstAWorldBossManaStaysFullAndTheBarShrinksWithTheTeam)
{
    Dungeon().modeType = ContentsType::AlienSpecialDungeon;
    Dungeon().alienType = AlienType::WORLD_BOSS;
    Begin();
    MyTeam().ChangeMana(-8);
    // With these two at zero only EBack_1 and EFront_2 remain, so the four places of the bar are
    // B1 F2, twice over.
    SetHP(Hero(Place::EFront_1), 0);
    SetHP(Hero(Place::EBack_2), 0);
    PlayTurn();
    EXPECT_EQ(std::pair(MyTeam().currentMana.Value(), Describe(WaitBar())), std::pair(8, std::string("B1 F2 B1 F2")));
}

TEST_F(UnitLoadingTest, HeroesOfTheTowerAndMonstersOfAnEventKeepTheirWounds)
{
    auto& player = BMUserInfo::State();
    // Three cases: the Knight is stored with 0 HP and starts fallen, the Archer resumes at 12.5,
    // and the Mage has no entry, so a full one is written for him.
    player.unitLocalSaveData[Knight] = Ref<UnitStateSaveData>::Of({0});
    player.unitLocalSaveData[Archer] = Ref<UnitStateSaveData>::Of({12.5});
    Fight().Prepare();
    Begin(std::make_unique<KeepingHP<StartHP::TrainingTower>>());
    EXPECT_TRUE(Hero(Place::EFront_1).isViewDie);
    EXPECT_EQ(Hero(Place::EFront_2).currentHP, 12.5);
    EXPECT_EQ(player.unitLocalSaveData.Get(Mage)->currentHP, Hero(Place::EBack_1).GetMaxHP());
    EXPECT_EQ(MyTeam().ChainUseCount, 3);

    const auto stored = player.EventDungeonInfo[DungeonID] = Ref<BREventDungeonInfo>::Make();
    // The numbers are position, HP and full HP. The second monster's values lie above the 32-bit
    // limit of 2,147,483,647 and must arrive uncut.
    stored->vecMonInfo = {Ref<BREventDungeonMonInfo>::Of({1, 0, 7000}),
                          Ref<BREventDungeonMonInfo>::Of({2, 5'000'000'000, 6'000'000'000})};
    Begin(std::make_unique<KeepingHP<StartHP::EventDungeon>>());
    EXPECT_TRUE(Foe(Place::EFront_1).IsDie());
    EXPECT_EQ(std::pair(Foe(Place::EFront_2).currentHP, Foe(Place::EFront_2).GetMaxHP()), std::pair(5e9, 6e9));
    // No record names this position, so the monster keeps the 1500 HP it has by itself.
    EXPECT_EQ(Foe(Place::EBack_1).currentHP, 1500);
}

TEST_F(UnitLoadingTest, ModesTakeTheHPThatTheServerKeepsForThem)
{
    auto& player = BMUserInfo::State();
    Begin();
    // Hero records are found by UID, which is known only once a battle has loaded the team.
    const auto knight = Hero(Place::EFront_1).unitInfo->UID;
    const auto hpOf = [](const BasePlayUnit& unit) { return std::tuple(unit.currentHP, unit.GetMaxHP(), unit.IsDie()); };

    // The record has 40 HP left and its flag set; the flag decides.
    player.heartHeaterInfo->vecUnitInfo = {Ref<BRHeartHeaterUnitInfo>::Of({knight, 40, 0, true})};
    player.heartHeaterInfo->vecCurrMonsterInfo = {Ref<BRHeartHeaterUnitInfo>::Of({2, 70})};
    Begin(std::make_unique<KeepingHP<StartHP::HeartHeater>>());
    EXPECT_TRUE(Hero(Place::EFront_1).IsDie()) << "by its flag, not by its HP";
    EXPECT_EQ(Foe(Place::EFront_2).currentHP, 70);
    // The stored 70 HP belong to the wave on the field. Waiting units passed through the same
    // function must keep a full bar, which is 1.
    for (const auto& later : battle->waitUnitScriptList) {
        StartHP::HeartHeater(*later);
        EXPECT_EQ(later->GetFillAmountHP(), 1);
    }

    // Heroes are keyed by UID, monsters by dungeon and position together. The monster at position
    // 1 has no entry and lives, while the one at 2 is stored with 0 and falls.
    player.dimensionInfo->DungeonID = DungeonID;
    (player.dimensionInfo->unitInfo[knight] = Ref<DimensionGapUnitInfo>::Make())->HP = 40;
    (player.dimensionInfo->monsterInfo[Type3Key::GetKey(DungeonID, 2)] = Ref<DimensionGapStageMonsterInfo>::Make())->HP = 0;
    Begin(std::make_unique<KeepingHP<StartHP::DimensionGap>>());
    EXPECT_EQ(Hero(Place::EFront_1).currentHP, 40);
    EXPECT_EQ(std::pair(Foe(Place::EFront_1).IsDie(), Foe(Place::EFront_2).IsDie()), std::pair(false, true));
    // A stored value above the present maximum is cut down to it.
    player.dimensionInfo->unitInfo[knight]->HP = 1'000'000;
    Begin(std::make_unique<KeepingHP<StartHP::DimensionGap>>());
    EXPECT_EQ(Hero(Place::EFront_1).currentHP, Hero(Place::EFront_1).GetMaxHP()) << "his maximum has fallen since";

    player.selectAlienInfo = Ref<BRAlienDungeonInfo>::Make();
    // Here a missing entry means the opposite of the mode before: the monster at position 1 is not
    // listed and counts as dead.
    player.selectAlienInfo->vecMonInfo = {Ref<BRAlienMonInfo>::Of({.Pos = 2, .HP = 70, .InitHP = 900})};
    Begin(std::make_unique<KeepingHP<StartHP::Alien>>());
    EXPECT_EQ(hpOf(Foe(Place::EFront_2)), std::tuple(70, 900, false));
    EXPECT_TRUE(Foe(Place::EFront_1).IsDie());
}

TEST_F(UnitLoadingTest, AnEventPutsBothSidesOfTheTagArenaOnOneLevel)
{
    RunEvent(5022, "3");
    // The ordinary dungeon is the counter-check. Both sides of the comparison are booleans, so
    // there no unit may have level 3, and in the arena each must.
    for (const auto mode : {ContentsType::Dungeon, ContentsType::TagArenaAttack}) {
        Dungeon().modeType = mode;
        Begin();
        for (const auto& unit : battle->unitList)
            EXPECT_EQ(unit->unitInfo->Level == 3, mode == ContentsType::TagArenaAttack) << unit->LogName();
    }
}
