/*
 * Walks heroes through their awakening tree against the sample server, covering node states,
 * learning, switching, rewards, buying missing pieces and raising the class. OpenTree puts the
 * hero into the player state's selection before entering the scene, and Hero and StateOf read that
 * same selection, so they are of use only after it. Nodes are pressed through PressNode, which
 * first scrolls them into reach. Refusals and delayed replies are set up just before the press
 * they are meant for.
 */
#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "data/player/possessions/awakening.h"
#include "data/player/possessions/units.h"
#include "data/rules/heroes/awakening.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_area.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "net/protocol/game/awakening.h"
#include "sample/server/core/handler.h"
#include "screens/awakening/skill_tree_profile_line_ui.h"
#include "support/game_test.h"

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// The veteran's heroes: one without awakenings, one with nodes 1, 3, 4, 5, 7, 13 and the idle 14, and one ready for a class.
constexpr std::int32_t Beginner = 3;
constexpr std::int32_t HalfAwakened = 7;
constexpr std::int32_t Promotable = 9;

class AwakeningTest : public GameTest {
protected:
    void OpenTree(std::int32_t heroID)
    {
        BMUserInfo::State().SelectUnitUID = BMUserInfo::GetUnitInfoFromID(heroID)->UID;
        Go(SceneType::UnitDetailSkillTree);
        Press("ZoomOut");
        Press("ZoomOut");
        // Clears what opening the tree has sent, so tests can compare the requests of their own
        // presses exactly.
        TakeRequests();
    }

    void PressNode(std::string_view name)
    {
        const auto node = Named(name);
        // Scrolls to the end on whose side the node lies: an x of 120 gives position 1, an x of 0
        // or below gives position 0.
        node->GetAbove<ScrollArea>()->SetHorizontalPosition(node->transform.AnchoredPosition().x > 0 ? 1 : 0);
        Press(name);
    }

    // Overwrites the amount held instead of adding to it, so a test knows exactly what the hero
    // lacks.
    void SetPieces(std::int32_t heroID, std::int64_t amount)
    {
        Arrange([=] { Server::Holding(ResourceType::UnitPieces, heroID)->Value1 = amount; });
    }

    static Ref<BRUnitInfo> Hero() { return BMUserInfo::GetSelectUnitInfo(); }
    static std::int32_t StateOf(std::int32_t node) { return BMUnit::GetAwakenState(*Hero(), node); }
};

TEST_F(AwakeningTest, EachNodeShowsItsStateAndOpensThePopupOfItsKind)
{
    // Each row gives a hero, a node, the child object that must be on, and the popup its press
    // opens. Rows of one hero stand together, so the tree is reopened only when the hero changes.
    const struct {
        std::int32_t hero;
        std::string_view node, mark;
        EPopupboxType popup;
    } cases[] = {
        {HalfAwakened, "Node1", "GetObj", "PopupBoxAwakenStatUp"_popup},
        {HalfAwakened, "Node6", "OpenObj", "PopupBoxAwakenSkillEnhance"_popup},
        {HalfAwakened, "Node9", "LockObj", "PopupBoxAwakenRelicOpen"_popup},
        {HalfAwakened, "Node10", "OpenObj", "PopupBoxAwakenSkillEnhance"_popup},
        {HalfAwakened, "Node11", "LockObj", "PopupBoxAwakenMaxTierUp"_popup},
        {HalfAwakened, "Node12", "LockObj", "PopupBoxAwakenPriminumOpen"_popup},
        {HalfAwakened, "Node14", "IdleObj", "PopupBoxAwakenSkillChange"_popup},
        {HalfAwakened, "Grade5", "OpenObj", "PopupBoxAwakenGradeUp"_popup},
        {Promotable, "Node9", "GetObj", "PopupBoxAwakenRewardRelic"_popup},
        {Promotable, "Node13", "LockObj", "PopupBoxAwakenSkillOpen"_popup},
    };
    for (const auto& [hero, node, mark, popup] : cases) {
        SCOPED_TRACE(node);
        if (!Hero() || Hero()->ID != hero) {
            // The tree of the next hero is the same scene, so the menu is visited in between to
            // leave the old one first.
            Go(SceneType::EMenu);
            OpenTree(hero);
        }
        EXPECT_TRUE(Named(node)->Find(mark)->IsOn());
        PressNode(node);
        EXPECT_TRUE(IsOpen(popup));
        PressBack();
    }
    // The tree is by now that of Promotable, the hero of the last rows. This grade opens no popup.
    PressNode("Grade4");
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0);

    // Changes only the game's copy of the hero, which from here on differs from the server's. A
    // comparison of store and account would fail after it.
    Hero()->Grade = 0;
    PressNode("Grade5");
    EXPECT_THAT(ShownTexts(), Contains(BMString::GetString("awaken.gradeFirst"_text, 5)));
}

TEST_F(AwakeningTest, LinesAreFullBehindTheHeroAndPulseWhereItMayGoOn)
{
    OpenTree(HalfAwakened);
    const auto lines = Scene::Root().GetAllBelow<SkillTreeProfileLineUI>();
    const auto count = [&](auto fits) {
        // The opacity is read when counting, not when the lines are collected. The bounds of the
        // second count are strict, so no line falls into both groups.
        return std::ranges::count_if(lines, [&](const auto& line) { return fits(line->canvasGroup->Alpha()); });
    };
    EXPECT_EQ(count([](float alpha) { return alpha == 1; }), 6);                // to 1, 3, 4, 5, 7 and 13
    EXPECT_EQ(count([](float alpha) { return alpha > 0.5f && alpha < 1; }), 6); // to 2, 6, 8 and 14, and two to 10
}

TEST_F(AwakeningTest, AHeroLearnsSwitchesRisesAndClaims)
{
    BMUserInfo::State().SelectUnitUID = BMUserInfo::GetUnitInfoFromID(HalfAwakened)->UID;
    // Enters by way of the hero's detail scene instead of OpenTree, because the end of the test
    // expects Back to return there.
    Go(SceneType::EUnitDetail);
    Press("EvolutionTabBtn");
    Press("ZoomOut");
    Press("ZoomOut");
    PressNode("Node8");
    Press("ActionBtn");
    Pass(0.5);
    EXPECT_THAT(ShownTexts(), Contains(BMString::GetString(2300)));
    Press("CloseBtn");
    EXPECT_EQ(StateOf(8), AwakenState::Active);
    // Nodes 7 and 8 exclude each other: learning 8 turns 7 idle without losing it.
    EXPECT_TRUE(Named("Node7")->Find("IdleObj")->IsOn());

    // Node 7 takes its place back from 8, and the idle 14 takes over from 13.
    for (const auto node : {"Node7", "Node14"}) {
        PressNode(node);
        Press("ActionBtn");
        Press("CloseBtn");
    }
    // Here 1 is active and 0 is idle, so exactly one node of each pair is active.
    EXPECT_THAT((std::array{StateOf(7), StateOf(8), StateOf(13), StateOf(14)}), ElementsAre(1, 0, 0, 1));

    // Six nodes and grade 4 stand on the mark 10, and have not passed it.
    Press("RewardBtn");
    EXPECT_EQ(Hero()->AwakenRewardGrade, 1);
    EXPECT_FALSE(IsShown("RewardBtn"));

    // Grade 5 lifts the sum from 6 + 4 = 10 to 11, past the mark, and the second reward can be
    // claimed.
    PressNode("Grade5");
    Press("ActionBtn");
    EXPECT_FALSE(IsOpen("PopupBoxAwakenGradeUp"_popup));
    EXPECT_TRUE(IsShown("GetReward"));
    Press("RewardBtn");
    EXPECT_EQ(Hero()->AwakenRewardGrade, 2);

    Press("Slot2");
    Press("SkillOpenBtn");
    Press("CloseBtn");
    EXPECT_EQ(BMUserInfo::CheckStateUnitAwakenRoleStat(71), RoleStatState::Learned);
    Press("Slot3");
    EXPECT_FALSE(Named("SkillOpenBtn")->Get<Button>()->IsUsable());
    PressBack();
    Press("Back");
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EUnitDetail);

    ExpectStoreMatchesAccount();
    // Both sides start again, so what is checked next has to come from what was saved.
    RestartBoth();
    EXPECT_EQ(BMUserInfo::CheckStateUnitAwakenRoleStat(71), RoleStatState::Learned);
    EXPECT_EQ(BMUnit::GetAwakenState(*BMUserInfo::GetUnitInfoFromID(HalfAwakened), 14), AwakenState::Active);
}

TEST_F(AwakeningTest, OnlyTheStepsOwnReplyEndsTheWaitAndARefusalFreesIt)
{
    OpenTree(Beginner);
    PressNode("Node1");
    // Only the next such request is refused, so the one sent for the other hero below is answered
    // normally.
    RefuseNext("UnitAwakenReq");
    Press("ActionBtn");
    PressBack();

    // A reply of the same kind, but for another hero's node. The open popup must neither close its
    // step nor mark the Beginner's first node as learned.
    GameServer::UnitAwakenReq(BMUserInfo::GetUnitInfoFromID(HalfAwakened)->UID, 2);
    Settle();
    EXPECT_TRUE(IsShown("ActionBtn"));
    EXPECT_TRUE(Named("Node1")->Find("OpenObj")->IsOn());
    TakeRequests();

    servers.DelayReplies(3);
    // Both presses fall within the three seconds of waiting, and only the first may send a
    // request.
    for (int press = 0; press < 2; ++press) {
        Named("ActionBtn")->Get<Button>()->Press();
        Pass(0.4);
    }
    Pass(3);
    Settle();
    EXPECT_THAT(TakeRequests(), ElementsAre("UnitAwakenReq"));
    EXPECT_FALSE(IsShown("ActionBtn"));
    ExpectStoreMatchesAccount();
}

TEST_F(AwakeningTest, LackingPiecesAreOfferedAndThePopupFollowsThePurchase)
{
    // Five pieces are too few for node 6, so its popup offers BuyBtn in place of ActionBtn.
    SetPieces(HalfAwakened, 5);
    OpenTree(HalfAwakened);
    PressNode("Node5");
    EXPECT_FALSE(IsShown("BuyBtn")) << "nothing is offered for a node that is learned";
    Press("CloseBtn");

    PressNode("Node6");
    EXPECT_FALSE(IsShown("ActionBtn"));
    Press("BuyBtn");
    ASSERT_TRUE(IsOpen("PopupboxBuyShopItem"_popup));
    servers.DelayReplies(2);
    // The full path is needed because the popup underneath has a button called BuyBtn too.
    Press("PopupboxBuyShopItem/Buttons/BuyBtn");
    // Pressed while the purchase is unanswered; it must not open the shop again and let the player
    // pay twice.
    Press("BuyBtn");
    EXPECT_FALSE(IsOpen("PopupboxBuyShopItem"_popup)) << "the pieces are on their way";
    Pass(2);
    Settle();
    // Closes whatever the purchase has put on top, but leaves the node's popup open. It must have
    // noticed the new pieces by itself, as ActionBtn is pressed without opening it anew.
    while (BMPopupBox::GetCountActivePopupbox() > 1)
        PressBack();
    Press("ActionBtn");
    EXPECT_EQ(StateOf(6), AwakenState::Active);
    ExpectStoreMatchesAccount();
}

TEST_F(AwakeningTest, AClassIsRaisedOnceItsCostsAreHeld)
{
    SetPieces(Promotable, 0);
    OpenTree(Promotable);
    Press("UnitClassUpgradeBtn");
    // Without pieces the press is stopped in the game and no request goes out.
    Press("UpgradeBtn");
    EXPECT_THAT(TakeRequests(), IsEmpty());
    PressBack();

    OnServer([] { Server::Grant(ResourceType::UnitPieces, Promotable, 500); });
    // The pieces were granted on the server alone; the game learns of them here, with the class
    // popup still open.
    Refresh();
    RefuseNext("UnitRarenessUpgradeReq");
    Press("UpgradeBtn");
    PressBack();
    Press("UpgradeBtn");
    EXPECT_EQ(Hero()->currentRareness, 2);
    EXPECT_TRUE(IsOpen("PopupboxUnitRarenessUpgradeResult"_popup));
    EXPECT_FALSE(IsShown("UnitClassUpgradeBtn"));
    // The result popup closes by itself within this time, and no other popup is left behind it.
    Pass(2.3);
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0);
    ExpectStoreMatchesAccount();
}

TEST_F(AwakeningTest, TheServerRefusesStepsThatAreNotOpen)
{
    const std::int64_t uid = BMUserInfo::GetUnitInfoFromID(Beginner)->UID;
    // These calls go past the screens, which would not offer such steps, so the server's own
    // checks are what is tested.
    const std::function<void()> requests[] = {
        [&] { GameServer::UnitAwakenReq(uid, 99); },
        [&] { GameServer::UnitAwakenReq(uid, 11); },
        [&] { GameServer::UnitAwakenStateChangeReq(uid, 14); },
        [&] { GameServer::UnitAwakenRewardReq(uid); },
        [&] { GameServer::AwakenStatOpenReq(30); },
        [&] { GameServer::UnitRarenessUpgradeReq(uid); },
    };
    for (const auto& send : requests) {
        send();
        Settle();
        // The refusal is taken in each round, so one request's refusal cannot stand in for the
        // next one's.
        EXPECT_NE(TakeRefusal(), 0);
    }
    ExpectStoreMatchesAccount();
}

} // namespace
