#include "base/records/dungeons/br_dungeon_auto_play_fast_reward.h"
#include "base/records/heroes/br_commander_info.h"
#include "data/player/possessions/commanders.h"
#include "data/player/possessions/units.h"
#include "data/player/social/friends.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "net/protocol/game/social.h"
#include "sample/server/core/handler.h"
#include "support/game_test.h"

using testing::Contains;
using testing::Not;

namespace {

constexpr std::int32_t Novice = 27, Swordsman = 3; // of the veteran's heroes

// A finger that goes on tapping, and hits what has come to lie under it.
class QuickTaps : public GameTest {
protected:
    static void TapAt(std::string_view button, int taps, double pause, Vec2 aside = {})
    {
        const auto point = SimulatedInput::PointOfNamed(button);
        ASSERT_TRUE(point) << button;
        for (int tap = 0; tap < taps; ++tap) {
            SimulatedInput::Tap(*point + aside);
            Pass(pause);
        }
    }
};

} // namespace

TEST_F(QuickTaps, UpToTheLevelCapBuyNoTierUntilTheFingerHasRested)
{
    BMUserInfo::State().SelectUnitUID = BMUserInfo::GetUnitInfoFromID(Novice)->UID;
    Go(SceneType::EUnitDetail);
    TapAt("LevelUpBtn", 12, 0.2);
    const auto hero = [] { return BMUserInfo::GetUnitInfoFromID(Novice); };
    EXPECT_EQ(hero()->Level, 10);
    EXPECT_EQ(hero()->Tier, 0);
    Pass(0.5);
    TapAt("TireUpBtn", 1, 0.3);
    EXPECT_EQ(hero()->Tier, 1);
    TapAt("LevelUpBtn", 3, 0.1);
    EXPECT_EQ(hero()->Level, 13) << "levels are bought as quickly as before";
}

TEST_F(QuickTaps, ThatOpenAHeroBuyHimNoLevel)
{
    Go(SceneType::EUnitDetail);
    const auto levelUp = SimulatedInput::PointOfNamed("LevelUpBtn");
    ASSERT_TRUE(levelUp);
    Go(SceneType::EUnitList);
    Pass(1);
    TakeRequests();
    for (int tap = 0; tap < 2; ++tap) {
        SimulatedInput::Tap(*levelUp);
        Pass(0.1);
    }
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EUnitDetail);
    EXPECT_THAT(TakeRequests(), Not(Contains("UnitLevelUpReq")));
    Pass(0.2);
    TapAt("LevelUpBtn", 4, 0.1);
    EXPECT_EQ(std::ranges::count(TakeRequests(), "UnitLevelUpReq"), 4) << "once he has paused, he may tap as fast as he likes";
}

TEST_F(QuickTaps, ThatOpenACommanderBuyHimALevelOnlyIfTheyGoOn)
{
    Go(SceneType::EMenu);
    Press("CommanderButton");
    const std::int32_t level = BMUserInfo::GetCommander(1)->Level;
    TapAt("moveDetailBtn", 4, 0.17, {60, -38});
    EXPECT_EQ(BMUserInfo::GetCommander(1)->Level, level + 1);
}

TEST_F(QuickTaps, UpToACommandersLevelCapBuyNoTier)
{
    Go(SceneType::EMenu);
    Press("CommanderButton");
    Press("moveDetailBtn");
    const std::int32_t tier = BMUserInfo::GetCommander(1)->Tier;
    TapAt("levelUpBtn", 12, 0.2);
    EXPECT_EQ(BMUserInfo::GetCommander(1)->Level, 20);
    EXPECT_EQ(BMUserInfo::GetCommander(1)->Tier, tier);
}

TEST_F(QuickTaps, LeadFromTheMapIntoTheBattleUnlessTheyAreOneDoubleTap)
{
    Go(SceneType::EDungeonList);
    TakeRequests();
    TapAt("SelectDungeonBtn", 2, 0.1);
    EXPECT_THAT(TakeRequests(), Not(Contains("DungeonStartReq"))) << "a double tap means the first thing only";
    TapAt("GameStartBtn", 3, 0.17);
    EXPECT_THAT(TakeRequests(), Contains("DungeonStartReq")) << "who taps on means the battle";
}

TEST_F(QuickTaps, RaiseAPieceUntilItCostsDiamonds)
{
    Arrange([] {
        for (const std::int32_t sword : {10103, 10104, 10105})
            Server::Grant(ResourceType::Item, sword, 9);
    });
    BMUserInfo::State().SelectUnitUID = BMUserInfo::GetUnitInfoFromID(Swordsman)->UID;
    Go(SceneType::EUnitDetail);
    Press("WeaponBtn");
    Press("EnhanceBtn");
    const std::int64_t diamonds = Held(ResourceType::TotalCash);
    TakeRequests();
    TapAt("Price/EnhanceBtn", 5, 0.35);
    EXPECT_EQ(TakeRequests().size(), 2u);
    EXPECT_EQ(Held(ResourceType::TotalCash), diamonds);
    Pass(0.5);
    TapAt("Price/EnhanceBtn", 1, 0.35);
    EXPECT_LT(Held(ResourceType::TotalCash), diamonds);
}

TEST_F(QuickTaps, OnAFreeOfferDoNotBuyTheNextOneForDiamonds)
{
    const std::int64_t diamonds = Held(ResourceType::TotalCash);
    Go(SceneType::EDungeonList);
    BMPopupBox::ShowPopupBox("PopupboxSpeedAcquired"_popup);
    Settle();
    TapAt("Buy", 6, 1.0 / 3, {0, -17}); // where what lies beneath the popup is in reach, too
    Settle();
    EXPECT_EQ(Held(ResourceType::TotalCash), diamonds);
    EXPECT_EQ(BMUserInfo::State().dungeonAutoPlayFastReward->FastRewardRecvCount, 1);
}

TEST_F(QuickTaps, LeaveAPopupOpenThatTheFirstOneOpened)
{
    Go(SceneType::EMenu);
    TapAt("ArenaBtn", 2, 0.2);
    Settle();
    EXPECT_TRUE(IsOpen("PopupBoxArenaSelect"_popup));
}

TEST_F(QuickTaps, AnswerNoQuestionThatComesToLieUnderThem)
{
    Go(SceneType::EWorldScene);
    Pass(0.6);
    Press("ShopUI");
    for (const auto& [door, answer] : {std::pair("LevelUpBtn", "Buttons/LevelUp"), {"Origin/PurchaseBtn", "Buttons/BuyBtn"}}) {
        Press(door);
        TakeRequests();
        const auto point = SimulatedInput::PointOfNamed(answer);
        ASSERT_TRUE(point) << answer;
        const auto before = Build(R"({"Canvas": {"sortOrder": 30000}, "+": {"at": "fill", "Button": {}}})");
        SimulatedInput::Tap(*point);
        before->Destroy();
        SimulatedInput::Tap(*point);
        Settle();
        EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 1) << answer;
        EXPECT_THAT(TakeRequests(), testing::IsEmpty());
        Pass(0.5);
        SimulatedInput::Tap(*point);
        Settle();
        EXPECT_EQ(TakeRequests().size(), 1u) << answer;
        CloseRewards();
    }
}

TEST_F(QuickTaps, NewsUnderTheFingerLoseNoPress)
{
    Go(SceneType::EMenu);
    BMPopupBox::ShowPopupBox("PopupboxFriends"_popup);
    Settle();
    TakeRequests();
    const auto gift = SimulatedInput::PointOfNamed("FriendSendGiftBtn");
    ASSERT_TRUE(gift);
    SimulatedInput::Down(*gift);
    Session().CheckServerInfoReq();
    Settle();
    SimulatedInput::Up(*gift);
    Settle();
    EXPECT_THAT(TakeRequests(), Contains("UpdateFriendPointReq"));
}
