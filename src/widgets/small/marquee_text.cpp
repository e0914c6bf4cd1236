/*
 * Scrolls a label that doesn't fit by moving it left, with a copy trailing behind it. After one
 * pass the copy stands where the label began, so the jump back at the start of the next loop can't
 * be seen. Whether to scroll is decided once, after the object's creation, and the running tweens
 * are kept so that they end with the object.
 */
#include "engine/ui/graphics/label.h"
#include "engine/ui/layout/fitter.h"
#include "engine/ui/tweens.h"
#include "framework/scenes/bm_scene.h"

namespace {

constexpr float Gap = 20; // between the text and the copy that trails it
constexpr double PauseSeconds = 2;

} // namespace

// Lets a label that is wider than this object's rectangle run through it, round and round.
class MarqueeText : public Component {
public:
    Link<Label> marqueeText;
    float timer = 0; // seconds for one pass
    FIELDS_OF(Component, marqueeText, timer)

protected:
    void Created() override
    {
        const auto fitter = marqueeText->Object()->GetOrAdd<Fitter>();
        // Makes the label as wide as its text and keeps the setting of the other axis.
        fitter->SetFits(true, fitter->Fits(1));
        RunWith(this, RunIfTooWide());
    }

    void Destroyed() override { passes.Kill(); }

private:
    Sequence RunIfTooWide()
    {
        // The widths are compared only when the frame is over, so that a text set earlier in it
        // still counts.
        co_await EndOfFrame();
        const float width = marqueeText->PreferredWidth();
        if (Object()->transform.Width() > width)
            co_return;
        AddTrailingCopy();
        passes = BMScene::Sequence();
        if (!passes)
            co_return;
        // A text 300 wide moves by 320, its width and the gap, which is just how far behind the
        // copy starts.
        const auto pass = Tweens::MoveX(marqueeText->Object(), -(width + Gap), timer).Relative().SetEase(Ease::Linear);
        // The pause is part of the loop, so the text rests for two seconds before every pass.
        passes.AppendInterval(PauseSeconds).Append(pass).SetLoops(Tween::Endless);
    }

    void AddTrailingCopy()
    {
        const auto label = marqueeText->Object();
        const auto copy = label->Copy(label);
        // With its left edge tied to the label's right edge, the copy follows the label without a
        // tween of its own.
        copy->transform.SetPivot({0, 0.5f});
        copy->transform.SetAnchor({1, 0.5f});
        copy->transform.SetSize(label->transform.Size());
        copy->transform.SetLocalScale(1);
        copy->transform.SetAnchoredPosition({Gap, 0});
        copy->Get<Label>()->SetText(marqueeText->Text());
    }

    TweenSequence passes;
};
COMPONENT(MarqueeText)
