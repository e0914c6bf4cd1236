/*
 * Plays the lessons that follow the first team, each opened by clearing a certain stage.
 * ClearStage changes the server, refreshes the client and loads the menu, where a lesson must then
 * be playing; FollowTo obeys the pointer until the lesson is over and the expected scene is
 * reached. The tests cover the full sequence, lessons the player has already fulfilled, a slow
 * reply and a refused request.
 */
#include "data/player/local_settings.h"
#include "data/player/offers/missions.h"
#include "data/player/offers/summons.h"
#include "data/player/player_state.h"
#include "data/player/possessions/units.h"
#include "data/player/records/unit_sort_data.h"
#include "data/rules/items/slots.h"
#include "engine/flow/clock.h"
#include "framework/scenes/bm_scene.h"
#include "framework/story/bm_tutorial.h"
#include "framework/story/tutorial_pointer.h"
#include "net/protocol/game/missions.h"
#include "sample/server/core/handler.h"
#include "support/mode_test.h"
#include "support/pointer_follower.h"
#include "widgets/heroes/sort_filter_ui.h"

using enum SceneType;

namespace {

constexpr std::int32_t Healer = 8;
constexpr std::int32_t BaseCube = 1;
constexpr std::int32_t FirstSummon = 11; // the lessons follow from here on

void ForgetLessons()
{
    // Lessons with lower numbers stay done, so the first battle is not taught again.
    std::erase_if(BMUserInfo::State().vecTutorial, [](std::int32_t tutorialID) { return tutorialID >= FirstSummon; });
}

// A player who has his first team, and does only what the pointer shows.
class Lessons : public ModeTest {
protected:
    Lessons() : ModeTest(PlayerKind::New)
    {
        // Server and client each hold a list of finished lessons, so both have to forget them, or
        // they would disagree about which are still open.
        OnServer(ForgetLessons);
        ForgetLessons();
        Build(R"({"template": "common:TutorialManager"})");
    }

    // And those before it.
    void ClearStage(std::int32_t dungeonID)
    {
        OnServer([dungeonID] {
            // A second call counts the earlier stages up to 1 again, but the experience is granted
            // anew: five calls give 5 * 1800 = 9000.
            for (std::int32_t stage = 1; stage <= dungeonID; ++stage)
                Server::CountUpTo(CollectionType::DungeonClearCount, stage, 1);
            Server::Grant(ResourceType::CharEXP, -1, 1800);
        });
        Refresh();
        BMScene::LoadScene(EMenu, {.stack = false, .refresh = true});
        EXPECT_TRUE(BMTutorial::IsPlaying()) << "after stage " << dungeonID;
    }

    void FollowTo(SceneType place)
    {
        PlayUntil([&] {
            if (PointerFollower::IsTaught())
                PointerFollower::Follow();
            // The place alone is not enough: a lesson that starts and ends in the menu would count
            // as finished at once.
            return BMScene::CurrentScene() == place && !BMTutorial::IsPlaying() && !BMScene::isMoveScene();
        });
    }
};

TEST_F(Lessons, EachOpensWithItsFeatureAndLeadsThere)
{
    // Their heroes can be chosen even if the player's own list hides them.
    BMUserInfo::SetContentSortData(Ref<UnitSortData>::Of({.contentType = SortFilterUI::HeroList, .filterGRADE_SS = true}));
    for (const auto& [stage, place] :
         {std::pair(2, EMenu), {4, EMenu}, {6, ETrainingTowerDungeon}, {8, EPvPEntrance}, {10, EWorldPackmanScenePrefab}}) {
        ClearStage(stage);
        FollowTo(place);
    }
    EXPECT_FALSE(BMTutorial::CheckOpenTutorial());
    EXPECT_EQ(TakeRefusal(), 0) << "a lesson asked twice";
    EXPECT_TRUE(BMUserInfo::GetDimensionGacha(BaseCube));
    const auto healer = BMUserInfo::GetUnitInfoFromID(Healer);
    EXPECT_EQ(healer->Level, 2);
    EXPECT_TRUE(BMUnit::GetWornEntry(*healer, EItemType::Weapon));
    ExpectStoreMatchesAccount();
}

// Their steps would wait in vain for a claim and for a weapon.
TEST_F(Lessons, WhatThePlayerHasDoneByHimselfIsPassedOver)
{
    constexpr std::int32_t FirstMilestone = 1;
    constexpr std::int32_t ItsWeapon = 10102;
    ClearStage(2);
    FollowTo(EMenu);
    GameServer::GetAchievementRewardReq(FirstMilestone);
    Settle();
    EXPECT_TRUE(BMUserInfo::CheckCompleteAchievementMission(FirstMilestone));
    // Given on the server only; the Refresh inside ClearStage comes afterwards.
    OnServer([] { Server::Pay(ResourceType::Item, ItsWeapon, 1); });

    ClearStage(4);
    const auto begin = Clock::RealTime();
    FollowTo(EMenu);
    // The limit tells passing over from waiting: a lesson that hung on the claim or the weapon
    // would use up the time.
    EXPECT_LT(ToSeconds(Clock::RealTime() - begin), 60);
    EXPECT_EQ(TakeRefusal(), 0);
    EXPECT_FALSE(BMTutorial::CheckOpenTutorial());
}

TEST_F(Lessons, NobodyIsPraisedBeforeHeHasBeenSeen)
{
    constexpr double SlowReply = 8;
    ClearStage(2);
    const auto pointsAtCube = [] {
        const auto pointer = PointerFollower::Pointer();
        const auto targets = pointer ? pointer->Targets() : std::vector<Link<SceneObject>>();
        return !targets.empty() && targets.front()->name == "GachaSummonBtn";
    };
    PlayUntil([&] { return pointsAtCube() || (PointerFollower::Follow(), false); });
    servers.DelayReplies(SlowReply);
    PointerFollower::Follow();
    // 7 of the 8 seconds pass, so the summon is still unanswered and the lesson must not point on
    // or speak yet.
    Pass(SlowReply - 1);
    EXPECT_FALSE(PointerFollower::IsTaught());
    servers.DelayReplies(0);
    FollowTo(EMenu);
    EXPECT_TRUE(BMUserInfo::CheckClearTutorial(FirstSummon));
}

TEST_F(Lessons, ARefusedRequestPutsOneOff)
{
    ClearStage(2);
    Settle();
    RefuseNext("JoinDimensionGachaReq");
    // Returning at all shows that the refusal ended the lesson. It is not marked as cleared, so it
    // remains open for later.
    FollowTo(EMenu);
    EXPECT_FALSE(BMUserInfo::GetDimensionGacha(BaseCube));
    EXPECT_FALSE(BMUserInfo::CheckClearTutorial(FirstSummon));
}

} // namespace
