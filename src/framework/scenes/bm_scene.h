#pragma once

#include "base/enums/scene_type.h"
#include "engine/flow/stream.h"
#include "engine/flow/tween.h"
#include "framework/scenes/scene_arg.h"

class SceneObject;

// Changes from one screen to the next, one change at a time, and keeps the way back.
namespace BMScene {

// The screen that is shown, or that a running change leads to.
SceneType CurrentScene();

// True from the start of a change until the new scene stands. Meanwhile further changes are ignored and popups wait.
bool isMoveScene();

// Whether a tutorial's scene stands in for the current one, which may be the sign-in.
bool inTutorialScene();

// How many changes have begun: the same screen stands while it stays the same.
std::int32_t ChangeCount();

// Set by the root of a battle. A change of screen sets it back; a tutorial's scene, which only stands in, doesn't.
bool ingameScene();
void SetIngameScene();

// Set by the root of a team screen, which then has the selected stage in its record (SAStage), however it was opened.
void KeepSelection();

struct ChangeOptions {
    bool stack = true;    // the screen that is left goes on the back stack
    bool refresh = false; // loads the current screen once more
};

// If the scene can't be loaded, the old one stays and the player is told.
void LoadScene(SceneType eType, ChangeOptions options = {});
// The screen that the record names, which is to show that.
void LoadScene(Ref<SceneArg> shown, ChangeOptions options = {});

// What the current screen has been told to show; none if nothing.
const Ref<SceneArg>& CurrentArg();
void SetCurrentArg(Ref<SceneArg> shown);

// For a screen that keeps in its record where it stands, so that the way back finds it there. Once a change has begun, the
// current record is the next screen's, and the old one notes nothing more.
template<class Arg> Ref<Arg> OwnArg()
{
    if (const auto own = CurrentArg().As<Arg>())
        return own;
    const auto own = Ref<Arg>::Make();
    if (!isMoveScene())
        SetCurrentArg(own);
    return own;
}

// Back to the screen on top of the back stack, or else to the main menu.
void PreScene();
void ReloadScene();

void ClearPreSceneList();
void RemovePreScene();

// A tutorial's scenes stand in for the current screen, which stays the same.
void LoadTutorialScene(std::int32_t tutorialID, std::int32_t sceneID);
bool CheckTutorialSceneFile(std::int32_t tutorialID);

// The target when a change starts; the current screen when any scene stands: a tutorial's too, and the old one after a failure.
Stream<SceneType> OnLoadStart();
Stream<SceneType> OnLoadScene();

// The tutorial's id when its change starts, and when its scene has been uncovered.
Stream<std::int32_t> OnTutorialLoadStart();
Stream<std::int32_t> OnTutorialLoadScene();

// An empty tween sequence that the next change kills. None while a change runs.
TweenSequence Sequence();

// False for the four scenes that ship with the program.
bool IsPackedScene(SceneType sceneType);

// Empty where there is none.
std::string GetSceneName(SceneType sceneType = CurrentScene());
std::string GetSceneAssetBundleName(SceneType scene = CurrentScene());

} // namespace BMScene
