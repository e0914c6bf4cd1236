/*
 * Decides what the back button and the back key do on a preview screen. The derived screen
 * supplies the preview through Preview(), and its Playing() value makes the key be ignored during
 * a skill.
 */
#include "battle/preview/skill_preview_scene.h"

#include "battle/preview/skill_preview.h"
#include "engine/ui/controls/button.h"
#include "framework/actions/purchasing.h"
#include "framework/popups/error_popups.h"
#include "framework/scenes/bm_scene.h"

void SkillPreviewScene::Start()
{
    BackSceneBtn->OnPress().Subscribe(this, BMScene::PreScene);
    SetBackPressKey({.duringTutorial = true});
}

bool SkillPreviewScene::IgnoresBackKey() const
{
    return Preview().Playing().Value();
}

void SkillPreviewScene::GoBack()
{
    // During a purchase the key brings up an error and the screen stays; otherwise it returns to
    // the previous scene.
    if (BMPurchasing::IsPurchasing())
        BMPopupBox::ShowClientError(BMError::Error_PerchasingProgress);
    else
        BMScene::PreScene();
}
