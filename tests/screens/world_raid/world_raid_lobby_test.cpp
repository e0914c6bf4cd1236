#include "base/enums/rewards/collection_type.h"
#include "base/records/arenas/br_world_raid_daily_reward.h"
#include "data/player/battles/world_raid.h"
#include "data/player/player_state.h"
#include "engine/ui/controls/button.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "sample/server/core/handler.h"
#include "support/game_test.h"

using testing::Contains;
using testing::Not;
using enum EPopupboxType;
using enum SceneType;

namespace {

class WorldRaidLobby : public GameTest {
protected:
    // The best count in the first raid, whose three foes open the second raid and its rooms.
    void EnterWithKills(std::int32_t kills)
    {
        Arrange([kills] { Server::SetCounter(CollectionType::WorldRaidMaxKillCount, 1, -1, kills); });
        Go(EWorldScene);
        Press("WorldRaidBtn");
    }

    static bool IsOpen(EPopupboxType popup) { return BMPopupBox::CheckContainPopupbox(popup); }
    static Link<SceneObject> Named(std::string_view name) { return Scene::Root().FindBelow(name); }
};

TEST_F(WorldRaidLobby, RoomsAndTheNextRaidOpenOnceTheFirstIsWonAlone)
{
    EnterWithKills(14);
    Press("PartyPlayBtn");
    EXPECT_TRUE(IsOpen(PopupboxConfirm));
    PressBack();

    Press("SinglePlayBtn");
    EXPECT_THAT(ShownTexts(), Contains("Recommended: heroes of level 25"));
    Press("SimpleObj");
    EXPECT_THAT(ShownTexts(), Contains("Recommended: heroes of level 35"));
    EXPECT_THAT(ShownTexts(), Not(Contains("Recommended: heroes of level 25"))) << "one raid at a time is unfolded";
    Press("PlayBtn");
    EXPECT_TRUE(IsOpen(PopupboxConfirm));
    PressBack();
    PressBack();
    EXPECT_TRUE(Named("PlayMenuObj")->IsShown());
    PressBack();
    EXPECT_EQ(BMScene::CurrentScene(), EWorldScene);

    EnterWithKills(15);
    Press("SinglePlayBtn");
    Press("PlayBtn");
    EXPECT_EQ(BMScene::CurrentScene(), EWorldRaidSingleTeamSetting);
    EXPECT_EQ(BMUserInfo::State().SelectDungeon, 50201);
}

} // namespace
