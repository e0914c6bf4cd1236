/*
 * Turns tutorial events into the screens that they ask for. Created subscribes to the events, and
 * OnTutorialEvent picks the way on by type: a summons scene goes through a server query first,
 * while the other two open a popup directly. Events of other types are ignored here.
 */
#include "framework/actions/doors.h"
#include "framework/popup_args/tutorial.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "framework/story/bm_tutorial.h"
#include "framework/story/tutorial_event.h"
#include "net/game_server/summons.h"
#include "net/session/request_guard.h"
#include "screens/hub/hub_badges.h"

// The hub in a tutorial, which leads on to what the lesson is about.
class TutorialMenuSceneArg : public Component {
public:
    FIELDS_OF(Component)

protected:
    void Created() override
    {
        BMTutorial::OnDispatchEvent().Subscribe(this, [this](const Ref<TutorialEvent>& event) { OnTutorialEvent(event); });
    }

    void Start() override { Object()->Get<HubBadges>()->Begin(); }

private:
    void OnTutorialEvent(const Ref<TutorialEvent>& event)
    {
        using enum TutorialEventType;
        if (event->tutorialEventType == MoveTutorialGachaScene)
            EnterSummons(event->nextGachaSceneID);
        else if (event->tutorialEventType == HeroRoadPopupbox)
            Open("PopupBoxHeroRoad"_popup, event);
        else if (event->tutorialEventType == ArenaPopupbox)
            Open("PopupBoxArenaSelect"_popup, event);
    }

    void EnterSummons(std::int32_t sceneID)
    {
        const auto enter = [sceneID] { BMScene::LoadTutorialScene(BMTutorial::playTutorialID(), sceneID); };
        // The tutorial scene is entered on the server's answer and not on sending. `enter` holds
        // the scene number by value, since it can run after this method has returned.
        entry.Send(this, [&] { SendSummonsQuery(); }, GameServer::OnJoinDimensionGachaAck(), enter, BMTutorial::PutOff);
    }

    static void Open(EPopupboxType popup, const Ref<TutorialEvent>& event)
    {
        const auto arg = Ref<PBTutorialArg>::Make(popup);
        arg->isTutorialUI = true;
        // The popup gets the whole event.
        arg->eventItem = event;
        BMPopupBox::ShowPopupBox(arg);
    }

    RequestGuard entry;
};
COMPONENT(TutorialMenuSceneArg)
