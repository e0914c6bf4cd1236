/*
 * Plays the commander screens against the sample server: raising levels, tiers and passive skills,
 * learning and playing music, and getting a new commander. A test may first arrange the server's
 * account, then opens the scene through Open or Manage, presses buttons and compares the texts,
 * the requests sent and the stored commander. TakeRequests hands over what was sent since the last
 * call, so the place of each call decides what a later check can see. Several tests delay, refuse
 * or lose a reply to show that a step is paid for once and that the screen recovers.
 */
#include "base/records/heroes/br_commander_info.h"
#include "base/records/heroes/br_commander_skill_info.h"
#include "base/settings.h"
#include "content/texts/bm_string.h"
#include "data/player/possessions/commanders.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "sample/server/core/handler.h"
#include "support/game_test.h"

#include <gmock/gmock.h>

namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;

// Manage counts through these, so they must stay consecutive and in the order in which the next
// button walks through the commanders.
constexpr std::int32_t Captain = 1, Lady = 2, Magister = 3;

class CommanderTest : public GameTest {
protected:
    void Open()
    {
        Go(SceneType::EMenu);
        Press("CommanderButton");
        // Drops the requests sent on the way in, so a later TakeRequests holds just what the test
        // itself caused.
        TakeRequests();
    }

    void Manage(std::int32_t commanderID)
    {
        Open();
        // The scene starts at Captain, so Lady (2) takes one press of the next button and Captain
        // none.
        for (std::int32_t id = Captain; id < commanderID; ++id)
            Press("nextButton");
        Press("moveDetailBtn");
    }

    void ExpectErrorAndClose(BMError error)
    {
        EXPECT_THAT(ShownTexts(), Contains(BMString::GetErrorString(ToInt(error))));
        Press("Confirm");
    }
};

TEST_F(CommanderTest, ATierUpOpensLevelsAndASkillInTheSameVisit)
{
    Manage(Lady);
    Press("tabPassiveBtn");
    // Before the tier-up this skill is still closed. The refusal comes from the client itself: a
    // popup opens and no request goes out.
    Press("passive2");
    EXPECT_TRUE(IsOpen("PopupboxConfirm"_popup));
    Press("Confirm");
    EXPECT_THAT(TakeRequests(), IsEmpty());

    Press("tabInfoBtn");
    Press("tierUpBtn");
    // The same visit goes on without reopening the scene, so the new limit of 20 has to be there
    // as soon as the tier-up is answered.
    Press("levelUpBtn");
    EXPECT_THAT(ShownTexts(), Contains(BMString::GetString("commander.level"_text, 11, 20)));

    Press("tabPassiveBtn");
    Press("passive2");
    Press("OkBtn");
    EXPECT_THAT(ShownTexts(), Contains(BMString::GetString("commander.level"_text, 2, 5)));
    ExpectStoreMatchesAccount();

    PressBack();
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EMenu);
    // After a restart of both sides the level comes from what was saved, not from what the screen
    // still remembered.
    RestartBoth();
    EXPECT_EQ(BMUserInfo::GetCommander(Lady)->Level, 11);
}

TEST_F(CommanderTest, ASlowReplyIsPaidOnceAndARefusalFreesTheButton)
{
    Manage(Captain);
    // The refused request must leave the button usable, or the taps below would do nothing.
    RefuseNext("CommanderLvUpReq");
    Press("levelUpBtn");
    Press("Confirm");

    // Both taps fall within 0.7 seconds, before the delayed reply is in. Level 15 is one step up,
    // the same level that a single tap reaches in the next test, so a second payment would show
    // here.
    servers.DelayReplies(1);
    for (int press = 0; press < 2; ++press) {
        SimulatedInput::TapNamed("levelUpBtn");
        Pass(0.35);
    }
    Pass(1);
    EXPECT_EQ(BMUserInfo::GetCommander(Captain)->Level, 15);

    Settle();
    Press("tabPassiveBtn");
    Press("passive1");
    // Clears the level-up requests, so the list checked below holds the skill's request alone.
    TakeRequests();
    servers.DelayReplies(1);
    SimulatedInput::TapNamed("OkBtn");
    Pass(0.35);
    EXPECT_FALSE(SimulatedInput::TapNamed("passive1")) << "the step that is being paid for still covers it";
    // A second tap on the same button during the wait. The single request in the list below shows
    // that it sent nothing.
    SimulatedInput::TapNamed("OkBtn");
    Pass(1.5);
    EXPECT_THAT(TakeRequests(), ElementsAre("CommanderPassiveSkillLvUpReq"));
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0);
    ExpectStoreMatchesAccount();
}

TEST_F(CommanderTest, ALevelWhoseReplyIsLostIsShownAfterTheNewLogin)
{
    Manage(Captain);
    // The delay is far longer than the time that passes here, so the reply can't arrive before the
    // link is cut. It goes back to 0 afterwards, or the new login would have to wait as well.
    servers.DelayReplies(1000);
    SimulatedInput::TapNamed("levelUpBtn");
    Pass(0.2);
    servers.CutLinks();
    servers.DelayReplies(0);
    Pass(10);
    // The server had raised the level before its reply was lost, so the login brings 15 without
    // another tap.
    EXPECT_EQ(BMUserInfo::GetCommander(Captain)->Level, 15);
    EXPECT_THAT(ShownTexts(), Contains(BMString::GetString("commander.level"_text, 15, 20)));
}

TEST_F(CommanderTest, OnlyATierBelowTheHighestLeadsToAnother)
{
    // Tier 3 is the highest. Levels can still be raised there, but the goal that points to a next
    // tier is gone.
    Arrange([] { Server::OwnCommander(Captain)->Tier = 3; });
    Manage(Captain);
    EXPECT_TRUE(IsShown("levelUpBtn"));
    EXPECT_FALSE(IsShown("levelGoal"));
}

TEST_F(CommanderTest, NothingIsSentAtTheTopOrWithoutTheMeans)
{
    // One arrangement serves both halves: Captain is at the top in tier, level and skills, and the
    // lack of gold is what stops Lady's tier-up further down.
    Arrange([] {
        const auto captain = Server::OwnCommander(Captain);
        captain->Tier = 3;
        captain->Level = 20;
        for (const auto& skill : captain->vecSkillInfo)
            skill->Level = 5;
        Server::Holding(ResourceType::Gold)->Value1 = 0;
    });
    Manage(Captain);
    // At the top the level text gives way to a fixed one, and a press on the skill is answered
    // with an error instead of the step popup.
    EXPECT_THAT(ShownTexts(), Contains(BMString::GetString("skills.highest"_text)));
    Press("tabPassiveBtn");
    Press("passive1");
    ExpectErrorAndClose(BMError::Error_CommanderPassiveMaxLevel);

    // Only a press may offer what is lacking.
    Manage(Lady);
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0);
    Press("tierUpBtn");
    EXPECT_THAT(TakeRequests(), Not(Contains("CommanderTierUpReq")));
}

TEST_F(CommanderTest, MusicIsLearnedPlayedRaisedAndStopped)
{
    Manage(Lady);
    Press("tabBGMBtn");
    EXPECT_THAT(ShownTexts(), Contains("No music"));
    Press("btnManage");
    Press("Music1/plusBtn");
    Press("OkBtn");
    Press("Music1/playBtn");

    // Learning the second piece is refused with an error. The learning popup stays open beneath
    // that message, which is why it takes a cancel of its own.
    Press("Music2/plusBtn");
    Press("OkBtn");
    ExpectErrorAndClose(BMError::Error_CommanderLeanBGM);
    Press("CancelBtn");
    PressBack();

    // Raising the grade keeps the music playing under its new name, with II at the end. That is
    // the highest grade, so the next press ends in an error.
    Press("bgmBtn");
    Press("OkBtn");
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0);
    EXPECT_THAT(ShownTexts(), Contains("March of the Seven Roads II"));
    Press("bgmBtn");
    ExpectErrorAndClose(BMError::Error_CommanderBGMMaxGrade);

    Press("btnManage");
    // The piece was started from the row Music1 and is stopped from Music2, since the raise has
    // moved it on. Nothing selected is stored as -1.
    Press("Music2/pauseBtn");
    EXPECT_EQ(BMUserInfo::GetCommander(Lady)->SelectBGMSkillID, -1);
    // The exact list also proves that the two refused steps, learning the second piece and raising
    // beyond the top, sent no request.
    EXPECT_THAT(TakeRequests(), ElementsAre("CommanderBgmLearnReq", "ChangeCommanderBGMSkillSelectInfoReq",
                                            "CommanderBgmGradeUpReq", "ChangeCommanderBGMSkillSelectInfoReq"));
    ExpectStoreMatchesAccount();
}

TEST_F(CommanderTest, OnlyTestersAreGivenACommander)
{
    Open();
    // Going back from the first commander wraps round to the last one, Magister.
    Press("prevButton");
    EXPECT_THAT(ShownTexts(), Contains("Magister Orin"));
    EXPECT_FALSE(SimulatedInput::TapNamed("buyBtn"));

    // The scene is opened again after the change, so that it is built with the new setting.
    Settings::Current().bromserverInfo.isReal = false;
    Open();
    Press("prevButton");
    // A refused grant must not be announced as bought, and the button has to work again for the
    // next press.
    RefuseNext("CheatGetResourceReq");
    Press("buyBtn");
    EXPECT_THAT(ShownTexts(), Not(Contains(BMString::GetString("commander.bought"_text))));
    Press("Confirm");

    Press("buyBtn");
    Press("Confirm");
    Press("moveDetailBtn");
    EXPECT_TRUE(BMUserInfo::GetCommander(Magister));
    ExpectStoreMatchesAccount();
}

} // namespace
