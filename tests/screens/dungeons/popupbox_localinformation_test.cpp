/*
 * Tests the popup that lists chapters and their stages and jumps to the stage picked. The fixture
 * sets up an account with one cleared dungeon, opens the popup at a chosen dungeon and records
 * each scene load that starts, so an empty trace means that no jump was made.
 */
#include "base/enums/rewards/collection_type.h"
#include "base/enums/scene_type.h"
#include "base/records/account/br_collection_info.h"
#include "data/player/player_state.h"
#include "data/player/possessions/collection.h"
#include "data/player/selection.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "engine/core/ref.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "support/popup_test.h"

namespace {

class RegionOverview : public PopupTest {
protected:
    // With only the first dungeon cleared.
    RegionOverview()
    {
        BMUserInfo::InitData();
        BMUserInfo::AddCollection(Ref<BRCollectionInfo>::Of({ToInt(CollectionType::DungeonClearCount), 1, -1, 1}));
        BMScene::OnLoadStart().Subscribe(&lifetime, [this](SceneType scene) { trace(scene); });
    }

    // The dungeon is set before the popup opens because it decides which chapter is shown.
    void OpenAt(std::int32_t dungeonID)
    {
        BMUserInfo::SetContents(dungeonID);
        BMPopupBox::ShowPopupBox("PopupboxLocalinformation"_popup);
        Pass(1);
    }

    static std::vector<Link<SceneObject>> Entries(std::string_view list)
    {
        return Scene::Root().FindBelow(list)->Find("Content")->Children();
    }

    static void TapEntry(std::string_view list, std::size_t index) { EXPECT_TRUE(SimulatedInput::Tap(Entries(list).at(index))); }
};

} // namespace

TEST_F(RegionOverview, OnlyAnOpenDungeonCanBeJumpedTo)
{
    OpenAt(3);
    // Entries count from zero, so this is the third dungeon, still closed with only the first one
    // cleared.
    TapEntry("Stages", 2);
    Tap("Go");
    EXPECT_EQ(trace.Take(), "");

    TapEntry("Stages", 0);
    EXPECT_TRUE(SimulatedInput::TapNamed("Go"));
    EXPECT_EQ(BMUserInfo::State().SelectDungeon, 2) << "the first dungeon leads to the second";
    EXPECT_EQ(trace.Take(), "EDungeonList");
    TakeErrors(); // whether the map then loads is not the popup's concern
}

TEST_F(RegionOverview, AnotherChapterStopsTheFillOfTheOneBefore)
{
    OpenAt(3);
    const auto stages = Entries("Stages");
    TapEntry("Chapters", 0);
    // The links are compared, not only their number, so rebuilding the same list would fail as
    // well.
    EXPECT_EQ(Entries("Stages"), stages) << "the chapter that is shown stays as it is";

    TapEntry("Stages", 1);
    Pass(0.4);
    // The second chapter gets only three frames to fill its list. Were that fill to go on after
    // the return, its entries would be added to those of the first chapter and the count would be
    // wrong.
    TapEntry("Chapters", 1);
    Frames(3);
    TapEntry("Chapters", 0);
    Pass(1);
    EXPECT_EQ(Entries("Stages").size(), stages.size());
    // The second dungeon was picked before the chapters changed and is open, so a pick that was
    // kept would load a scene here.
    Tap("Go");
    EXPECT_EQ(trace.Take(), "") << "the pick is forgotten";
}

TEST_F(RegionOverview, AShortColumnOfChaptersIsNotLeftScrolledOutOfSight)
{
    OpenAt(14);
    // Dungeon 14 must lie in the third chapter, or the scroll position below would be tested on
    // the wrong entry.
    ASSERT_EQ(BMContents::GetCurrentDungeonData()->Floor(), 3);
    EXPECT_NEAR(Scene::Root().FindBelow("Chapters")->Find("Content")->transform.AnchoredPosition().y, 0, 1);
}
