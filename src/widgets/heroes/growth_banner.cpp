/*
 * Pops a text up from half size, holds it for a second, fades it out and then switches the object
 * off, all as one tween sequence kept in `show`.
 */
#include "widgets/heroes/growth_banner.h"

#include "engine/ui/canvas_group.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/tweens.h"

COMPONENT(GrowthBanner)

namespace {

constexpr float FirstScale = 0.5f;
constexpr float FullScale = 1.3f;
constexpr double PopSeconds = 0.25;
constexpr double StaySeconds = 1;
constexpr double FadeSeconds = 0.3;

} // namespace

void GrowthBanner::Announce(std::string_view text)
{
    // A sequence still running for an earlier text would go on to fade and hide the new one.
    show.Kill();
    label->SetText(text);
    group->SetAlpha(1);
    Object()->transform.SetLocalScale(FirstScale);
    Object()->Show(true);
    show = TweenSequence::New(this)
               .Append(Tweens::Scale(Object(), FullScale, PopSeconds).SetEase(Ease::OutBack))
               .AppendInterval(StaySeconds)
               .Append(Tweens::Fade(group, 0, FadeSeconds))
               .AppendCallback([this] { Object()->Show(false); });
}

void GrowthBanner::Hide()
{
    show.Kill();
    Object()->Show(false);
}
