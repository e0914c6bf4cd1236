/*
 * Moves the holder of the steps to the tutorials' canvas, hidden step by step, and then plays them
 * in order. Start does so with autoStart; otherwise they wait for LoadingCompleteGameScene.
 */
#include "framework/story/tutorial_common_scene.h"

#include "framework/story/bm_tutorial.h"
#include "framework/story/tutorial_item.h"
#include "framework/story/tutorial_steps.h"

COMPONENT(TutorialCommonScene)

void TutorialCommonScene::Created()
{
    BMTutorial::common() = this;
    TutorialSteps::HideAll(*sequence);
    sequence->SetParent(BMTutorial::Canvas());
}

void TutorialCommonScene::Start()
{
    if (autoStart)
        LoadingCompleteGameScene();
}

void TutorialCommonScene::LoadingCompleteGameScene()
{
    Run(StartSequence());
}

Sequence TutorialCommonScene::StartSequence()
{
    co_await TutorialSteps::Play(sequence, [this](Link<TutorialItem> step) {
        currentTutorialStep = step;
        sequence->MoveToLast();
    });
}

// The steps would outlive the scene.
void TutorialCommonScene::Destroyed()
{
    // Another scene may have registered itself by now, and its link must stay.
    if (BMTutorial::common() == Link(this))
        BMTutorial::common() = nullptr;
    if (sequence)
        sequence->Destroy();
}
