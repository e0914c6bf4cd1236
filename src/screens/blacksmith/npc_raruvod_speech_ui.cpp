/*
 * Picks what the smith says by setting a state when the screen starts and when server replies
 * arrive. Starting work is answered at once, the two kinds of result a second later.
 */
#include "base/record_lists.h"
#include "data/player/battles/battle_random.h"
#include "net/game_server/scene_cards.h"
#include "widgets/speech/npc_state_speech_ui.h"

namespace {

// The card is looked at first.
constexpr double SecondsToJudge = 1;

} // namespace

struct NPCRaruvodSpeechInfo : NPCSpeechInfo {
    ENUM_IN_CLASS(STATE, NONE = 0, WAIT = 1, WAIT2 = 2, MANUFACTOR = 3, RESULT_LOW = 4, RESULT_NORMAL = 5, RESULT_SPECIAL = 6)
    STATE state = STATE::NONE;

    FIELDS_OF(NPCSpeechInfo, state)
};

// The words of the smith.
class NPCRaruvodSpeechUI : public NPCStateSpeechUI<NPCRaruvodSpeechInfo> {
public:
    FIELDS_OF(NPCStateSpeechUI)

protected:
    void Start() override
    {
        using enum STATE;
        NPCStateSpeechUI::Start();
        GameServer::OnSceneCardManufactureAck().Subscribe(this, [this] { SetState(MANUFACTOR); });
        // He thinks little of a card that came by waiting, whatever its rank.
        GameServer::OnSceneCardSlotRewardAck().Delay(SecondsToJudge).Subscribe(this, [this] { SetState(RESULT_LOW); });
        // The rank is an index into the three results: 0 gives RESULT_LOW, 2 gives RESULT_SPECIAL,
        // and -1 or 3 leaves his words as they are.
        GameServer::OnSceneCardSlotImmediateCommitAck().Delay(SecondsToJudge).Subscribe(this, [this](std::int32_t rank) {
            if (constexpr std::array results{RESULT_LOW, RESULT_NORMAL, RESULT_SPECIAL}; rank >= 0 && rank < CountOf(results))
                SetState(results[rank]);
        });
        // The greeting is drawn by lot: 50 gives WAIT2, 51 gives WAIT.
        SetState(BMUserInfo::GetLocalPlayRand(0, 100) < 51 ? WAIT2 : WAIT);
    }
};
COMPONENT(NPCRaruvodSpeechUI)
