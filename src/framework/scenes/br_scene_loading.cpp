/*
 * Covers a change of scene with a block that FadeIn shows at once and FadeOut hides. The block
 * turns black only while a background download runs. BMScene's Change awaits both, so the next
 * scene isn't loaded until the screen is dark.
 */
#include "framework/scenes/br_scene_loading.h"

#include "content/patch/background_download.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/tweens.h"
#include "framework/built_in_singleton.h"
#include "framework/scenes/bm_scene.h"
#include "framework/text/bctm_pro.h"

COMPONENT(BRSceneLoading)

namespace {

constexpr std::int32_t DownloadingText = 34619;

bool IsFadeVisible()
{
    // The current scene is already the target of the change here, so a change to the main menu is
    // never darkened. FadeOut asks anew: if the download has ended meanwhile, the block just
    // vanishes.
    return BMPatcher::backgroundAssetBundle().IsDownloading() && BMScene::CurrentScene() != SceneType::EMenu;
}

// In real time, since a paused battle can be left too.
Tween FadeTo(Link<Graphic> graphic, Color color, float seconds)
{
    return Tweens::Tint(graphic, color, seconds).InRealTime();
}

} // namespace

Link<BRSceneLoading> BRSceneLoading::Instance()
{
    return BuiltInSingleton<BRSceneLoading>();
}

Sequence BRSceneLoading::FadeIn()
{
    ++fadeInCount;
    // A fade-out still running would go on tinting the block.
    Tween::KillAllOn(block.Get());
    block->SetColor(Color::Clear());
    block->Object()->Show(true);
    if (!IsFadeVisible())
        co_return;

    if (noticeText)
        ShowNotice();
    co_await FadeTo(block, Color::Black(), fadeInOutDuration);
}

Sequence BRSceneLoading::FadeOut()
{
    if (IsFadeVisible()) {
        const std::int32_t fadeIn = fadeInCount;
        if (noticeText)
            FadeTo(noticeText, Color::Clear(), fadeInOutDuration);
        co_await FadeTo(block, Color::Clear(), fadeInOutDuration);

        // The next change has begun meanwhile, and needs the block.
        if (fadeIn != fadeInCount)
            co_return;
    }

    ShowPart(noticeText, false);
    block->Object()->Show(false);
}

void BRSceneLoading::ShowNotice()
{
    noticeText->Object()->Show(true);
    if (const auto noticeBCTM = noticeText->Object()->Get<BCTMPro>())
        noticeBCTM->SetStringID(DownloadingText, BRFontType::ETitle);
    Tween::KillAllOn(noticeText.Get());
    // White without alpha, so that only the opacity rises and no grey shows on the way.
    noticeText->SetColor(Color::White().WithAlpha(0));
    FadeTo(noticeText, Color::White(), fadeInOutDuration);
}
