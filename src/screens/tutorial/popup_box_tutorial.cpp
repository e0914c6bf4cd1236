/*
 * Plays a guide's steps in order, offers a delayed exit and records the guide as seen once its
 * condition is met. That condition is either the end of the steps or a reply of the game server,
 * depending on clearFlag. Start sets up the exit and the saving before the steps run, since the
 * first step already uses the exit. A further component opens a guide on a first visit.
 */
#include "content/assets/asset.h"
#include "data/player/offers/missions.h"
#include "data/rules/dungeons/progression.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "framework/scenes/bm_scene.h"
#include "framework/story/bm_tutorial.h"
#include "framework/story/tutorial_guide.h"
#include "framework/story/tutorial_item.h"
#include "framework/story/tutorial_steps.h"
#include "net/game_server/dungeons.h"
#include "net/game_server/heart_heater.h"
#include "net/game_server/heroes.h"
#include "net/game_server/idle_rewards.h"
#include "screens/tutorial/tutorial_skip_ui.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"

// What finishes a guide, besides its exit.
ENUM(CLEAR_FLAG,
    TUTORIAL_PLAY_COMPLETE = 0,
    ROGUELIKE_STAGE_DUNGEON_START = 1,
    ROGUELIKE_STAGE_DUNGEON_CLEAR = 2,
    DUNGEON_CLEAR = 3,
    UNIT_LEVELUP = 4,
    TIME_REWARD = 5)

// A guide: a few steps that explain a feature over the present screen. BMTutorial::ShowTutorial opens it by its template's name.
class PopupBoxTutorial : public TutorialGuide {
public:
    std::int32_t tutorialID = BMTutorial::NoTutorial; // without one it is never remembered as seen
    CLEAR_FLAG clearFlag = CLEAR_FLAG::TUTORIAL_PLAY_COMPLETE;
    bool exitInProgress = false;           // the button "Exit" offers to end it early
    float timer = 5;                       // seconds from the start of a step until that button comes
    Link<SceneObject> sequence;            // holds the steps
    Link<UnitDetailSkeletonHelper> helper; // optional
    std::string memo;                      // for template editors only
    FIELDS_OF(TutorialGuide, tutorialID, clearFlag, exitInProgress, timer, sequence, helper, memo)

protected:
    // Hidden before Start, so that no step shows until PlaySteps brings it up.
    void Created() override { TutorialSteps::HideAll(*sequence); }

    void Start() override
    {
        if (helper)
            helper->SetDetailSkeleton();
        // One that ends with a deed goes along to where that is done.
        if (clearFlag == CLEAR_FLAG::TUTORIAL_PLAY_COMPLETE)
            BMScene::OnLoadStart().AsSignal().Merge(BMScene::OnTutorialLoadStart().AsSignal()).Subscribe(this, [this] {
                Object()->Destroy();
            });
        FindExit();
        SaveWhenCleared();
        RunWith(this, PlaySteps());
    }

private:
    void FindExit()
    {
        // A direct child named "Exit" takes precedence over one deeper down.
        auto exit = Object()->Find("Exit");
        if (!exit)
            exit = Object()->FindBelow("Exit");
        if (!exit)
            return;
        // The button is hidden even where no early end is offered. exitObj then stays null, which
        // makes OfferExitLater do nothing.
        exit->Show(false);
        exitObj = exitInProgress ? exit->Get<Button>() : nullptr;
        if (exitObj)
            exitObj->OnPress().Subscribe(this, [this] { AskWhetherToSkip(); });
    }

    void SaveWhenCleared()
    {
        const auto save = [this] { Save(); };
        // For replies that carry an error code: anything but 0 is passed over, so a failed attempt
        // does not mark the guide as seen.
        const auto onSuccess = [&](const Stream<std::int32_t>& reply) {
            reply.Where([](std::int32_t error) { return error == 0; }).Subscribe(this, save);
        };
        switch (clearFlag) {
        // Nothing to wait for: CompleteTutorial saves this kind when its steps are through.
        case CLEAR_FLAG::TUTORIAL_PLAY_COMPLETE: return;
        case CLEAR_FLAG::ROGUELIKE_STAGE_DUNGEON_START: return onSuccess(GameServer::OnHeartHeaterDungeonStartAck());
        case CLEAR_FLAG::ROGUELIKE_STAGE_DUNGEON_CLEAR: GameServer::OnHeartHeaterDungeonEndAck().Subscribe(this, save); return;
        case CLEAR_FLAG::DUNGEON_CLEAR: GameServer::OnDungeonEnd().Subscribe(this, save); return;
        case CLEAR_FLAG::UNIT_LEVELUP: return onSuccess(GameServer::OnUnitLevelUpAck());
        case CLEAR_FLAG::TIME_REWARD: GameServer::OnDungeonAutoPlayRewardMainAsObservable().Subscribe(this, save); return;
        }
    }

    Sequence PlaySteps()
    {
        // The callback runs for the steps as they begin, which hides the exit again and restarts
        // its delay.
        co_await TutorialSteps::Play(sequence, [this](Link<TutorialItem>) { OfferExitLater(); });
        CompleteTutorial();
    }

    void OfferExitLater()
    {
        if (!exitObj)
            return;
        exitObj->Object()->Show(false);
        exitDelay = RunWith(this, OfferExit());
    }

    Sequence OfferExit()
    {
        // With the default of 5, a step that begins at second 12 gets its button at second 17.
        co_await Seconds(timer);
        exitObj->Object()->Show(true);
    }

    void CompleteTutorial()
    {
        // Other kinds are not saved for having been read to the end; that is left to the replies
        // followed in SaveWhenCleared.
        if (clearFlag == CLEAR_FLAG::TUTORIAL_PLAY_COMPLETE)
            Save();
        BMTutorial::ClearCanvas();
    }

    void Save() { BMTutorial::SaveTutorial(tutorialID); }

    void AskWhetherToSkip()
    {
        BMAsset::InstantiateAsObservable("common", "TutorialSkipPf").NotNone().Subscribe(this, [this](Link<SceneObject> dialog) {
            // As a child of the guide, the dialog goes when the guide is destroyed.
            dialog->SetParent(Object());
            const auto answers = dialog->Get<TutorialSkipUI>();
            answers->OkBtn->OnPress().Subscribe(this, [this, answers] {
                // Both buttons are disabled first, so a second press cannot save and clear again.
                answers->OkBtn->SetUsable(false);
                exitObj->SetUsable(false);
                // Skipping counts as seen whatever clearFlag says, even if the deed was not done.
                Save();
                BMTutorial::ClearCanvas();
            });
            // Declining removes just the dialog. The steps were not stopped for it, so the guide
            // is wherever they have got to.
            answers->CancelBtn->OnPress().Subscribe(this, [dialog] { dialog->Destroy(); });
        });
    }

    Link<Button> exitObj;
    RunSlot exitDelay;
};
COMPONENT(PopupBoxTutorial)

// The texts of a guide made of pictures.
class PopupBoxTutorialImg : public Component {
public:
    std::vector<Link<Label>> textList;
    FIELDS_OF(Component, textList)
};
COMPONENT(PopupBoxTutorialImg)

// Opens a guide for whoever sees this screen for the first time after a dungeon has been cleared.
class FirstVisitGuide : public Component {
public:
    std::string guide; // its template
    std::int32_t tutorialID = BMTutorial::NoTutorial;
    std::int32_t dungeonClear = -1;
    FIELDS_OF(Component, guide, tutorialID, dungeonClear)

protected:
    void Start() override
    {
        // The guide saves itself under its own tutorialID. The number here has to be the same, or
        // the guide would count as news again on the next visit.
        const bool isNews = !BMUserInfo::CheckClearTutorial(tutorialID) && BMContents::CheckDungeonClear(dungeonClear);
        // Nothing opens while a tutorial is playing or another guide is already on the canvas. The
        // canvas is tested before it is searched, as there may be none.
        if (isNews && !BMTutorial::IsPlaying() && BMTutorial::Canvas() && !BMTutorial::Canvas()->GetBelow<TutorialGuide>())
            BMTutorial::ShowTutorial(guide);
    }
};
COMPONENT(FirstVisitGuide)
