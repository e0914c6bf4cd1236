/*
 * Picks the keeper's words from the state of the summon screen. She greets once, when the screen
 * first reaches SELECT, and speaks of a request each time it reaches REQUEST. Without a sceneInfo
 * only the base class's behaviour is left.
 */
#include "base/records/events/br_event_info.h"
#include "data/player/offers/summons.h"
#include "data/rules/events/event_list.h"
#include "screens/summon/dimension_gacha_data_dependency.h"
#include "widgets/speech/npc_request_speech_ui.h"

namespace {

constexpr std::int32_t BaseCube = 1;

// Whether the list of cubes offers that one.
bool IsOffered(std::int32_t gachaID)
{
    // The cube's ID stands as text in the event's first argument, so it is parsed before it is
    // compared.
    return std::ranges::any_of(BMEvent::TryGetEventTime(EventKind::HeroCube),
                               [gachaID](const auto& event) { return ParseInt(event->Arg1) == gachaID; });
}

} // namespace

struct NPCZudorSpeechInfo : NPCSpeechInfo {
    ENUM_IN_CLASS(STATE, NONE = 0, WAIT_OPENABLE_GACHA = 1, WAIT2_OPENED_GACHA = 2, REQUEST_JOIN = 3, REQUEST_START = 4,
                  REQUEST_CHANGE = 5, REQUEST_COMPLETE = 6)
    STATE state = STATE::NONE;

    FIELDS_OF(NPCSpeechInfo, state)
};

// The words of the cubes' keeper.
class NPCZudorSpeechUI : public NPCRequestSpeechUI<NPCZudorSpeechInfo> {
public:
    Link<DimensionGachaDataDependency> sceneInfo; // may be none
    FIELDS_OF(NPCRequestSpeechUI, sceneInfo)

protected:
    void Start() override
    {
        using enum DimensionGachaDataDependency::ESTATE;
        NPCRequestSpeechUI::Start();
        if (!sceneInfo)
            return;
        const auto states = sceneInfo->OnSceneStateAsObservable();
        states.Where([](auto shown) { return shown == REQUEST; }).Subscribe(this, [this] { SetState(STATE::REQUEST_JOIN); });
        // First ends the subscription after one match, so later returns to SELECT bring no second
        // greeting.
        states.First([](auto shown) { return shown == SELECT; }).Subscribe(this, [this] { Greet(); });
    }

private:
    void Greet()
    {
        // If the base cube isn't offered, the state stays as it was.
        if (IsOffered(BaseCube))
            SetState(BMUserInfo::IsCubeReady(BaseCube) ? STATE::WAIT_OPENABLE_GACHA : STATE::WAIT2_OPENED_GACHA);
    }
};
COMPONENT(NPCZudorSpeechUI)
