/*
 * Drives the sandbox in which skills are tried out, through its own buttons and input fields. The
 * fixture opens the screen and keeps a link to its scene; each command is a tap followed by frames
 * until the battle's current step has stopped running. The tests place one unit per team, play
 * skills, reload the scene's data and read the description of the selected unit.
 */
#include "battle/scene/sandbox/skill_creator_scene.h"

#include "base/settings.h"
#include "battle/units/base_play_unit.h"
#include "content/rows/possessions/unit_info.h"
#include "data/rules/heroes/lookups.h"
#include "engine/scene/scene.h"
#include "engine/ui/controls/dropdown.h"
#include "engine/ui/controls/input_field.h"
#include "sample/server/sample_screens.h"
#include "tests/support/popup_test.h"

namespace {

class SkillCreatorSceneTest : public PopupTest {
protected:
    SkillCreatorSceneTest()
    {
        SampleScreens::Open("sandbox");
        Pass(0.5);
        sandbox = Scene::Root().GetBelow<SkillCreatorScene>();
    }

    // Waits in long frames until the command has been played.
    void Command(std::string_view button)
    {
        EXPECT_TRUE(SimulatedInput::TapNamed(button)) << button;
        int frames = 0;
        // At least one frame always passes, so a button that starts no step is also given time to
        // act. A step still running after 100 frames, 31 seconds, fails the check below.
        do
            Frame::Step(0.31);
        while (sandbox->battle->steps.current.IsRunning() && ++frames < 100);
        EXPECT_LT(frames, 100) << button;
    }

    void Place(std::int32_t team, const std::string& id)
    {
        Command("OpenOptionBtn");
        // The fields must be filled before SetUnit is tapped, since that tap is what places the
        // unit. The id is text, so a test can enter one that is no number.
        sandbox->UnitCreateData.team->SetIndex(team);
        sandbox->UnitCreateData.unitID->SetText(id);
        Command("SetUnit");
        Command("CloseOptionBtn");
    }

    Link<SkillCreatorScene> sandbox;
};

TEST_F(SkillCreatorSceneTest, EverySkillOfEveryHeroPlaysAndNobodyDies)
{
    Place(1, "1001");
    int steps = 0, expected = 0;
    sandbox->battle->OnStepClosed.Subscribe(&lifetime, [&] { ++steps; });
    // With no hero placed yet this button must close no step, as the first hero's count is
    // expected to be exactly 4.
    Command("ChainBtn1");
    Command("speed2x");

    for (const auto& [id, row] : BMUnit::UnitInfoList()) {
        if (!row->IsHero)
            continue;
        Place(0, std::to_string(id));
        for (const char* button : {"ChainBtn1", "ChainBtn2", "ChainBtn3", "SkillBtn", "AddTurn"})
            Command(button);
        // The five buttons together close four steps per hero. Two units in the list show that
        // each new hero replaces the one before.
        ASSERT_EQ(steps, expected += 4) << id;
        ASSERT_EQ(sandbox->battle->unitList.size(), 2) << id;
    }
    EXPECT_EQ(sandbox->battle->GetLiveUnitCount(UnitTeam::Team2p), 1);
}

TEST_F(SkillCreatorSceneTest, HeroesOutlastAReloadAreDescribedAndGiveWayToAnUnknownId)
{
    Place(0, "3");
    Place(1, "1001");
    sandbox->SetEditString();
    Pass(0.5);
    Command("ChainBtn2");
    sandbox->selectInfoTeam->SetIndex(1);
    EXPECT_THAT(sandbox->UnitInfoText->Text(), testing::StartsWith("유니트 ID : 1001\n레벨 : 30\n초월 : 0\nHP : "));

    // An id that names no unit clears the place, and the description then says that nothing is
    // selected.
    Place(1, "no number");
    sandbox->UpdateStringSelectedUnit();
    EXPECT_EQ(sandbox->UnitInfoText->Text(), "선택없음");
}

TEST_F(SkillCreatorSceneTest, ItStaysShutOnTheLiveService)
{
    Settings::Current().bromserverInfo.isReal = true;
    Scene::LoadScene("scenes/sandbox", "SkillCreatorScene");
    Pass(0.5);
    // The fixture had already opened a sandbox, so the dead link shows that the old one is gone,
    // and the failed tap that no new one came up.
    EXPECT_FALSE(sandbox);
    EXPECT_FALSE(SimulatedInput::TapNamed("OpenOptionBtn"));
}

} // namespace
