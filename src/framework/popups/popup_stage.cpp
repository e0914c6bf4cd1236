/*
 * Orders the popups by moving their objects among the siblings on the canvas, where a later one
 * lies over an earlier one. Prepare makes the camera and overlays that Stack then arranges, and
 * shows the camera that Stack hides once no popup is left. FadeAway reads the same sibling order
 * to skip popups below the dimming, so the popup must still be in its place when it is called.
 */
#include "framework/popups/popup_stage.h"

#include "engine/platform/window.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/still_picture.h"
#include "engine/ui/tweens.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/popup_box_base.h"

namespace {

constexpr float Overhang = 5;
constexpr float DimmingBelowOne = 0.2f;
constexpr float DimmingBelowSeveral = 0.7f;
constexpr double DimmingSeconds = 0.1;
constexpr double ClosingSeconds = 0.12;
constexpr float ClosedScale = 0.85f;

Link<SceneObject> AddOverlay(std::string_view address, Link<SceneObject> canvas)
{
    const auto overlay = TakeAsset<Template>(address)->Instantiate(canvas);
    overlay->transform.FillParent(-Overhang);
    overlay->Show(false);
    return overlay;
}

} // namespace

Link<SceneObject> PopupStage::Prepare()
{
    if (!popupCamera)
        popupCamera = BMPopupBox::CreatePopupCamera();
    // The camera is kept from popup to popup and only hidden in between, so it has to be shown
    // again each time.
    popupCamera->Show(true);

    auto canvas = Scene::FindByTag(CanvasTag);
    if (!canvas)
        canvas = popupCamera->GetBelow<Canvas>()->Object();
    AddOverlays(canvas);
    return canvas;
}

void PopupStage::AddOverlays(Link<SceneObject> canvas)
{
    if (!PopupBackgroundOverlayBlur)
        PopupBackgroundOverlayBlur = AddOverlay("res:PopupBackgroundOverlayBlur", canvas);
    if (!PopupBackgroundOverlay) {
        PopupBackgroundOverlay = AddOverlay("res:PopupBackgroundOverlay", canvas);
        const auto button = PopupBackgroundOverlay->Get<Button>();
        // Subscribed only when the overlay is made. Doing it on every Prepare would let one press
        // close several popups.
        button->EveryPress().Subscribe(button.Get(), BMPopupBox::CloseDimmingPopupBox);
    }
}

void PopupStage::Stack(const std::vector<Link<PopupBoxBase>>& popups) const
{
    const bool hasOverlays = PopupBackgroundOverlay && PopupBackgroundOverlayBlur;
    // Moving each popup to the end in turn makes the order of the list the order on screen. The
    // dimming moves along and stays below the last popup that asks for it: with A and B dimming
    // and C not, the result is A, dimming, B, C.
    for (const auto& popup : popups) {
        if (hasOverlays && popup->isBackground)
            PopupBackgroundOverlay->MoveToLast();
        popup->Object()->MoveToLast();
    }
    if (hasOverlays) {
        PopupBackgroundOverlayBlur->MoveToFirst();
        ShowOverlays(std::ranges::count(popups, true, &PopupBoxBase::isBackground));
    }
    if (popupCamera && popups.empty())
        popupCamera->Show(false);
}

void PopupStage::ShowOverlays(std::ptrdiff_t dimmingPopups) const
{
    PopupBackgroundOverlayBlur->Show(dimmingPopups > 0);
    PopupBackgroundOverlay->Show(dimmingPopups > 0);

    // The strength doesn't add up per popup: one gives 0.2, two or more give 0.7.
    const float alpha = dimmingPopups == 0 ? 0 : dimmingPopups == 1 ? DimmingBelowOne : DimmingBelowSeveral;
    Tweens::Fade(PopupBackgroundOverlay->Get<Image>(), alpha, DimmingSeconds).InRealTime();
}

// The picture has a canvas of its own, since that of the popups is hidden with the last one.
void PopupStage::FadeAway(const SceneObject& popup) const
{
    if (!Window::IsOpen() || !popup.IsShown() || IsDimmed(popup))
        return;
    const auto canvas = Scene::Root().AddChild("ClosingPopup");
    canvas->Add<Canvas>()->SetSortOrder(popup.GetAbove<Canvas>()->SortOrder());
    const auto picture = StillPicture::Of(popup, canvas);

    // What fills the screen would show its edges if it shrank.
    if (popup.transform.Width() < canvas->transform.Width())
        Tweens::Scale(picture->Object(), ClosedScale, ClosingSeconds).SetEase(Ease::InQuad).InRealTime();
    // The fade runs whether or not the picture shrinks, so the removal of the temporary canvas
    // hangs on it and not on the scaling.
    Tweens::Fade(picture, 0, ClosingSeconds).SetEase(Ease::InQuad).InRealTime().OnComplete([canvas] { canvas->Destroy(); });
}

bool PopupStage::IsDimmed(const SceneObject& popup) const
{
    return PopupBackgroundOverlay && PopupBackgroundOverlay->IsOn() &&
           popup.SiblingIndex() < PopupBackgroundOverlay->SiblingIndex();
}

std::vector<Link<SceneObject>> PopupStage::ReleaseOverlays()
{
    // Emptying both links is what makes AddOverlays create new overlays next time. Either entry is
    // none if that overlay wasn't there.
    return {std::exchange(PopupBackgroundOverlay, nullptr), std::exchange(PopupBackgroundOverlayBlur, nullptr)};
}
