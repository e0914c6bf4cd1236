/*
 * Finds faults in the visible labels: wrong words, cut or overflowing text, small letters, weak
 * contrast and overlaps. CheckTexts goes through the sight from back to front, turns each label
 * into a SeenText and passes it to the checks. Those that look below a text rely on that order:
 * the contrast check takes the entries before it as its ground, and the overlap check compares it
 * with the texts already passed. SeenText holds references only, so the sight and the layouts must
 * stay in place meanwhile.
 */
#include "base/colors.h"
#include "content/texts/bm_string.h"
#include "engine/draw/text/text_layout.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"
#include "framework/inspector/checks.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"

#include <ranges>

namespace Inspector {

namespace {

constexpr float SmallestSize = 16;
// The marks of a cell are scaled with it.
constexpr float SmallestScaledSize = 12;
// The share of the font size, above and below the letters of a line, that stays empty.
constexpr float LineRoom = 0.2f;
// A ratio that runs from 1, for equal colours, to 21, for black and white.
constexpr float LeastContrast = 4.5f;
constexpr float LeastContrastOfHeavyText = 3;
constexpr float LargeSize = 24;
constexpr std::size_t QuotedCharacters = 32;

// A label that shows something.
struct SeenText {
    const Seen& seen;
    const Label& label;
    const TextLayout& layout;
    Rect letters; // in its box, from the lower left

    Rect OnScreen() const
    {
        // The letters count from the corner of the box, but ToScreen expects the object's own
        // space, where that corner need not be at zero.
        const Vec2 corner = seen.object->transform.LocalRect().Min();
        return seen.ToScreen(Rect::Between(corner + letters.Min(), corner + letters.Max()));
    }

    void Tell(Report& report, Fault fault, std::string_view detail = "") const
    {
        // Line breaks become blanks so that a finding stays on one line.
        const std::string quoted = Replace(Utf16Prefix(label.Text(), QuotedCharacters), "\n", " ");
        report.Add(fault, *seen.object, fmt::format("\"{}\"{}{}", quoted, detail.empty() ? "" : " ", detail));
    }
};

// Gives nothing for other graphics, for labels without characters and for texts wholly outside
// their window.
std::optional<SeenText> TextOf(const Seen& seen)
{
    const auto* label = dynamic_cast<const Label*>(seen.graphic);
    if (!label || label->CharacterCount() == 0)
        return std::nullopt;
    const TextLayout& layout = label->Block().Layout();
    // The layout's bounds include empty room above and below the letters. At size 20 this takes
    // off 4 units at each end, so that fits and overlaps are measured on the letters.
    const Vec2 room{0, layout.fontSize * LineRoom};
    const SeenText text{seen, *label, layout, Rect::Between(layout.bounds.Min() + room, layout.bounds.Max() - room)};
    return text.OnScreen().Overlaps(seen.window) ? std::optional(text) : std::nullopt;
}

bool HasPlaceForArgument(std::string_view text)
{
    // Finds a brace followed directly by a digit, as in "{0}" or "{1:N0}"; "{name}" is not found.
    return std::ranges::adjacent_find(text, [](char first, char next) { return first == '{' && next >= '0' && next <= '9'; }) !=
           text.end();
}

void CheckWords(const SeenText& text, Report& report)
{
    if (HasPlaceForArgument(text.label.Text()))
        text.Tell(report, Fault::TextUnfilled);
    // Glyph 0 is what a font gives for a character that it lacks.
    if (std::ranges::count(text.layout.glyphs, 0u, &TextLayout::Glyph::id) > 0)
        text.Tell(report, Fault::GlyphMissing);
}

void CheckFit(const SeenText& text, Report& report)
{
    // Just the first of these three is reported, so a shortened text is not also reported for its
    // overhang.
    if (text.layout.isShortened)
        text.Tell(report, Fault::TextCut, "is shortened");
    else if (std::ranges::any_of(text.layout.lines, &TextLine::splitsWord))
        text.Tell(report, Fault::TextCut, "breaks inside a word");
    else if (const float overhang = text.seen.Overhang(text.OnScreen()); overhang > Tolerance)
        text.Tell(report, Fault::TextCut, fmt::format("loses {:.0f} units", overhang));

    // A box without width or height only says where the text stands.
    const Vec2 box = text.seen.object->transform.Size();
    const Vec2 needed = text.letters.Size();
    // Both sizes are in the object's own units, so its scale on the screen plays no part. Each
    // axis is judged by itself.
    if ((box.x > 0 && needed.x > box.x + Tolerance) || (box.y > 0 && needed.y > box.y + Tolerance))
        text.Tell(report, Fault::TextOutside,
                  fmt::format("needs {:.0f}x{:.0f} of {:.0f}x{:.0f}", needed.x, needed.y, box.x, box.y));
}

void CheckSize(const SeenText& text, Report& report)
{
    const float size = text.layout.fontSize;
    // The height on the screen over the height in the box is the scale. Size 20 shown at half
    // height comes to 10 and is reported, though 20 alone would pass.
    const float scaled = size * text.OnScreen().height / text.letters.height;
    if (size < SmallestSize || scaled < SmallestScaledSize - 0.5f)
        text.Tell(report, Fault::TextSmall, fmt::format("has the size {:.0f}", std::min(size, scaled)));
}

float Luminance(const Color& color)
{
    // Undoes the sRGB curve, since the weights below hold for linear light. Black gives 0 and
    // white gives 1.
    const auto linear = [](float value) {
        return value <= 0.04045f ? value / 12.92f : std::pow((value + 0.055f) / 1.055f, 2.4f);
    };
    return 0.2126f * linear(color.r) + 0.7152f * linear(color.g) + 0.0722f * linear(color.b);
}

// Of the nearest image below a point, but for frames.
std::optional<Color> GroundAt(Vec2 point, std::span<const Seen> below)
{
    // Goes from the nearest object to the farthest. Labels, hollow sprites and whatever misses the
    // point are passed over; the first other graphic decides, even if it has no flat colour. Then
    // there is no ground, and the contrast is not judged.
    for (const Seen& seen : below | std::views::reverse) {
        if (!seen.graphic || dynamic_cast<const Label*>(seen.graphic) || !seen.bounds.Intersection(seen.window).Contains(point))
            continue;
        const auto* image = dynamic_cast<const Image*>(seen.graphic);
        if (!image || !image->GetSprite() || !image->GetSprite()->isHollow)
            return image && seen.alpha == 1 ? FlatColorOf(*image) : std::nullopt;
    }
    return std::nullopt;
}

bool IsGreyedOut(const Color& ink)
{
    const Color off = ink - BromExtentions::gray_br;
    // The three differences together must stay below 0.02, about 5 steps of 255, which leaves room
    // for rounding.
    return std::abs(off.r) + std::abs(off.g) + std::abs(off.b) < 0.02f;
}

// A text with an outline brings its ground along. One that is dimmed, greyed out or can't be pressed is meant to recede.
void CheckContrast(const SeenText& text, std::span<const Seen> below, Report& report)
{
    const auto control = text.seen.object->GetAbove<Control>();
    // Takes the middle of the part that shows, as the middle of a clipped text may lie outside its
    // window.
    const auto ground = GroundAt(text.OnScreen().Intersection(text.seen.window).Center(), below);
    if (!ground || text.label.GetMaterial() || text.seen.alpha < 1 || (control && !control->IsUsable()))
        return;
    // Any font other than the default counts as bold, and so falls under the lower limit.
    const bool isBoldFont = text.label.GetFont() && text.label.GetFont() != Font::Default();
    const Color own = text.label.ShownColor();
    const float dark = Luminance(*ground) + 0.05f;
    const std::string& words = text.label.Text();
    for (const StyledCharacter& letter :
         text.label.HasMarkup() ? Markup::Parse(words, text.layout.fontSize) : Markup::Plain(words)) {
        // Markup replaces the colour only; the label's opacity is still applied in the blend
        // below.
        const Color ink = letter.color ? Color::Bytes(letter.color->r, letter.color->g, letter.color->b) : own;
        // A see-through ink is mixed with its ground first, since the mixture is what meets the
        // eye.
        const float light = Luminance(Lerp(*ground, ink, own.a)) + 0.05f;
        // Either colour may be the lighter one, whatever the two names say, and the larger
        // quotient is the ratio. White on black gives 1.05 / 0.05 = 21.
        const float contrast = std::max(light / dark, dark / light);
        const bool isHeavy = isBoldFont || letter.bold || text.layout.fontSize >= LargeSize;
        // Blanks have no ink and are skipped. The first faint letter ends the check, so a text is
        // reported once at most.
        if (letter.code > U' ' && !IsGreyedOut(ink) && contrast < (isHeavy ? LeastContrastOfHeavyText : LeastContrast))
            return text.Tell(report, Fault::TextFaint, fmt::format("has the contrast {:.1f}", contrast));
    }
}

// A text of several lines may leave room beside its shorter ones.
std::vector<Rect> LinesOf(const SeenText& text)
{
    const Rect whole = text.OnScreen();
    // Line positions are in the units of the box, so they are scaled like the letters as a whole.
    const float scale = whole.height / text.letters.height;
    const float room = text.layout.fontSize * LineRoom;
    std::vector<Rect> lines;
    for (const TextLayout::Line& line : text.layout.lines) {
        // Measured from the lower left of the letters, which is where the rectangle on the screen
        // begins.
        const Vec2 corner = whole.Min() + (Vec2{line.x, line.bottom + room} - text.letters.Min()) * scale;
        const Vec2 size = Vec2{line.width, line.height - 2 * room} * scale;
        lines.push_back(Rect::Between(corner, corner + size).Intersection(text.seen.window));
    }
    return lines;
}

// The one overlay of the popups lies under the top one, and so not between those below it.
bool LieInTwoPopups(const Seen& lower, const Seen& upper)
{
    const auto popup = lower.object->GetAbove<PopupBoxBase>();
    // A lower text outside any popup gives false, so it is still compared with texts inside one.
    return popup && popup != upper.object->GetAbove<PopupBoxBase>();
}

void CheckOverlap(const SeenText& lower, const SeenText& upper, Report& report)
{
    if (LieInTwoPopups(lower.seen, upper.seen))
        return;
    // Compares line by line, so a text may stand beside a short line of another. The shared part
    // must exceed the tolerance on both axes, and the first such pair ends the check.
    for (const Rect& one : LinesOf(lower))
        for (const Rect& other : LinesOf(upper))
            if (const Rect shared = one.Intersection(other);
                std::min(shared.width, shared.height) > Tolerance && !LieApart(lower.seen, upper.seen, shared.Center()))
                return report.AddPair(Fault::TextOverlap, *upper.seen.object, *lower.seen.object);
}

void CheckId(const Seen& seen, Report& report)
{
    // A label that shows no graphic is left out, and so is one with the id -1.
    const auto filler = seen.graphic ? seen.object->Get<BCTMPro>() : nullptr;
    if (filler && filler->stringID != -1 && BMString::IsUnknown(filler->stringID, filler->strFileType))
        report.Add(Fault::TextMissing, *seen.object, std::to_string(filler->stringID));
}

// What the player has typed slides in its field.
bool IsTyped(const SeenText& text)
{
    const auto field = text.seen.object->GetAbove<InputField>();
    // While the field is empty, its labels are checked like any other text.
    return field && !field->Text().empty();
}

} // namespace

void CheckTexts(std::span<const Seen> sight, Report& report)
{
    // The areas are kept to rule out most pairs cheaply, before any lines are worked out.
    std::vector<std::pair<SeenText, Rect>> earlier;
    for (const Seen& seen : sight) {
        // Comes before the label is examined, so that an empty one is still checked for its id.
        CheckId(seen, report);
        const auto text = TextOf(seen);
        if (!text || IsTyped(*text))
            continue;
        CheckWords(*text, report);
        // Size and place seen through a camera are not the template's, so such a text has only its
        // words checked. It is not kept for overlaps either.
        if (seen.isInWorld)
            continue;
        CheckFit(*text, report);
        CheckSize(*text, report);
        // The range ends just before this entry, so it holds what is drawn behind the text. This
        // needs `seen` to be the element itself and not a copy.
        CheckContrast(*text, {sight.data(), &seen}, report);
        const Rect area = text->OnScreen();
        for (const auto& [lower, lowerArea] : earlier)
            if (lowerArea.Overlaps(area))
                CheckOverlap(lower, *text, report);
        // Added after the comparison, so no text meets itself and each pair is met once, with the
        // later text as the upper one.
        earlier.emplace_back(*text, area);
    }
}

} // namespace Inspector
