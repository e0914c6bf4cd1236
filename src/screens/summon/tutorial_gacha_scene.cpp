#include "framework/story/bm_tutorial.h"
#include "framework/story/tutorial_event.h"
#include "framework/story/tutorial_item.h"
#include "net/protocol/game/summons.h"
#include "net/session/request_guard.h"
#include "screens/summon/summon_tabs_scene.h"
#include "widgets/requests/request_simple_ui.h"

// The summon screen in a tutorial. It opens one cube at the guide's word, and is the player's own after that.
class TutorialGachaScene : public SummonTabsScene {
public:
    bool isTutorialUI = true; // the tabs stay where they are
    Link<RequestSimpleUI> quest;
    FIELDS_OF(SummonTabsScene, isTutorialUI, quest)

protected:
    void Created() override
    {
        BMTutorial::OnDispatchEvent().Subscribe(this, [this](const Ref<TutorialEvent>& event) { OnTutorialEvent(*event); });
    }

    bool MayTurnTabs() const override { return !isTutorialUI; }

private:
    void OnTutorialEvent(const TutorialEvent& event)
    {
        if (event.tutorialEventType == TutorialEventType::GachaBtn)
            OpenCube(event);
        else if (event.tutorialEventType == TutorialEventType::ReleaseTutorial)
            Release();
    }

    // The hero tab plays the opening, with whose end the step is over: a rare hero's takes longer.
    void OpenCube(const TutorialEvent& event)
    {
        tabHero->OnGachaAnimationEnded().First().Subscribe(this, [step = event.eventItem] {
            if (step)
                step->Completed();
        });
        summon.Send(
            this, [&] { GameServer::JoinDimensionGachaReq(event.gachaID, /*actionType=*/0, /*choiceSummonHeroID=*/-1); }, nullptr,
            BMTutorial::PutOff);
    }

    void Release()
    {
        isTutorialUI = quest->isTutorialUI = false;
        if (std::exchange(tabHero->isTutorialUI, false))
            tabHero->SetUIBtnEvent();
        // Only a chosen tab has a way back.
        tabUI->SetOn(EDimensionGachaTabItemType::Hero);
    }

    RequestGuard summon;
};
COMPONENT(TutorialGachaScene)
