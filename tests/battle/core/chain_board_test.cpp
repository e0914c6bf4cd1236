/*
 * Checks the board on which skill blocks are dealt, fused, placed in slots and taken back, by hand
 * and by auto play. Each test starts from the same deal for five heroes, or puts its own blocks in
 * the bar with Hold. Boards are compared as text: F1*2 is a level two block of the hero in the
 * first front place, a leading e marks a foe, and -- is an empty slot. Moves return whether they
 * were allowed, so refused ones are tested as well.
 */
#include "base/records/heroes/br_party_info.h"
#include "battle/core/unit_loading.h"
#include "data/player/player_state.h"
#include "support/battle_test.h"

using namespace ProvingGround;
using enum SkillSlot;

class ChainBoardTest : public BattleTest {
protected:
    ChainBoardTest() { Begin({.dungeonID = DungeonID, .heroes = {Knight, Archer, Mage, Healer, Rogue}, .level = 1}); }

    ChainBoard& Board() { return battle->board; }
    int Mana() const { return MyTeam().currentMana.Value(); }

    // The knight's blocks, in place of the wait bar.
    void Hold(std::vector<SkillSlot> skills, int mana)
    {
        // An empty list clears the team's bar, so that only the blocks created below are in it.
        Board().SyncChain(battle->myTeam, {});
        for (const auto skill : skills)
            Board().CreateChain(Hero(Place::EFront_1), skill);
        MyTeam().currentMana.Set(mana);
    }

    ChainBar MySlots()
    {
        auto slots = Board().PlayChainList();
        // The play list holds the slots of both teams in turn order. Empty slots of the own team
        // stay in.
        std::erase_if(slots, [&](const auto& slot) { return slot->currentTeam != battle->myTeam; });
        return slots;
    }
};

TEST_F(ChainBoardTest, FiveHeroesAreDealtAndAutoPlayedAsWorkedByHand)
{
    EXPECT_EQ(Describe(WaitBar()), "B1 F1 F2 B1 B2 B3 F1 F2");
    EXPECT_EQ(std::pair(Mana(), MyTeam().maxMana.Value()), std::pair(8, 10));

    AutoPlay(*battle, battle->myTeam);
    // B1, F1 and F2 each have two blocks in the deal. Three fusions at 1 mana take 8 down to 5,
    // and the five blocks left fill the five slots. Auto play doesn't count them in useMana, as a
    // fusion by hand does.
    EXPECT_EQ(Describe(MySlots()), "B1*2 F1*2 F2*2 B2 B3");
    EXPECT_EQ(std::pair(Mana(), battle->useMana), std::pair(5, 0));

    // By slot, then by speed; the mage is as fast as a wolf, who therefore comes first.
    Board().UpdatePlayChainList();
    EXPECT_THAT(Describe(Board().PlayChainList()), testing::StartsWith("eF1*2 B1*2 eF2 F1*2 F2*2 eB1 "));
}

TEST_F(ChainBoardTest, BlocksFuseByTheirLevelsAndTheMana)
{
    // The levels add up, and the price is the new level less one: 1 and 2 make 3 for 2 mana. A sum
    // above 3 is refused, and so is a special block, and a refused fusion costs nothing.
    const struct {
        SkillSlot drag, target;
        int mana;
        const char* bar;
        int manaLeft;
    } cases[] = {
        {Chain1, Chain1, 1, "F1*2", 0},    {Chain1, Chain1, 0, "F1 F1", 0},       {Chain2, Chain1, 2, "F1*3", 0},
        {Chain1, Chain2, 3, "F1*3", 1},    {Chain1, Chain2, 1, "F1 F1*2", 1},     {Chain2, Chain2, 9, "F1*2 F1*2", 9},
        {Chain3, Chain1, 9, "F1*3 F1", 9}, {ChainSkill, Chain1, 9, "F1*4 F1", 9},
    };
    for (const auto& [drag, target, mana, bar, manaLeft] : cases) {
        Hold({drag, target}, mana);
        Board().OnFusionChain(WaitBar()[0], WaitBar()[1]);
        // This ends the drag, without which the next case would meet an unfinished fusion.
        Board().DragFusionChainListClear();
        EXPECT_EQ(std::pair(Describe(WaitBar()), Mana()), std::pair(std::string(bar), manaLeft));
    }
}

TEST_F(ChainBoardTest, AFusionCanBeUndoneUntilTheDragEnds)
{
    // The copy keeps hold of both blocks of a fusion, so the test can still name them when the
    // board's own bar has changed.
    const ChainBar bar = WaitBar();
    // Blocks 0 and 1 belong to different heroes, B1 and F1, while 0 and 3 are both B1.
    EXPECT_FALSE(Board().OnFusionChain(bar[0], bar[1]));
    ASSERT_TRUE(Board().OnFusionChain(bar[0], bar[3]));
    EXPECT_EQ(std::pair(Mana(), battle->useMana), std::pair(7, -1));
    // Blocks 1 and 6 are both F1 and could be fused, but an open fusion holds up every one of
    // these moves.
    EXPECT_FALSE(Board().OnFusionChain(bar[1], bar[6]) || Board().Swap(bar[0], bar[1]) || Board().SetActiveChain(bar[3]));

    ASSERT_TRUE(Board().OnUnfusionChain(bar[0]));
    EXPECT_EQ(std::pair(Mana(), battle->useMana), std::pair(8, 0));
    // The dragged block comes back in its partner's place. The text of the bar can't show it, as
    // both are B1.
    EXPECT_EQ(bar[0]->waitBarChainIndex, 3);
    EXPECT_EQ(Describe(WaitBar()), "B1 F1 F2 B1 B2 B3 F1 F2");

    // The start button comes in the middle of a drag.
    ASSERT_TRUE(Board().OnFusionChain(bar[1], bar[6]));
    // Starting the turn ends the drag and keeps its fusion. After that the player's control is
    // closed, so undoing, placing and beginning again are all refused.
    OnClickStartBtn(*battle);
    EXPECT_EQ(Describe(WaitBar()), "B1 F1*2 F2 B1 B2 B3 F2");
    EXPECT_FALSE(Board().OnUnfusionChain(bar[1]) || Board().SetActiveChain(bar[1]) || Board().BeginControl());
}

TEST_F(ChainBoardTest, BlocksArePlacedReorderedAndTakenBack)
{
    // The bar closes up after each move, so index 0 is the next block each time. The sixth finds
    // all five slots full.
    for (int placed = 0; placed < 5; ++placed)
        EXPECT_TRUE(Board().SetActiveChain(WaitBar()[0]));
    EXPECT_FALSE(Board().SetActiveChain(WaitBar()[0]));
    EXPECT_EQ(Describe(MySlots()), "B1 F1 F2 B1 B2");

    EXPECT_TRUE(Board().Swap(MySlots()[0], MySlots()[2]));
    // After the swap the slots are F2 F1 B1 B1 B2. Taking back the F1 leaves a gap where it was
    // and puts the block at the end of the bar.
    EXPECT_TRUE(Board().SetWaitChain(MySlots()[1]));
    EXPECT_EQ(Describe(MySlots()), "F2 -- B1 B1 B2");
    EXPECT_EQ(Describe(WaitBar()), "B3 F1 F2 F1");
    EXPECT_THAT(Describe(Board().PlayChainList()), testing::StartsWith("F2 eF1*2 eF2 -- "));
    // Entry 1 of the play list is a foe's block, and slot 1 is the gap just made.
    EXPECT_FALSE(Board().SetWaitChain(Board().PlayChainList()[1]) || Board().SetWaitChain(MySlots()[1]));

    PlayTurn();
    EXPECT_EQ(MyTeam().realChainUseCount, 4);
    EXPECT_THAT(Describe(WaitBar()), testing::StartsWith("B3 F1 F2 F1 B1 B2 B3 F1"));
}

TEST_F(ChainBoardTest, AutoPlayHeedsManaAndTheSkillSwitches)
{
    const struct {
        // Bit n switches off skill slot n. Three blocks need 1 and then 2 mana to become level 3,
        // so 2 mana stops at level 2. With level 3 switched off, 3 mana stops there too.
        int mana, switchedOff;
        const char *slots, *left;
    } cases[] = {
        {2, 0b000, "F1*2 F1 -- -- --", ""}, {3, 0b000, "F1*3 -- -- -- --", ""},   {3, 0b100, "F1*2 F1 -- -- --", ""},
        {3, 0b110, "F1 F1 F1 -- --", ""},   {1, 0b001, "F1*2 -- -- -- --", "F1"}, {3, 0b111, "-- -- -- -- --", ""},
    };
    for (const auto& [mana, switchedOff, slots, left] : cases) {
        Hold({Chain1, Chain1, Chain1}, mana);
        // All cases run in one battle, so the slots and controlPacket are reset before auto play
        // runs again.
        Board().NextTurnCreatePlayChainList();
        MyTeam().controlPacket = false;
        battle->userParty[0]->SkillOnOff = switchedOff;
        SetSkillOnOff(*battle);
        AutoPlay(*battle, battle->myTeam);
        EXPECT_EQ(Describe(MySlots()), slots);
        EXPECT_EQ(Describe(WaitBar()), left);
    }
}

TEST_F(ChainBoardTest, SomeDungeonsHaveNoAutoPlayAndNoPriceInMana)
{
    battle->dungeonID = 60040;
    UpdateAuto(*battle, true);
    EXPECT_FALSE(battle->autoPlayOn);
    EXPECT_TRUE(Board().OnFusionChain(WaitBar()[0], WaitBar()[3]));
    // The same fusion costs 1 mana in an ordinary dungeon.
    EXPECT_EQ(Mana(), 8);
}

TEST_F(ChainBoardTest, SpecialBlocksThatAnotherClientDealsDontFillTheBar)
{
    // With another account as the room's manager, this client isn't the one that deals.
    battle->RoomManager = BMUserInfo::State().AccountID + 1;
    battle->userParty[0]->SkillOnOff = 1 << ToInt(ChainSkill);
    SetSkillOnOff(*battle);
    Hold({ChainSkill, Chain1}, 0);
    Board().NextTurnCreatePlayChainList();
    MyTeam().controlPacket = false;
    AutoPlay(*battle, battle->myTeam);
    // The special block is switched off and takes no slot, so the ordinary block moves up to the
    // first.
    EXPECT_EQ(Describe(MySlots()), "F1 -- -- -- --");
}
