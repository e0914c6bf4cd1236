/*
 * Plays the block panel with a simulated finger: taps, long presses, drags that fuse or reorder
 * blocks, and touches on units. The fixture opens a battle to control, and its helpers turn the
 * panel into short strings such as "1 2 3+ _". Hold, Slide and Release share the finger's position
 * and must come in that order. Blocks are addressed by their place from the left at the moment of
 * the call, so an index means another block after each move.
 */
#include "battle/core/control_step.h"
#include "battle/core/play_base_team.h"
#include "battle/scene/bars/unit_info_ui.h"
#include "battle/scene/panel/play_chain2.h"
#include "battle/scene/panel/play_control_pannel2.h"
#include "battle/scene/panel/play_control_pannel_skill_tip.h"
#include "battle/units/base_play_unit.h"
#include "battle/view/unit_figure.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/battles/battle_parameters.h"
#include "framework/popups/popup_box_arg.h"
#include "tests/battle/scene/battle_scene_test.h"

namespace {

// A screen pixel is a unit of the canvas here, and wait blocks stand 125 apart.
class ChainGesturesTest : public BattleSceneTest {
protected:
    ChainGesturesTest() { OpenToControl(); }

    // The player's blocks as they are seen from left to right: the hero's id, and a "+" for each fusion.
    std::string Seen(const PlayControlPannel2::Chains& chains) const
    {
        // The skill level's number is the number of plus signs: a hero 3 fused once reads as "3+",
        // and a slot without a unit as "_".
        Trace seen;
        for (const auto& chain : Mine(chains)) {
            const ChainBlock& block = *chain->block;
            seen(block.playUnit ? std::to_string(block.playUnit->unitInfo->ID) + std::string(ToInt(block.currentChainSkill), '+')
                                : "_");
        }
        return seen.Take();
    }

    // Takes the list by value, so filtering and sorting leave the caller's list alone. The sort by
    // X is needed because places are counted as the player sees them.
    PlayControlPannel2::Chains Mine(PlayControlPannel2::Chains chains) const
    {
        std::erase_if(chains,
                      [](const auto& chain) { return !chain->IsShown() || chain->block->currentTeam != UnitTeam::Team1p; });
        SortBy(chains, [](const auto& chain) { return chain->X(); });
        return chains;
    }

    std::string Hand() const { return Seen(scene->pannel->WaitChains()); }
    std::string Slots() const { return Seen(scene->pannel->ActiveChains()); }
    Vec2 InHand(int index) const { return SimulatedInput::CenterOf(Mine(scene->pannel->WaitChains())[index]->Object()); }
    Vec2 InSlots(int index) const { return SimulatedInput::CenterOf(Mine(scene->pannel->ActiveChains())[index]->Object()); }
    std::int32_t Mana() const { return scene->battle->GetBaseTeam(UnitTeam::Team1p)->currentMana.Value(); }

    void Hold(Vec2 point) { SimulatedInput::Down(finger = point); }

    // Moves relative to where the finger is, in 25 steps with a frame after each, so that the
    // panel notices the blocks passed on the way. A way of 375 makes steps of 15.
    void Slide(Vec2 way)
    {
        const Vec2 start = finger;
        for (int step = 1; step <= 25; ++step) {
            SimulatedInput::Move(finger = start + way * (float(step) / 25));
            Frames();
        }
    }

    void Release()
    {
        SimulatedInput::Up(finger);
        Pass(0.3);
    }

    // A tenth of a second counts as a tap, while the 0.25 used in the first test already counts as
    // a long press.
    void Press(Vec2 point, double seconds = 0.1)
    {
        Hold(point);
        Pass(seconds);
        Release();
    }

    Vec2 finger;
};

TEST_F(ChainGesturesTest, ATapPlacesABlockOrGivesItBackAndALongPressOnlyExplainsIt)
{
    ASSERT_EQ(Hand(), "3 1 2 3 4 5 1 2");
    Hold(InHand(1));
    Pass(0.25);
    EXPECT_TRUE(scene->pannel->skillTip->IsShown());
    EXPECT_FALSE(scene->controls->startTurn->IsShown());
    Release();
    EXPECT_EQ(Slots(), "_ _ _ _ _");
    EXPECT_FALSE(scene->pannel->skillTip->IsShown());

    // The hand closes up after each tap, so index 1 meets 1, 2, 3, 4 and 5 in turn. The sixth tap
    // meets the second 1, which stays.
    for (int count = 0; count < 6; ++count)
        Press(InHand(1));
    EXPECT_EQ(Slots(), "1 2 3 4 5");
    EXPECT_EQ(Hand(), "3 1 2") << "the sixth finds no slot";

    // The block given back joins the right end of the hand, and its slot stays open between the
    // others.
    Press(InSlots(1));
    EXPECT_EQ(Slots(), "1 _ 3 4 5");
    EXPECT_EQ(Hand(), "3 1 2 2");
}

TEST_F(ChainGesturesTest, ADraggedBlockPassesOthersFusesWithItsOwnAndPartsAgain)
{
    Hold(InHand(0));
    // Three places of 125 take the first 3 past 1 and 2 onto the next 3. The fusion costs one
    // mana, 8 to 7.
    Slide({375, 0});
    EXPECT_EQ(Hand(), "1 2 3+ 4 5 1 2");
    EXPECT_EQ(Mana(), 7);

    // Going 60 further while still holding undoes the fusion and returns its mana.
    Slide({60, 0});
    EXPECT_EQ(Hand(), "1 2 3 3 4 5 1 2");
    EXPECT_EQ(Mana(), 8);

    // From 435 back to 250, the third place, where the block fuses again and is let go.
    Slide({-185, 0});
    Release();
    EXPECT_EQ(Hand(), "1 2 3+ 4 5 1 2");
    EXPECT_EQ(Mana(), 7);
    // Seven blocks have six gaps of 125, which makes 750.
    EXPECT_EQ(InHand(6).x - InHand(0).x, 750) << "the bar has closed the gap";
}

TEST_F(ChainGesturesTest, BlocksAreLiftedIntoSlotsWhichAreReorderedAndPulledDownAndThenAct)
{
    // A lift of 58 is too short and 62 is enough. After the failed one the same 3 is still first,
    // so four lifts place three blocks.
    for (const float lift : {58.0f, 62.0f, 200.0f, 100.0f}) {
        Hold(InHand(0));
        Slide({0, lift});
        Release();
    }
    EXPECT_EQ(Slots(), "3 1 2 _ _");

    Hold(InSlots(0));
    Slide(InSlots(1) - InSlots(0));
    Release();
    EXPECT_EQ(Slots(), "1 3 2 _ _");

    // The limit is the same on the way down: 58 leaves the block in its slot, 62 returns it to the
    // hand.
    for (const float pull : {-58.0f, -62.0f}) {
        Hold(InSlots(2));
        Slide({0, pull});
        Release();
    }
    EXPECT_EQ(Slots(), "1 3 _ _ _");

    // Records the heroes in the order they act, which must be the order of the slots and not that
    // in which the blocks were placed.
    scene->battle->OnUnitStepBegin.Subscribe(&lifetime, [this](const UnitStepBegin& step) {
        if (step.unit->IsAlly())
            trace(step.unit->unitInfo->ID);
    });
    Tap("BtnTurnAction");
    PlayUntil([this] { return scene->battle->currentTurn == 2; });
    Pass(0.5);
    EXPECT_EQ(trace.Take(), "1 3");
    EXPECT_EQ(Mine(scene->pannel->WaitChains()).size(), 8);
    EXPECT_TRUE(scene->controls->startTurn->IsShown());
}

TEST_F(ChainGesturesTest, TheSameMovesGiveTheSamePacketsAtEitherSpeedAndSkipped)
{
    const auto play = [this](const char* button, bool skips) {
        OpenToControl();
        Hold(InHand(0));
        Slide({375, 0});
        Release();
        // Each index counts in the hand that the tap before has left.
        for (const int index : {2, 4, 0})
            Press(InHand(index));
        EXPECT_TRUE(TouchUnit(scene->battle->GetLiveUnit(TeamType::Enermy).back()));
        Tap(button);
        Tap("BtnTurnAction");
        skips ? SkipRestOfBattle(*scene->battle) : UpdateAuto(*scene->battle, true);
        PlayUntil([this] { return scene->reports > 0; });
        // The auto setting is stored outside the scene, so it is switched off again for the next
        // run to begin under the player's control.
        BMUserInfo::SetContentsLocalDataAuto(ContentsType::Dungeon, false);
        return scene->packets;
    };
    const auto fast = play("speedPlay2x", false);
    EXPECT_EQ(play("speedPlay1x", false), fast);
    EXPECT_EQ(play("speedPlay2x", true), fast);
}

TEST_F(ChainGesturesTest, AutoPlayTakesAHalfFusedBlockOutOfTheHand)
{
    Hold(InHand(0));
    Slide({375, 0});
    // Auto play starts while the finger still holds the block, so the slide and release that
    // follow must have no effect.
    UpdateAuto(*scene->battle, true);
    Pass(0.7);
    EXPECT_FALSE(scene->pannel->skillTip->IsShown());
    Slide({100, 100});
    Release();
    EXPECT_EQ(Slots(), "1+ 2+ 3+ 4 5");
    // Three fusions at one mana each bring 8 down to 5.
    EXPECT_EQ(Mana(), 5);
}

TEST_F(ChainGesturesTest, AFoeIsPickedAsTargetAndAHeroOpensHisProfileWhileTimeStands)
{
    const auto touch = [](Link<BasePlayUnit> unit) {
        EXPECT_TRUE(TouchUnit(unit));
        Pass(0.4);
    };
    const auto team = scene->battle->GetBaseTeam(UnitTeam::Team1p);
    for (const auto& foe : scene->battle->GetLiveUnit(TeamType::Enermy)) {
        touch(foe);
        EXPECT_EQ(team->selectUnit, foe);
    }
    // The last foe of the loop is still selected, and touching him again clears the choice.
    touch(team->selectUnit);
    EXPECT_FALSE(team->selectUnit);

    Tap("speedPlay2x");
    touch(scene->battle->GetUnit(EUnitPosition::EFront_2));
    EXPECT_TRUE(BMPopupBox::CheckContainPopupbox("PopupIngameUnitInfo"_popup));
    EXPECT_EQ(Clock::TimeScale(), 0);
    Tap("Close");
    // Closing the profile must bring back the chosen double speed, not the normal one.
    EXPECT_EQ(Clock::TimeScale(), BMContents::GetHighSpeed());
}

} // namespace
