/*
 * Walks through the story album in the running game: which chapters can be opened, how one is seen
 * again, and how the story comes before a first battle. The same fixture serves two kinds of
 * player, a veteran by default and a new one in the derived class, because the open chapters
 * depend on progress.
 */
#include "account/auth.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "screens/story/scenario_review_item.h"
#include "support/game_test.h"

using testing::Contains;
using testing::Each;
using testing::ElementsAre;

namespace {

class StoryAlbum : public GameTest {
protected:
    explicit StoryAlbum(PlayerKind kind = PlayerKind::Veteran) : GameTest(kind) {}

    void OpenAlbum()
    {
        Go(SceneType::EDungeonList);
        Press("ScenarioBtn");
        Pass(3);
        ASSERT_EQ(BMScene::CurrentScene(), SceneType::EDungeonScenarioReview);
    }

    static std::vector<bool> OpenChapters()
    {
        std::vector<bool> open;
        // One entry for each chapter shown, true if its button can be used, so the result can be
        // compared by position.
        for (const auto& item : Scene::Root().GetAllBelow<ScenarioReviewItem>(SceneObject::Search::ShownOnly))
            open.push_back(item->Object()->Get<Button>()->IsUsable());
        return open;
    }

    static bool ComesUp(EPopupboxType type)
    {
        return PassUntil([type] { return IsOpen(type); });
    }
};

TEST_F(StoryAlbum, AChapterIsSeenAgainAfterItsTitle)
{
    OpenAlbum();
    EXPECT_THAT(OpenChapters(), Contains(true));
    SimulatedInput::Tap(Scene::Root().GetAllBelow<ScenarioReviewItem>(SceneObject::Search::ShownOnly).front()->Object());
    ASSERT_TRUE(ComesUp("PopupboxScenarioIntro"_popup));
    Pass(2);
    EXPECT_THAT(ShownTexts(), Contains("A Parcel and a Banner"));
    ASSERT_TRUE(ComesUp("PopupboxScenario"_popup));
    // One Back must close the story with all its boxes; the second one then leaves the album for
    // the dungeon list.
    PressBack();
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0);
    PressBack();
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EDungeonList);
}

class NewPlayersStory : public StoryAlbum {
protected:
    NewPlayersStory() : StoryAlbum(PlayerKind::New) {}
};

TEST_F(NewPlayersStory, OnlyTheFirstChapterIsOpenAndTheOthersTellWhatOpensThem)
{
    OpenAlbum();
    EXPECT_THAT(OpenChapters(), ElementsAre(true, false, false, false, false, false));
    EXPECT_THAT(ShownTexts(), Contains("Opens after clearing 1-5"));
    // The same stage number appears with and without a dungeon's name, so both forms of the hint
    // are checked.
    EXPECT_THAT(ShownTexts(), Contains("Opens after clearing The Drowned Fen 1-5"));
}

TEST_F(NewPlayersStory, AMovieAndASceneComeBeforeTheFirstBattle)
{
    // Set before the battle is started, so that the story is not passed over. The movie, the scene
    // and the battle then follow one another, each after a skip.
    BMAuth::Unsaved().skipScenario = 0;
    Go(SceneType::EDungeonTeamSetting);
    Press("GameStartBtn");
    ASSERT_TRUE(ComesUp("PopupboxMovie"_popup));
    SimulatedInput::TapNamed("skip");
    ASSERT_TRUE(ComesUp("PopupboxScenario"_popup));
    SimulatedInput::TapNamed("skip");
    EXPECT_TRUE(PassUntil([] { return BMScene::ingameScene(); }));
}

} // namespace
