/*
 * Shows a text whose layout is left to a TextBlock. Measurements and drawing go through Block(),
 * which first brings the block up to date with the label's fields. While editing, Draw slides the
 * text to the caret, clips it to the rectangle, and draws the text, the caret and the underline at
 * the same slid place.
 */
#include "engine/ui/graphics/label.h"

#include "engine/draw/painter.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/screen.h"

COMPONENT(Label)

namespace {

constexpr float CaretWidth = 2;
constexpr float UnderlineHeight = 2;

} // namespace

void Label::SetText(std::string_view value)
{
    if (text == value)
        return;
    text = value;
    PreferredSizeChanged();
}

void Label::SetFont(Ref<Font> value)
{
    font = std::move(value);
    PreferredSizeChanged();
}

void Label::SetFontSize(float size)
{
    fontSize = size;
    PreferredSizeChanged();
}

void Label::SetWrap(bool on)
{
    wrap = on;
    PreferredSizeChanged();
}

void Label::SetMarkup(bool on)
{
    markup = on;
    PreferredSizeChanged();
}

// Rounded up, so that a box of this width never wraps the text through a rounding error.
float Label::PreferredWidth() const
{
    return std::ceil(Block().PreferredWidth());
}

float Label::PreferredHeight() const
{
    return std::ceil(Block().PreferredHeight(Object()->transform.Width()));
}

int Label::CharacterAt(Vec2 screenPoint) const
{
    const Transform& transform = Object()->transform;
    const Vec2 local = Screen::ToLocal(transform, screenPoint).value_or(Vec2{});
    // Uses the slide of the last Draw, so that the answer matches what is on screen.
    return Block().CharacterAt(local - transform.LocalRect().Min() - slide);
}

void Label::Draw(const DrawContext& context)
{
    if (!editing) {
        if (!text.empty())
            Block().Draw(context.place * Affine{.origin = context.rect.Min()}, context.color, material.Get(), visibleCharacters);
        return;
    }
    SlideToCaret(context.rect.Size());
    const Affine place = context.place * Affine{.origin = context.rect.Min() + slide};
    // The clip leaves out the slide: the window stays put while the text moves behind it.
    Painter::PushClip(Screen::Bounds(context.place, context.rect));
    Block().Draw(place, context.color, material.Get());
    DrawCaret(place, context.color);
    Painter::PopClip();
}

// The block is told everything at each use and works only after a real change; so a template's values need no hook.
const TextBlock& Label::Block() const
{
    const Vec2 box = Object()->transform.Size();
    block.SetText(text);
    block.SetStyle({font, fontSize, autoSize, minFontSize, align, wrap, overflow, markup, lineSpacing});
    block.SetBox(box);
    return block;
}

void Label::SlideToCaret(Vec2 box)
{
    if (!editing->caret) {
        slide = {};
        return;
    }
    const TextBlock& set = Block();
    // Wrapped text slides vertically, unwrapped text sideways.
    const int axis = wrap ? 1 : 0;
    const auto low = [&](int character) { return set.Caret(character).Min()[axis]; };
    const auto high = [&](int character) { return (set.Caret(character).Max() + Vec2{CaretWidth, 0})[axis]; };

    // Never further than the text reaches, and then as little as shows the caret.
    const int end = set.CharacterCount();
    // Both ends are measured because aligned text may begin before 0. With a box of 100 and carets
    // from 0 to 250, each 2 wide, the slide may lie between -152 and 0. As least is at most 0 and
    // greatest at least 0, the clamp's bounds are in order.
    const float least = std::min({0.0f, box[axis] - high(0), box[axis] - high(end)});
    const float greatest = std::max({0.0f, -low(0), -low(end)});
    const float within = std::clamp(slide[axis], least, greatest);
    // The caret's near edge is brought in first, then its far edge, which wins if both cannot fit.
    // In the example above, a caret at 250 moves the slide from 0 to -152.
    slide[axis] = std::min(std::max(within, -low(*editing->caret)), box[axis] - high(*editing->caret));
}

void Label::DrawCaret(const Affine& place, const Color& tint) const
{
    if (!editing->caret)
        return;
    // Reads the block directly, relying on Draw having just updated it.
    const Rect caret = block.Caret(*editing->caret);
    if (editing->isCaretLit)
        Painter::DrawSprite(place, {caret.x, caret.y, CaretWidth, caret.height}, nullptr, tint);
    if (editing->composed == 0)
        return;
    const Rect first = block.Caret(*editing->caret - editing->composed);
    // If the composed text began on another line, only its part on the caret's line is underlined,
    // from the left edge.
    const float left = first.y == caret.y ? first.x : 0;
    Painter::DrawSprite(place, {left, caret.y, caret.x - left, UnderlineHeight}, nullptr, tint);
}
