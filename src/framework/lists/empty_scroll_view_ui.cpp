/*
 * Animates the text and the picture of an empty list. Start keeps the label's text without its
 * full stop, and from then on a frame stream, throttled to one second, rewrites the label with
 * that text and its dots. The two effects punch the picture's rotation, and both end in a short
 * turn back to upright.
 */
#include "framework/lists/empty_scroll_view_ui.h"

#include "engine/ui/tweens.h"

COMPONENT(EmptyScrollViewUI)

namespace {

constexpr std::int32_t MostDots = 3;
constexpr double DotSeconds = 1;
constexpr double StraightenSeconds = 0.1;

// The dots take the place of a full stop.
std::string WithoutStop(std::string text)
{
    // The second stop takes several bytes in UTF-8, so its own size is cut off, not one character.
    for (const std::string_view stop : {".", "。"})
        if (text.ends_with(stop))
            text.resize(text.size() - stop.size());
    return text;
}

} // namespace

void EmptyScrollViewUI::PlayEffect()
{
    StraightenAfter(Tweens::PunchRotation(img->Object(), {0, 45, 0}, 0.4, 4, 0));
}

void EmptyScrollViewUI::PlayEffect2()
{
    StraightenAfter(Tweens::PunchRotation(img->Object(), {0, 0, -25}, 1, 10, 2));
}

// Not in Created: the label below gets its translated text only after that.
void EmptyScrollViewUI::Start()
{
    if (!descText)
        return;
    text = WithoutStop(descText->Text());
    Object()->OnFrame().ThrottleFirst(DotSeconds).Subscribe(this, [this] { ShowNextDots(); });
}

void EmptyScrollViewUI::StraightenAfter(const Tween& punch)
{
    punch.OnComplete([picture = img->Object()] { Tweens::Rotate(picture, {}, StraightenSeconds); });
}

void EmptyScrollViewUI::ShowNextDots()
{
    // With `count` going 0, 1, 2, 0, the label gets one, two, three dots and then one again.
    descText->SetText(text + std::string(count + 1, '.'));
    count = (count + 1) % MostDots;
}
