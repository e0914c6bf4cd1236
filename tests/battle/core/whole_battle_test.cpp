#include "battle/core/battle.h"
#include "battle/core/control_step.h"
#include "data/rules/dungeons/content_tables.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "sample/server/plain_battle.h"
#include "support/world_test.h"

using WholeBattleTest = WorldTest;

TEST_F(WholeBattleTest, EveryStoryStageOfTheSampleIsPlayedToItsEnd)
{
    for (const auto& dungeon : BMContents::DungeonsWhere(
             [](const DungeonData& row) { return row.modeType == ContentsType::Dungeon && !row.monsterList.empty(); })) {
        const auto battle = PlainBattle{.dungeonID = dungeon->dungeon_ID}.Begin();
        SkipRestOfBattle(*battle);
        PlayWithoutFrames(*battle);
        EXPECT_TRUE(battle->hasEnded) << dungeon->dungeon_ID;
    }
}
