/*
 * Shows a number over a figure as a row of one-character labels that hop in turn. SetBaseUnit
 * comes before the first number, since it gives both the place and the size. Play then lets LayOut
 * fill and place the labels, and puts their hops, the wait and the fade on one sequence, which
 * hides the object at its end. Meanwhile each late update moves the row along with the figure.
 */
#include "battle/view/normal_damage_action.h"

#include "battle/view/field_space.h"
#include "battle/view/unit_figure.h"
#include "engine/ui/tweens.h"

COMPONENT(NormalDamageAction)

namespace {

constexpr float ScaleByWidth = 1.5f;
constexpr float LeastScale = 2.5f;
constexpr float CriticalGrowth = 1.5f;
constexpr float AboveMiddle = 0.2f;

} // namespace

void NormalDamageAction::SetBaseUnit(Link<UnitFigure> figure)
{
    baseUnit = figure;
    // A body 2 wide gives 3; one 1 wide gives 1.5, which is raised to 2.5. The upper limit is
    // applied last, so it wins over the least scale.
    originalDamageTextScale = std::min(std::max(figure->Bounds().width * ScaleByWidth, LeastScale), damageTextMaxScale);
    damageTextScale = originalDamageTextScale;
}

void NormalDamageAction::Follow()
{
    if (!baseUnit)
        return;
    const Vec3 feet = baseUnit->Position();
    // Half the height of the top edge, not of the body's box: a top at 3 puts the number at 1.7.
    FieldSpace::Place(*Object(), {feet.x, baseUnit->Bounds().Max().y / 2 + AboveMiddle, feet.z});
}

void NormalDamageAction::SetNumberNPlay(std::int64_t number, bool critical)
{
    // Taken from the original scale, so that criticals in a row don't grow further. It comes after
    // the upper limit: a figure at 8 shows 12.
    damageTextScale = originalDamageTextScale * (critical ? CriticalGrowth : 1);
    Play(number, critical ? CriticalColor : Color::White());
}

// One label for each character, in a centred row.
std::span<const Link<Label>> NormalDamageAction::LayOut(const std::string& text, Color color)
{
    // The pool only grows; labels that a shorter number doesn't need are hidden and kept.
    while (digitPool.size() < text.size())
        digitPool.push_back(digit->Instantiate(Object())->Get<Label>());
    for (std::size_t index = 0; index < digitPool.size(); ++index)
        digitPool[index]->Object()->Show(index < text.size());

    const auto labels = std::span(digitPool).first(text.size());
    float width = 0;
    for (std::size_t index = 0; index < labels.size(); ++index) {
        labels[index]->SetText(text.substr(index, 1));
        labels[index]->SetColor(color);
        width += labels[index]->PreferredWidth() * damageTextScale;
    }
    // Scaled widths of 10 and 20 start at -15, which puts the centres at -10 and 5.
    float x = -width / 2;
    for (const auto& label : labels) {
        const float own = label->PreferredWidth() * damageTextScale;
        label->Object()->transform.SetLocalScale({damageTextScale, damageTextScale, 1});
        label->Object()->transform.SetAnchoredPosition({x + own / 2, 0});
        x += own;
    }
    return labels;
}

void NormalDamageAction::Play(std::int64_t number, Color color)
{
    // The old sequence goes first, or its end would hide the new number.
    showing.Kill();
    Object()->Show(true);
    Follow();
    const auto labels = LayOut(std::to_string(number), color);

    const auto sequence = TweenSequence::New(this);
    double start = 0;
    for (const auto& label : labels) {
        sequence.Insert(start,
                        Tweens::Jump(label->Object(), {}, charHeight * FieldSpace::UnitsPerWorldUnit, 1, jumpTime).Relative());
        sequence.Insert(start, Tweens::PunchScale(label->Object(), PunchVector3, jumpTime, 1, punchElasticity));
        start += jumpInteval;
    }
    // The wait begins when the last hop has ended: by the default times three digits start at 0,
    // 0.05 and 0.1, end at 0.4, and fade from 0.73. Without a fade time they vanish there.
    const double fadeStart = sequence.AppendInterval(damageStayTime).Duration();
    if (fadeTime > 0)
        for (const auto& label : labels)
            sequence.Insert(fadeStart, Tweens::Fade(label, 0, fadeTime));
    showing = sequence.OnComplete([this] { Object()->Show(false); });
}
