/*
 * Opens the team screen of a rhythm dungeon, places a hero and presses start, which must send no
 * request and leave the player on the same screen.
 */
#include "base/records/heroes/br_unit_info.h"
#include "data/player/possessions/units.h"
#include "data/player/selection.h"
#include "framework/scenes/bm_scene.h"
#include "support/game_test.h"
#include "widgets/team/team_select_info_dependency.h"

using RhythmTeam = GameTest;

TEST_F(RhythmTeam, HeroesCanBePlacedButTheStartSendsNothing)
{
    BMUserInfo::SetContents(ContentsType::Rhythm, 10901);
    Go(SceneType::RhythmDungeonTeamSelect);
    EXPECT_THAT(ShownTexts(), testing::IsSupersetOf({"3,000", "300"}));
    // Drops what opening the screen has sent, so the last check sees just the start.
    TakeRequests();
    Press("Content/HeroCell");
    EXPECT_TRUE(Scene::Root().GetBelow<TeamSelectInfoDependency>()->CheckContainParty(BMUserInfo::GetUnitList().front()->UID));
    Press("GameStartBtn");
    EXPECT_THAT(TakeRequests(), testing::IsEmpty());
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::RhythmDungeonTeamSelect);
}
