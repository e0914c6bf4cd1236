/*
 * Passes the back key down a chain that ends with the first one to use it: the floating menu, the
 * chat, the screen's own panel or the front popup, and last the way back or the question whether
 * to quit. A scene hears the key only after SetBackPressKey.
 */
#include "framework/scenes/base_scene.h"

#include "account/auth.h"
#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "data/player/possessions/units.h"
#include "engine/ui/input/input.h"
#include "framework/menu/floating_objects.h"
#include "framework/popup_args/dialogs.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "framework/story/bm_tutorial.h"

COMPONENT(BaseScene)

namespace {

bool HasWayBack()
{
    const SceneType scene = BMScene::CurrentScene();
    return scene != SceneType::EMenu && scene != SceneType::EResourceUpdate && scene != SceneType::EAuth;
}

// Who hasn't signed in has no heroes who could go on without him.
void AskWhetherToQuit()
{
    // Pressing the key again doesn't stack a second question on the first.
    if (BMPopupBox::CheckPopupBox("PopupBoxCloseGame"_popup))
        return;
    const auto question = Ref<PBCloseGame>::Make();
    question->strDesc =
        BMString::GetString(BMUserInfo::GetUnitList().empty() ? "closeGame.farewell"_text : "closeGame.hint"_text);
    question->subjectYes.Subscribe(&Owner::Program(), BMAuth::Quit);
    BMPopupBox::ShowPopupBox(question);
}

} // namespace

void BaseScene::SetBackPressKey(BackKeyOptions options)
{
    // The tutorial is asked about once, when subscribing, and not at each press.
    if (options.duringTutorial || !BMTutorial::IsPlaying())
        Input::BackPresses(options.repeatSeconds).Subscribe(this, [this] { HandleBackKey(); });
}

void BaseScene::HandleBackKey()
{
    // During a change CurrentScene is the next screen already, which this key isn't meant for.
    if (!IsShown() || BMScene::isMoveScene() || IgnoresBackKey())
        return;
    if (BMUserInfo::State().flotingMenuOpen)
        return BMUserInfo::State()._flotingMenuOpen.Publish(false);
    if (FloatingObjects::ShrinkChat())
        return;

    const bool hasPopup = BMPopupBox::GetCountActivePopupbox() > 0;
    // With a popup open, the panel gets its turn only if ClosesPanelFirst says so. If
    // CloseOwnPanel answers false, the key goes on to the popup or the way back.
    if ((!hasPopup || ClosesPanelFirst()) && CloseOwnPanel())
        return;
    if (hasPopup)
        BMPopupBox::CloseFrontPopupBox();
    else
        GoBack();
}

void BaseScene::GoBack()
{
    if (HasWayBack())
        BMScene::PreScene();
    else
        AskWhetherToQuit();
}
