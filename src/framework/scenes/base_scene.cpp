#include "framework/scenes/base_scene.h"

#include "account/auth.h"
#include "data/player/player_state.h"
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

void AskWhetherToQuit()
{
    if (BMPopupBox::CheckPopupBox(EPopupboxType::PopupBoxCloseGame))
        return;
    const auto question = Ref<PBYesNo>::Make();
    question->subjectYes.Subscribe(nullptr, BMAuth::Quit);
    BMPopupBox::ShowPopupBox(EPopupboxType::PopupBoxCloseGame, question);
}

void GoBack()
{
    // CurrentScene is the next screen by now, which this key isn't meant for.
    if (BMScene::isMoveScene())
        return;
    if (BMUserInfo::State().flotingMenuOpen)
        return BMUserInfo::State()._flotingMenuOpen.Publish(false);
    if (FloatingObjectCamera::ShrinkChat())
        return;

    if (BMPopupBox::GetCountActivePopupbox() > 0)
        BMPopupBox::CloseFrontPopupBox();
    else if (HasWayBack())
        BMScene::PreScene();
    else
        AskWhetherToQuit();
}

} // namespace

void BaseScene::SetBackPressKey()
{
    if (!BMTutorial::IsPlaying())
        Input::BackPresses().Where([this] { return IsShown(); }).Subscribe(this, GoBack);
}
