/*
 * Sets up the tutorials' lasting object: it survives scene changes, starts the loading of the
 * tutorials and shows a line of text about the current step. The menu and tester calls set
 * playTutorialID before they load a scene, so the new scene finds the right number.
 */
#include "framework/story/tutorial_manager.h"

#include "account/firebase_message.h"
#include "data/rules/missions/tutorials.h"
#include "engine/platform/application.h"
#include "engine/scene/scene.h"
#include "engine/ui/graphics/label.h"
#include "framework/scenes/bm_scene.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/story/bm_tutorial.h"

COMPONENT(TutorialManager)

void TutorialManager::Created()
{
    Object()->KeepAcrossScenes();
    // The template may ask for the line, but it stays off wherever IsReal holds.
    visibleTutorialStep &= !BMFirebaseMessage::IsReal();
    tutorialStepText->Object()->Show(visibleTutorialStep);
    RunAlways(Tutorials::Load());
    OnNewRecords().Subscribe(this, BMTutorial::SaveLostOnes);
}

void TutorialManager::MoveMenuScene()
{
    BMTutorial::playTutorialID() = BMTutorial::NoTutorial;
    BMScene::LoadScene(SceneType::EMenu);
    tutorialStepText->SetText("");
    tutorialStepText->Object()->Show(false);
}

void TutorialManager::ShowTutorial(std::string name)
{
    BMTutorial::ShowTutorial(name);
}

void TutorialManager::ExecuteTutorial()
{
    BMTutorial::playTutorialID() = executeTutorialName;
    BMScene::LoadTutorialScene(executeTutorialName, 0);
}

void TutorialManager::UpdateTutorialStepText(std::string_view step)
{
    if (!visibleTutorialStep)
        return;
    // Model A, scene B and step C give "[A]B - C".
    tutorialStepText->SetText(fmt::format("[{}]{} - {}", Application::DeviceModel(), Scene::Name(), step));
    tutorialStepText->Object()->Show(true);
}
