/*
 * Picks what the heart heater's guide says: a waiting line when the screen starts with a story
 * group set, and an acceptance line when the server confirms the selection. Both go through
 * SetState, and Speak drops a line if a voice is already playing.
 */
#include "data/player/battles/battle_random.h"
#include "data/player/battles/heart_heater.h"
#include "framework/scenes/base_scene.h"
#include "framework/sound/bm_sound.h"
#include "net/game_server/heart_heater.h"
#include "widgets/speech/npc_state_speech_ui.h"

struct NPCHeartheaterSpeechInfo : NPCSpeechInfo {
    ENUM_IN_CLASS(STATE, NONE = 0, WAIT = 1, WAIT2 = 2, QUEST_SELECT = 3, QUEST_CLEAR = 4, QUEST_FAIL = 5, QUEST_CHANGE = 6,
                  QUEST_ACCEPT = 7, ENDED = 8, QUEST_BUY = 9)
    STATE state = STATE::NONE;

    FIELDS_OF(NPCSpeechInfo, state)
};

// The words of the heart heater's guide, who interrupts nobody.
class NPCHeartheaterSpeechUI : public NPCStateSpeechUI<NPCHeartheaterSpeechInfo> {
public:
    Link<BaseScene> sceneInfo;
    FIELDS_OF(NPCStateSpeechUI, sceneInfo)

protected:
    void Start() override
    {
        NPCStateSpeechUI::Start();
        // With a story group of -1 no waiting line is chosen; otherwise a roll of 50 gives WAIT2
        // and a roll of 51 gives WAIT.
        if (BMUserInfo::GetHeartHeaterStoryGroup() != -1)
            SetState(BMUserInfo::GetLocalPlayRand(0, 100) < 51 ? STATE::WAIT2 : STATE::WAIT);
        GameServer::OnSelectHeartHeaterAck().Subscribe(this, [this](std::int32_t error) {
            if (error == 0)
                SetState(STATE::QUEST_ACCEPT);
        });
    }

    void Speak(STATE now) override
    {
        if (!BMSound::Instance()->IsPlayingVoice())
            NPCStateSpeechUI::Speak(now);
    }
};
COMPONENT(NPCHeartheaterSpeechUI)
