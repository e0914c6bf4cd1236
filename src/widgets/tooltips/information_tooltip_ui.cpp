/*
 * Unfolds a speech bubble around its text, width first and height second, then shows the text and
 * lets the character bounce. PlayAnimation starts the unfolding until one has finished, and
 * afterwards just replays the bounce. UpdateUI works apart from this: it places the arrow and sets
 * the pivot from which the bubble grows.
 */
#include "widgets/tooltips/information_tooltip_ui.h"

#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/tweens.h"
#include "framework/text/bctm_pro.h"

COMPONENT(InformationTooltipUI)

namespace {

constexpr Vec2 RoomAroundText{100, 40};
constexpr double GrowSeconds = 0.5;
constexpr double FadeSeconds = 0.2;

constexpr float Crouch = 0.7f;
constexpr double StretchSeconds = 0.2;
constexpr Vec3 CharacterSeat{39, -27.1f, 0};
constexpr float JumpHeight = 20;
constexpr int JumpCount = 2;
constexpr double JumpSeconds = 0.8;

// The bubble grows away from the edge on which its arrow sits.
struct ArrowLayout {
    // A point in fractions of the bubble's size. The arrow is anchored there and the bubble takes
    // it as its pivot, so this edge stays put while the size changes.
    Vec2 edge;
    Vec2 pivot;
    Vec2 position;
    float rotation;
};

ArrowLayout LayoutOf(InformationTooltipUI::EDIRECTION direction, float arrowHeight)
{
    using enum InformationTooltipUI::EDIRECTION;
    // An arrow 30 high stands out by 20 and keeps 10 inside the bubble, so that the two overlap.
    const float standsOut = arrowHeight - 10;
    switch (direction) {
    case RIGHT: return {{1, 0.5f}, {1, 0}, {-8, -29}, 270};
    case UP: return {{0.5f, 1}, {0.5f, 1}, {0, standsOut}, 0};
    case DOWN: return {{0.5f, 0}, {0.5f, 1}, {0, -standsOut}, 180};
    default: return {{0, 0.5f}, {1, 0}, {8, 29}, 90};
    }
}

} // namespace

void InformationTooltipUI::Start()
{
    if (autoPlay)
        PlayAnimation();
}

void InformationTooltipUI::PlayAnimation()
{
    if (bAnimation)
        Bounce();
    else
        unfolding = Run(Unfold());
}

Sequence InformationTooltipUI::Unfold()
{
    // The label is still hidden, and so has not yet been given the text of its id.
    if (const auto byID = text->Object()->Get<BCTMPro>(); byID && text->Text().empty())
        byID->SetRefresh();
    targetSize = {text->RenderedSize().x + RoomAroundText.x, ParentRect->transform.Height()};
    co_await Tweens::Resize(ParentRect, targetSize, GrowSeconds).SetEase(Ease::OutCubic);
    // Measured only now, since the height that the text needs can depend on the width just
    // reached.
    targetSize.y = text->RenderedSize().y + RoomAroundText.y;
    co_await Tweens::Resize(ParentRect, targetSize, GrowSeconds).SetEase(Ease::OutCubic);

    Bounce();
    text->Object()->Show(true);
    Tweens::Fade(text, 1, FadeSeconds);
    co_await NextFrame();
    bAnimation = true;

    if (!autoDestory)
        co_return;
    co_await Seconds(destoryDelayTime);
    Object()->Show(false);
}

void InformationTooltipUI::Bounce()
{
    // A bounce that is cut short must not leave the character small, or in the air.
    stretch.Complete();
    jump.Complete();
    Char->Show(true);
    // The tween runs from Crouch to the present scale, so starting it on a half-grown character
    // would leave it short for good.
    stretch = Tweens::ScaleY(Char, Crouch, StretchSeconds).From();
    jump = Tweens::Jump(Char, CharacterSeat, JumpHeight, JumpCount, JumpSeconds).SetEase(Ease::Linear).SnapToWhole();
}

void InformationTooltipUI::UpdateUI()
{
    if (customArrow)
        return;
    Transform& arrow = Arrow->Object()->transform;
    const ArrowLayout layout = LayoutOf(dir, arrow.Height());
    arrow.SetAnchor(layout.edge);
    arrow.SetPivot(layout.pivot);
    arrow.SetAnchoredPosition(layout.position);
    arrow.SetLocalRotation({0, 0, layout.rotation});
    ParentRect->transform.SetPivot(layout.edge);
}
