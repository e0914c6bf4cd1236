#include "account/auth.h"
#include "content/rows/content_rows.h"
#include "content/rows/heart_heater_rows.h"
#include "data/rules/content_rules_test.h"
#include "data/rules/dungeons/content_opening.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/stories.h"
#include "data/rules/heart_heater/heart_heater.h"
#include "engine/core/fields.h"
#include "framework/actions/story_playback.h"
#include "framework/popup_args/story.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/popup_box_arg.h"
#include "framework/popups/popup_box_base.h"

// Takes the place of the story players. It tells of its end twice, which must not start the next story twice.
class StoryPopupStandIn : public PopupBoxBase {
public:
    // Static because the popup box owns the instance and the test does not hold it. The value
    // stays after the popup has closed, so it tells which story was opened last.
    static inline std::int32_t playing = 0;
    FIELDS_OF(PopupBoxBase)

    void InitPopupbox(Ref<PopupBoxArg> arg) override
    {
        box = Expect<PBStory>(arg);
        playing = box->storyValue;
    }

    void ClosePopup() override
    {
        box->subjectEnd.Publish(0);
        box->subjectEnd.Publish(0);
    }

private:
    // Kept from InitPopupbox to ClosePopup, which needs its subject to tell of the end.
    Ref<PBStory> box;
};
COMPONENT(StoryPopupStandIn)

namespace {

using namespace BMContents;
using testing::ElementsAre;
using testing::IsEmpty;

using StoriesTest = ContentRulesTest;

TEST_F(StoriesTest, StoriesAreSkippedOnlyWhereTheCallerAllowsIt)
{
    // The caller's consent alone skips nothing as long as the player has not asked for it. The
    // null for dungeon 1 below means that it has no story at its end.
    EXPECT_EQ(CheckStoryStartDungeon(1, true)->storySetID, 1);
    EXPECT_FALSE(CheckStoryEndDungeon(1, true));

    // Skipping takes both the player's setting and the caller's consent, so dungeon 5 still gives
    // set 2 when the second argument is false.
    BMAuth::Unsaved().skipScenario = 1;
    EXPECT_FALSE(CheckStoryEndDungeon(5, true));
    EXPECT_EQ(CheckStoryEndDungeon(5, false)->storySetID, 2);
}

TEST_F(StoriesTest, ClearedStoryDungeonsCanBeReplayed)
{
    Clear({1, 2005, 10011});
    // Without arguments the list spans all the cleared dungeons; the two arguments narrow it, here
    // from sets 1 and 5 to 5 alone.
    EXPECT_THAT(ColumnOf(GetDungeonStoryList(), &StorySetInfo::storySetID), ElementsAre(1, 5));
    EXPECT_THAT(ColumnOf(GetDungeonStoryList(1, 1), &StorySetInfo::storySetID), ElementsAre(5));
    EXPECT_THAT(GetDungeonStoryList(2, 0), IsEmpty());
}

TEST_F(StoriesTest, ASetPlaysUpToItsFirstGapAndThenCallsBack)
{
    // The rows are out of order and index 4 is missing. Sorted by index, 10 plays first, the
    // unknown type 9 is passed over, 30 follows, and the gap ends the set before 50.
    SetTable(DungeonTables, "storyInfo", R"([
        {"storySetID": 1, "storyIndex": 3, "storyType": 3, "storyValue": 30},
        {"storySetID": 1, "storyIndex": 1, "storyType": 2, "storyValue": 10, "soundID": 1},
        {"storySetID": 1, "storyIndex": 2, "storyType": 9},
        {"storySetID": 1, "storyIndex": 5, "storyType": 3, "storyValue": 50}])");
    InstallStandInPopups(R"({"StoryPopupStandIn": {}})");

    int ends = 0;
    StartStory(CheckStoryStartDungeon(1, false), [&] { ++ends; });

    // The story of unknown type between these two holds nothing up.
    for (const auto& [type, value] : {std::pair("PopupboxWebtoon"_popup, 10), {"PopupboxMovie"_popup, 30}}) {
        BMPopupBox::UpdateCheck();
        Frames();
        // Fatal, because without an open popup the static would still hold an older story's value.
        ASSERT_TRUE(BMPopupBox::CheckContainPopupbox(type));
        EXPECT_EQ(StoryPopupStandIn::playing, value);
        EXPECT_EQ(ends, 0);
        BMPopupBox::ClosePopupBox(type);
    }
    // Both popups told of their end twice, yet the set calls back once, and not before its second
    // story has closed.
    EXPECT_EQ(ends, 1);

    // No frame runs between this call and the check, so the callback has to come from within
    // StartStory itself.
    StartStory(CheckStoryEndDungeon(1, false), [&] { ++ends; });
    EXPECT_EQ(ends, 2) << "a set without stories ends at once";
}

TEST_F(StoriesTest, NamesAndConditionsAreTold)
{
    // Depending on the dungeon, the name is a pair of numbers, a stage, a mode or a proper name.
    // 999 is in no table and gives an empty text.
    const std::pair<std::int32_t, const char*> names[] = {
        {12, "3-2"},
        {7004, "2-1"},
        {15003, "Stage 3"},
        {40001, "Arena"},
        {35002, "Cinder Wraith"},
        {42101, "Troll Bridge"},
        {40004, "Guild Wars"},
        {20001, "Battle"},
        {999, ""},
    };
    for (const auto& [dungeon, name] : names)
        EXPECT_EQ(DungeonName(dungeon), name);

    EXPECT_EQ(GetFloorName(1, 1), "The Drowned Fen");
    // An unknown floor gets a general name, whereas unknown content below gets an empty text.
    EXPECT_EQ(GetFloorName(9, 1), "Uncharted Land");
    EXPECT_EQ(GetContentOpenString(3), "Opens at rank 4");
    EXPECT_EQ(GetContentOpenString(1), "Opens after clearing 1-5");
    EXPECT_EQ(GetContentOpenString(999), "");

    EXPECT_EQ(BMHeartHeater::GetChapterGradeString(6, 0), "SSS");
    // The second argument is added after a plus sign, and a 0 is left out. Grade 8 has no letters,
    // so just the "+2" remains.
    EXPECT_EQ(BMHeartHeater::GetChapterGradeString(1, 2), "C+2");
    EXPECT_EQ(BMHeartHeater::GetChapterGradeString(8, 2), "+2");
    EXPECT_EQ(BMHeartHeater::GetBuffLevelString({.HHPassiveType = 1, .level = 2}), "Lv. 2");
    EXPECT_EQ(BMHeartHeater::GetBuffLevelString({.HHPassiveType = 1, .level = 3}), "Max");
}

} // namespace
