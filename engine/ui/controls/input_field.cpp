/*
 * Edits a UTF-8 string at a byte caret for the one field that has the keyboard. Window events come
 * in through Handle; typed text, pastes and erasures all end in Change, which sets text and caret
 * together, redraws the label and tells the value. Text still being composed is kept apart and
 * only laid into the label at the caret, until a text event or the loss of focus settles it.
 */
#include "engine/ui/controls/input_field.h"

#include "engine/core/managed.h"
#include "engine/core/text.h"
#include "engine/platform/window.h"
#include "engine/ui/screen.h"

COMPONENT(InputField)

namespace {

constexpr double BlinkSeconds = 0.53;

Managed<Link<InputField>> focused;

bool ContinuesCharacter(char byte)
{
    return (static_cast<unsigned char>(byte) & 0xC0) == 0x80;
}

// Steps back over continuation bytes to a character's first byte. In "añ", whose ñ takes bytes 1
// and 2, place 3 gives 1; place 0 stays 0.
std::size_t CharacterBefore(std::string_view text, std::size_t place)
{
    while (place > 0 && ContinuesCharacter(text[--place])) {
    }
    return place;
}

std::size_t CharacterAfter(std::string_view text, std::size_t place)
{
    while (place < text.size() && ++place < text.size() && ContinuesCharacter(text[place])) {
    }
    return place;
}

int CountCharacters(std::string_view text)
{
    // Each character has exactly one byte that is no continuation: "añ" has 3 bytes less 1, so 2
    // characters.
    return int(text.size() - std::ranges::count_if(text, &ContinuesCharacter));
}

// Valid UTF-8 without control characters, which pasted text may bring.
std::string Printable(std::string_view text, bool keepsLineFeeds)
{
    constexpr char32_t deleteCharacter = 0x7F;
    std::string printable;
    while (!text.empty()) {
        const char32_t character = TakeCodePoint(text);
        if ((character >= ' ' && character != deleteCharacter) || (character == '\n' && keepsLineFeeds))
            AppendCodePoint(printable, character);
    }
    return printable;
}

} // namespace

void InputField::SetText(std::string_view value)
{
    std::string next(characterLimit > 0 ? Utf16Prefix(value, characterLimit) : value);
    if (next == text)
        return;
    composing.clear();
    const std::size_t end = next.size();
    Change(std::move(next), end);
}

Link<InputField> InputField::Focused()
{
    return *focused;
}

void InputField::Focus()
{
    if (HasFocus() || !IsShown() || !IsUsable())
        return;
    // The other field must let go first: its Unfocus stops text input, which would otherwise end
    // the input begun below.
    if (const auto other = Focused())
        other->Unfocus();
    *focused = this;
    Window::StartTextInput(Screen::Bounds(Object()->transform));
    MoveCaret(text.size());
    ShowText();
    RefreshLook();
}

void InputField::Unfocus()
{
    if (!HasFocus())
        return;
    *focused = nullptr;
    Window::StopTextInput();
    RefreshLook();
    // Focus is already gone here, so the redraw hides the caret. The exchange empties the
    // composition first, or the label would show it twice.
    Insert(std::exchange(composing, {}));
}

void InputField::Handle(const WindowEvent& event)
{
    if (event.kind == WindowEvent::Kind::Text) {
        // The arriving text takes the place of the composition, which must not be drawn beside it.
        composing.clear();
        Insert(event.text);
    } else if (event.kind == WindowEvent::Kind::Composition) {
        composing = Printable(event.text, /*keepsLineFeeds=*/false);
        ShowText();
    } else if (event.kind == WindowEvent::Kind::KeyDown && composing.empty()) {
        // While something is being composed, the keys belong to the input method.
        HandleKey(event);
    }
}

void InputField::OnPointerPress(const PointerEvent& event)
{
    if (!event.IsPrimary())
        return;
    Focus();
    // While composing, the label holds characters that are not in the text, so its count would not
    // fit the walk below.
    if (!HasFocus() || !label || !composing.empty())
        return;
    std::size_t place = 0;
    // The label counts characters while the caret is a byte, so the text is walked one character
    // at a time.
    for (int before = label->CharacterAt(event.position); before > 0; --before)
        place = CharacterAfter(text, place);
    MoveCaret(place);
}

void InputField::Shown()
{
    Control::Shown();
    ShowText();
}

void InputField::Hidden()
{
    Unfocus();
    Control::Hidden();
}

void InputField::Update()
{
    if (!HasFocus())
        return;
    // A canvas group above can make the field unusable without a call here, so this is asked in
    // each frame.
    if (IsUsable())
        ShowCaret();
    else
        Unfocus();
}

void InputField::ApplyOwnLooks()
{
    if (HasFocus())
        Apply(focusedLook);
}

void InputField::HandleKey(const WindowEvent& event)
{
    switch (event.key) {
    case Key::Backspace: return Erase(CharacterBefore(text, caret), caret);
    case Key::Delete: return Erase(caret, CharacterAfter(text, caret));
    case Key::Left: return MoveCaret(CharacterBefore(text, caret));
    case Key::Right: return MoveCaret(CharacterAfter(text, caret));
    case Key::Home:
    case Key::Up: return MoveCaret(0);
    case Key::End:
    case Key::Down: return MoveCaret(text.size());
    case Key::Paste: return Insert(event.text);
    case Key::Enter:
        if (multiline)
            return Insert("\n");
        // Focus goes before the text is published, so a subscriber that calls Focus on this field
        // again keeps it.
        Unfocus();
        return submits.Publish(text);
    case Key::Escape:
    case Key::Tab: return Unfocus();
    case Key::None: return;
    }
}

void InputField::Insert(std::string_view typed)
{
    std::string added = Printable(typed, multiline);
    if (characterLimit > 0) {
        // A limit of 10 with 8 units held leaves room for 2. The min keeps the unsigned difference
        // from wrapping when the text is already longer than the limit.
        const std::size_t room = characterLimit - std::min<std::size_t>(characterLimit, Utf16Length(text));
        added.resize(Utf16Prefix(added, room).size());
    }
    Change(std::string(text).insert(caret, added), caret + added.size());
}

void InputField::Erase(std::size_t from, std::size_t to)
{
    Change(std::string(text).erase(from, to - from), from);
}

void InputField::MoveCaret(std::size_t place)
{
    caret = place;
    // Restarts the blinking, so the caret is lit right after each move or edit.
    caretMoved = Clock::RealTime();
    ShowCaret();
}

void InputField::Change(std::string next, std::size_t nextCaret)
{
    text = std::move(next);
    MoveCaret(nextCaret);
    ShowText();
    told.Tell(text);
}

void InputField::ShowText()
{
    if (placeholder)
        placeholder->Show(text.empty() && composing.empty());
    if (!label)
        return;
    label->SetMarkup(false);
    label->SetWrap(multiline);
    label->SetText(std::string(text).insert(caret, composing));
    ShowCaret();
}

void InputField::ShowCaret()
{
    if (!label)
        return;
    if (!HasFocus())
        return label->SetEditing({});
    const int composed = CountCharacters(composing);
    // Lit for the first 0.53 seconds after a move, dark for the next 0.53, and so on.
    const bool isLit = (Clock::RealTime() - caretMoved) / ToMicros(BlinkSeconds) % 2 == 0;
    // The label wants characters, and the caret stands behind the composition: 2 characters before
    // it and 3 composed give 5 and 3.
    label->SetEditing({CountCharacters(std::string_view(text).substr(0, caret)) + composed, composed, isLit});
}
