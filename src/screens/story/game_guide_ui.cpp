/*
 * Shows pages that cross over by fading, with two arrows that hint at themselves by drifting.
 * ShowGuide resets everything to the first page and runs Open, which fades in the page and the
 * arrows and then starts the endless hint. An arrow press goes to Turn, which shows the next page
 * and lets the old one fade away. Opening, hint and turning each have a slot, through which a new
 * start or turn can stop what still runs.
 */
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/tweens.h"

// Pages that explain something, one at a time. Arrows turn them, round and round.
class GameGuideUI : public Component {
public:
    Link<Button> leftButton, rightButton;
    std::vector<Link<CanvasGroup>> formats; // the pages
    float fadeAnimationDuration = 1;
    FIELDS_OF(Component, leftButton, rightButton, formats, fadeAnimationDuration)

    void ShowGuide()
    {
        // ShowGuide may be called before Start, and Open needs the arrows. Whichever comes first
        // does the wiring.
        Wire();
        hint.Stop();
        turning.Stop();
        currentFormatIndex = 0;
        for (const auto& page : formats)
            page->Object()->Show(false);
        if (!formats.empty())
            opening = Run(Open());
    }
    METHODS(ShowGuide)

protected:
    void Start() override { Wire(); }

private:
    struct Arrow {
        Link<Button> button;
        Vec3 place;
        float direction;
    };

    void Wire()
    {
        // A second wiring would subscribe the buttons twice, turning two pages at a press, and
        // could record a place in the middle of a drift.
        if (!arrows.empty())
            return;
        for (const auto& [button, step] : {std::pair(leftButton, -1), {rightButton, 1}}) {
            arrows.push_back({button, button->Object()->transform.LocalPosition(), static_cast<float>(step)});
            button->OnPress().Subscribe(this, [this, step] { Turn(step); });
        }
    }

    Sequence Open()
    {
        const auto page = formats.front();
        page->Object()->Show(true);
        page->SetAlpha(0);
        for (const auto& arrow : arrows)
            Tweens::Fade(GroupOf(arrow), 1, fadeAnimationDuration);
        co_await Tweens::Fade(page, 1, fadeAnimationDuration);
        hint = Run(HintAtArrows());
    }

    // The arrows drift outwards and fade, again and again.
    Sequence HintAtArrows()
    {
        while (true) {
            // Each round starts from the recorded places, so the drift doesn't add up.
            for (const auto& arrow : arrows)
                arrow.button->Object()->transform.SetLocalPosition(arrow.place);
            co_await DriftTo(5, 1, 0.4);
            co_await DriftTo(25, 0, 1.6);
            co_await Seconds(0.2);
        }
    }

    Tween DriftTo(float distance, float alpha, double seconds)
    {
        Tween last;
        for (const auto& arrow : arrows) {
            // Measured from the resting place, not from where the arrow is now: with distance 25
            // the left arrow ends 25 to the left of it and the right one 25 to the right.
            const Vec3 place = arrow.place + Vec3{arrow.direction * distance, 0, 0};
            Tweens::Move(arrow.button->Object(), place, seconds, Tweens::Space::Local).SnapToWhole();
            last = Tweens::Fade(GroupOf(arrow), alpha, seconds);
        }
        // All these tweens start together and last equally long, so waiting for the last one
        // covers them all.
        return last;
    }

    static Link<CanvasGroup> GroupOf(const Arrow& arrow) { return arrow.button->Object()->GetOrAdd<CanvasGroup>(); }

    void Turn(int step)
    {
        if (formats.size() < 2 || opening.IsRunning())
            return;
        const auto count = static_cast<int>(formats.size());
        const auto current = formats[static_cast<std::size_t>(currentFormatIndex)];
        // Adding the count keeps the remainder from going negative: with 3 pages, going left from
        // page 0 gives (0 - 1 + 3) % 3 = 2.
        currentFormatIndex = (currentFormatIndex + step + count) % count;
        const auto next = formats[static_cast<std::size_t>(currentFormatIndex)];

        turning.Stop(); // it would hide its page, which may be the next one
        for (const auto& page : formats)
            page->Object()->Show(page == current || page == next);
        // The next page may still be fading out from an earlier turn, and that tween would pull
        // down the alpha set here.
        Tween::KillAllOn(next.Get());
        next->SetAlpha(1);
        next->Object()->MoveToFirst();
        turning = Run(FadeAway(current));
    }

    Sequence FadeAway(Link<CanvasGroup> page)
    {
        co_await Tweens::Fade(page, 0, fadeAnimationDuration);
        page->Object()->Show(false);
    }

    std::vector<Arrow> arrows;
    int currentFormatIndex = 0;
    RunSlot opening, hint, turning;
};
COMPONENT(GameGuideUI)
