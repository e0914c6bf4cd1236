#include "framework/sound/bm_sound.h"
#include "sample/server/core/handler.h"
#include "support/piece_test.h"
#include "widgets/speech/npc_s_behavior_speech_ui.h"

using testing::AnyOf;
using testing::StartsWith;

namespace {

constexpr double LongestSpeech = 8;

class NpcSpeech : public PieceTest {
protected:
    // What stands in the character's bubble.
    static std::string Spoken()
    {
        const auto bubble = Scene::Root().GetBelow<NPCSBehaviorSpeechUI>()->Object();
        return bubble->IsShown() && bubble->Get<CanvasGroup>()->Alpha() > 0 ? bubble->GetBelow<Label>()->Text() : "";
    }
};

TEST_F(NpcSpeech, TheShopkeeperGreetsOnceAndTurnsToHisRequests)
{
    Go(SceneType::EWorldShop);
    EXPECT_THAT(Spoken(), AnyOf(StartsWith("Fresh"), StartsWith("Look"), StartsWith("My best")));
    Press("SimpleUI");
    EXPECT_THAT(Spoken(), StartsWith("A small errand")) << "a new line cuts the last one short";
    Pass(LongestSpeech);
    EXPECT_EQ(Spoken(), "");
    PressBack();
    EXPECT_EQ(Spoken(), "");
}

TEST_F(NpcSpeech, TheKeeperCommentsOnEachSwapOfARequest)
{
    Go(SceneType::EDimensionGacha);
    Press("BtnBaseCube");
    EXPECT_THAT(Spoken(), StartsWith("Do you hear it hum"));
    Press("SimpleUI");
    for (int swap = 1; swap <= 2; ++swap) {
        Pass(LongestSpeech);
        EXPECT_EQ(Spoken(), "");
        Press("ChangeRequestBtn");
        Press("Buttons/Yes");
        EXPECT_THAT(Spoken(), StartsWith("Something else")) << swap;
    }
}

TEST_F(NpcSpeech, TheSmithJudgesACardASecondAfterItIsTaken)
{
    Go(SceneType::EDimensionBlackSmith);
    Pass(LongestSpeech);
    Press("Slot1/EndObj/CompleteBtn");
    EXPECT_EQ(Spoken(), "");
    Pass(1);
    EXPECT_THAT(Spoken(), StartsWith("It will do"));
}

TEST_F(NpcSpeech, TheGuideSpeaksOverNobody)
{
    BMSound::Instance()->InitSound();
    for (const bool isTalking : {false, true}) {
        OnServer([] { Server::Own<BRHeartHeaterInfo>()->storyGroupID = -1; });
        Go(SceneType::EWorldScene);
        Press("RoguelikeBtn");
        if (isTalking)
            BMSound::Instance()->PlayAudioClipVoice(1, VoiceType::vDialogMain_1);
        Press("SelectStoryGroupBtn");
        EXPECT_EQ(Spoken(), isTalking ? "" : "Good. Pack light, and count your friends.");
    }
}

} // namespace
