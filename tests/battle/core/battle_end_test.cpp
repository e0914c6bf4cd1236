/*
 * Checks how a battle is decided, scored and saved. The tests begin a battle from the fixture's
 * tables, set HP, turn or switches by hand, and then either play a turn or call the rule itself.
 * Dungeon rows that Begin reads have to be changed before it.
 */
#include "base/records/heroes/br_party_info.h"
#include "battle/core/battle_end.h"
#include "battle/core/star_missions.h"
#include "battle/steps/step_payloads.h"
#include "engine/core/files.h"
#include "net/transport/zip_helper.h"
#include "support/battle_test.h"

using namespace ProvingGround;
using BattleEnd = BattleTest;

TEST_F(BattleEnd, TheResultFollowsFromWhoLives)
{
    const struct {
        bool heroesLive, foesLive, moreWaves, isAlwaysWon;
        // What the mode finds at first, and what the battle holds after the turn. A cleared wave
        // is found as NextWave but leaves the battle Undecided, and isAlwaysWon turns a found
        // defeat into a victory.
        int found, result;
    } cases[] = {
        {true, true, true, false, DungeonClear::Undecided, DungeonClear::Undecided},
        {true, false, true, false, DungeonClear::NextWave, DungeonClear::Undecided},
        {false, true, true, false, DungeonClear::Lost, DungeonClear::Lost},
        {true, false, false, false, DungeonClear::Won, DungeonClear::Won},
        {false, false, false, false, DungeonClear::Lost, DungeonClear::Lost},
        {false, true, false, true, DungeonClear::Lost, DungeonClear::Won},
    };
    for (const auto& [heroesLive, foesLive, moreWaves, isAlwaysWon, found, result] : cases) {
        Dungeon().playerWin = isAlwaysWon;
        // Three monsters leave no further wave. The cut isn't undone here, so the cases with more
        // waves come first.
        if (!moreWaves)
            Dungeon().monsterList.resize(3);
        Begin();
        for (const auto& unit : battle->unitScriptList)
            SetHP(*unit, (unit->IsAlly() ? heroesLive : foesLive) ? unit->GetMaxHP() : 0);
        EXPECT_EQ(battle->mode->CheckGameEnd(*battle), found);
        PlayTurn();
        // Undecided is below zero, so the sign of the result tells whether the battle must have
        // ended.
        EXPECT_EQ(std::pair(battle->dungeonClear, battle->hasEnded), std::pair(result, result >= 0));
    }
}

TEST_F(BattleEnd, EachStarHasItsMissionAndADefeatEarnsNone)
{
    Begin();
    battle->dungeonClear = DungeonClear::Won;
    battle->currentTurn = 5;
    battle->useMana = -2;
    SetHP(Hero(Place::EBack_1), 0);
    // Type, value, and whether it passes.
    const std::tuple<int, int, bool> cases[] = {{0, 0, true}, {1, 5, true},  {1, 4, false}, {2, 1, true},  {2, 0, false},
                                                {3, 0, true}, {3, 1, false}, {4, 1, false}, {5, -2, true}, {5, -3, false},
                                                {6, 3, true}, {6, 4, false}, {7, 0, false}};
    for (const auto& [type, value, passes] : cases)
        EXPECT_EQ(CheckMissionSlot(*battle, {.missionType = type, .missionValue = value}), passes) << type << " " << value;

    // Each row is ID, type and value. Mission 1 allows no fallen hero and fails, mission 2 allows
    // five turns and passes, and 99 has no row, so only the middle bit is set.
    BMContents::Tables().dungeonMissionData = {Ref<DungeonMissionData>::Of({1, 2, 0}), Ref<DungeonMissionData>::Of({2, 1, 5})};
    Dungeon().star_1_MissionID = 1;
    Dungeon().star_2_MissionID = 2;
    Dungeon().star_3_MissionID = 99;
    EXPECT_EQ(CheckMissionClear(*battle), 0b010);
    battle->dungeonClear = DungeonClear::Lost;
    EXPECT_EQ(CheckMissionClear(*battle), 0);
}

TEST_F(BattleEnd, TwoPlayersAreComparedByDeathsThenHPLeftThenHPLost)
{
    Begin();
    const auto totals = [&](std::array<double, 2> mine, std::array<double, 2> theirs, double theirMaximum) {
        for (const auto& unit : battle->unitScriptList) {
            const auto& hp = unit->IsAlly() ? mine : theirs;
            unit->baseAbility[ToInt(EUnitAbilityType::HP)] = unit->IsAlly() ? 500 : theirMaximum;
            // The comparison serves as index: the second number goes to the unit in EFront_1, the
            // first to each of the others on its side.
            SetHP(*unit, hp[unit->position == Place::EFront_1]);
        }
        return std::array{CheckGameEndTotalLiveUnitCount(*battle), CheckGameEndTotalCurrentHP(*battle),
                          CheckGameEndTotalCurrentHPTotalHP(*battle)};
    };
    // 1 means that the own side is ahead, 0 the other and -1 a tie, but the last comparison
    // answers a tie with 2.
    EXPECT_EQ(totals({100, 0}, {100, 0}, 500), (std::array{-1, -1, 2}));
    EXPECT_EQ(totals({100, 0}, {0, 400}, 500), (std::array{1, 0, 0}));
    // With four units a side, one hero of 400 HP faces four foes of 100. The foes have more alive,
    // the HP left is equal, and the heroes have lost 1600 against 2000.
    EXPECT_EQ(totals({0, 400}, {100, 100}, 600), (std::array{0, -1, 1}));
    EXPECT_FLOAT_EQ(battle->GetHPRatio(TeamType::Ally), 0.2f);
}

TEST_F(BattleEnd, OnlyChangedSkillSwitchesAreReportedAndNoneInTheWorldArena)
{
    Begin();
    EXPECT_TRUE(GetChangedSkillSlots(*battle).empty());
    battle->userParty[1]->SetSkillOff(SkillSlot::Chain2, true);
    EXPECT_THAT(GetChangedSkillSlots(*battle), testing::ElementsAre(battle->userParty[1]));
    Dungeon().modeType = ContentsType::WorldArena;
    EXPECT_TRUE(GetChangedSkillSlots(*battle).empty());
}

TEST_F(BattleEnd, TheTestersFileHoldsTheLastSnapshot)
{
    Begin();
    SavePlayData(*battle);
    PlayTurn();
    SavePlayData(*battle);
    const auto text = Files::Read(Files::DataFolder() + "/bromworks/saveGameData.json");
    const auto packet = PlayGamePacket::Checked(FromJson<BRPlayGamePacket>(ZipHelper::UncompressToString(text.value())));
    // Both snapshots go to the same file, and turn 2 shows that the second has replaced the first.
    EXPECT_EQ(packet->Read<StartSyncAllInfo>()->currentTurn, 2);
}
