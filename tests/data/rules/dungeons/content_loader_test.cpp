/*
 * Checks how the dungeon tables are joined into dungeons, reward groups and trades. SetTable
 * replaces one table and loads again, so a test can read the joined result right after it, and an
 * error in the rows surfaces from that call.
 */
#include "base/enums/modes/contents_type.h"
#include "content/rows/possessions/scene_card_rows.h"
#include "content/rows/resource_rows.h"
#include "content/tables/table_loader.h"
#include "data/rules/content_rules_test.h"
#include "data/rules/dungeons/content_loader.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/dungeon_rows.h"
#include "data/rules/modes/towers.h"
#include "data/rules/summons/summon_lists.h"
#include "engine/flow/sequence.h"

namespace {

using namespace BMContents;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::ThrowsMessage;

using ContentLoader = ContentRulesTest;

TEST_F(ContentLoader, ModeTablesCompleteTheDungeonsThatTheListKnows)
{
    SetTable(DungeonTables, "dungeonlist", R"([{"dungeon_ID": 90, "preDungeonID": 7}, {"dungeon_ID": 91, "modeID": 6}])");
    // Dungeon 92 has a monster and a hard story row but is not in the list, so it must not come
    // into being. The monsters of 90 keep their row order, 2 before 1.
    SetTable(DungeonTables, "monsterInfo",
             R"([{"dungeonID": 90, "unit_id": 2}, {"dungeonID": 92}, {"dungeonID": 90, "unit_id": 1}])");
    SetTable(DungeonTables, "hardStoryDungeonList",
             R"([{"dungeon_ID": 90, "preDungeonID": 8, "FailCost_Val1": 3}, {"dungeon_ID": 92}])");

    const auto hard = GetDungeonData(90);
    EXPECT_EQ(hard->ModeType(), ContentsType::HardDungeon);
    // The list's predecessor 7 stays, and the 8 of the hard story row goes to a field of its own.
    EXPECT_EQ(std::tuple(hard->preDungeonID, hard->prevHardDungeonID, hard->UseTickCount), std::tuple(7, 8, 3));
    EXPECT_THAT(ColumnOf(hard->monsterList, &BRDungeonMonsterData::unit_id), ElementsAre(2, 1));

    const auto plain = GetDungeonData(91);
    EXPECT_EQ(plain->ModeType(), ContentsType::ArenaAttack);
    // Dungeon 91 has no row in a mode table, so these are the values of absent columns.
    EXPECT_EQ(std::tuple(plain->modeID, plain->BackgroundIMG, plain->storySeason, plain->limitTurn), std::tuple(0, 1, -1, -1));

    EXPECT_FALSE(GetDungeonData(92));
    EXPECT_FALSE(GetTrainingTowerData(0, 1));
}

TEST_F(ContentLoader, LoadingAgainDoublesNothing)
{
    // The tables were loaded once before the test. A loader that appended without clearing would
    // now give six floors and four monsters.
    RunToEnd(LoadDungeonInfo());

    EXPECT_THAT(GetFloorList(ContentsType::Dungeon, 0), ElementsAre(1, 2, 3));
    EXPECT_EQ(GetDungeonData(1)->monsterList.size(), 2u);
    EXPECT_EQ(Describe(GetOrdealDungeonRewardGroup(11)), "0/-1 x 1000");
    EXPECT_EQ(Describe(GetSceneCardEventInfo(1)->cost), "0/-1 x 20000, 2/-1 x 100");
}

TEST_F(ContentLoader, ATradeTakesItsLastResult)
{
    // Trade 1 has two results, and the later row replaces 5 with 6. The row for 9 belongs to no
    // trade and creates none.
    SetTable(UnitTables, "sceneCardEventCreateResult",
             R"([{"EventCreateID": 1, "ResultVal1": 5}, {"EventCreateID": 1, "ResultVal1": 6}, {"EventCreateID": 9}])");

    EXPECT_EQ(GetSceneCardEventInfo(1)->result->Value1, 6);
    EXPECT_FALSE(GetSceneCardEventInfo(9));
}

TEST_F(ContentLoader, ARepeatedKeyStopsTheLoading)
{
    EXPECT_THAT([&] { SetTable(DungeonTables, "dungeonlist", R"([{"dungeon_ID": 5}, {"dungeon_ID": 5}])"); },
                ThrowsMessage<TableError>(HasSubstr("dungeonlist")));
}

} // namespace
