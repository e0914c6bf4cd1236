/*
 * Chooses the keeper's lines from the face the shop scene shows. It listens to the scene's state,
 * greets with one of three waiting states at the first sight of the goods, and changes to the
 * joining state when the requests open.
 */
#include "data/player/battles/battle_random.h"
#include "screens/merchant/npc_shop_scene.h"
#include "widgets/speech/npc_request_speech_ui.h"

struct NPCViradSpeechInfo : NPCSpeechInfo {
    ENUM_IN_CLASS(STATE, NONE = 0, WAIT = 1, WAIT2 = 2, WAIT3 = 3, REQUEST_JOIN = 4, REQUEST_START = 5, REQUEST_CHANGE = 6,
                  REQUEST_COMPLETE = 7)
    STATE state = STATE::NONE;

    FIELDS_OF(NPCSpeechInfo, state)
};

// The words of the world shop's keeper.
class NPCViradSpeechUI : public NPCRequestSpeechUI<NPCViradSpeechInfo> {
public:
    Link<NPCShopScene> sceneInfo;
    FIELDS_OF(NPCRequestSpeechUI, sceneInfo)

protected:
    void Start() override
    {
        using enum NPCShopScene::ESTATE;
        NPCRequestSpeechUI::Start();
        const auto faces = sceneInfo->OnStateChange();
        faces.Where([](auto face) { return face == QUEST; }).Subscribe(this, [this] { SetState(STATE::REQUEST_JOIN); });
        // First takes one SHOP only, so coming back from the requests brings no second greeting,
        // while the line above answers each QUEST.
        faces.First([](auto face) { return face == SHOP; }).Subscribe(this, [this] { Greet(); });
    }

private:
    void Greet()
    {
        const std::int32_t draw = BMUserInfo::GetLocalPlayRand(0, 100);
        // The draw splits into near thirds: 67 and above gives WAIT, 34 to 66 gives WAIT2, and 33
        // or less gives WAIT3.
        SetState(draw > 66 ? STATE::WAIT : draw > 33 ? STATE::WAIT2 : STATE::WAIT3);
    }
};
COMPONENT(NPCViradSpeechUI)
