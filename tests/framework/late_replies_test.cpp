#include "engine/ui/input/simulated_input.h"
#include "framework/popups/bm_popup_box.h"
#include "support/game_test.h"

#include <gmock/gmock.h>

using enum SceneType;

namespace {

// A player asks for something, and goes on pressing before the answer has come. He sees what was before it, so whatever opened
// now on the same thing would sell him what he hasn't seen, or undo what he has just asked for.
struct Visit {
    SceneType scene;
    std::vector<std::string> way; // whose last press sends the request
    std::vector<std::string> goesOn;
};

class LateReplies : public GameTest {
protected:
    void Go(SceneType scene)
    {
        GameTest::Go(scene);
        Pass(0.6);
    }
};

TEST_F(LateReplies, NothingOpensMeanwhileOnWhatTheRequestChanges)
{
    const Visit visits[] = {
        {EWorldScene, {"ShopUI", "ResetBtn", "Yes"}, {"ResetBtn", "LevelUpBtn"}},
        {EDimensionGacha, {"Cube2", "Terms/Gauge/HeroSelectBtn"}, {"GachaCubeResetBtn10"}},
        {EGuildMain, {"GuildShopToggle", "BuyBtn", "Buttons/Yes"}, {"BuyBtn"}},
        {EDimensionGacha, {"SimpleUI", "ChangeRequestBtn", "Yes"}, {"ChangeRequestBtn", "AcceptReuqestBtn"}},
        {ETagArenaEntrance, {"btnResetMatchList", "Yes"}, {"btnResetMatchList"}},
        {EOrdealDungeonStageSelect, {"Tower-1", "WaitRewardBtn", "Yes"}, {"WaitRewardBtn"}},
        {EDimensionBlackSmith, {"Slot4/OpenObj/OpenBtn", "Buttons/OpenBtn"}, {"Slot4/OpenObj/OpenBtn"}},
        {EDimensionBlackSmith,
         {"BossArtifactManufactorBtn", "SalamenderBtn", "BuyBtn", "Buttons/Yes"},
         {"PhoenixBtn", "SalamenderBtn", "BuyBtn"}},
    };
    for (const auto& [scene, way, goesOn] : visits) {
        SCOPED_TRACE(way.front());
        Go(scene);
        for (const auto& button : way) {
            if (&button == &way.back()) {
                TakeRequests();
                servers.DelayReplies(2);
            }
            Press(button);
        }
        const auto popups = BMPopupBox::GetCountActivePopupbox();
        for (const auto& button : goesOn) {
            Press(button);
            EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), popups) << button;
        }
        Pass(2);
        Settle();
        EXPECT_EQ(TakeRequests().size(), 1u);
        BMPopupBox::CloseAllPopupBox();
        Settle();
    }
}

} // namespace
