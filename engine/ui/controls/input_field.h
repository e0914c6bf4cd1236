#pragma once

#include "engine/flow/clock.h"
#include "engine/flow/stream.h"
#include "engine/platform/window_event.h"
#include "engine/ui/controls/control.h"
#include "engine/ui/controls/value_stream.h"
#include "engine/ui/graphics/label.h"

// Text that the player types, shown in a label with markup off.
class InputField : public Control {
public:
    // Without what is still being composed.
    const std::string& Text() const { return text; }
    // Cut to the limit.
    void SetText(std::string_view value);
    void Clear() { SetText({}); }
    // In UTF-16 units; 0 is none.
    std::int32_t CharacterLimit() const { return characterLimit; }

    // The present text at once, then every change, by player or code.
    Stream<std::string> OnValue() { return told.Open(text); }
    // The text when the player presses Enter.
    Stream<std::string> OnSubmit() const { return submits; }

    // The one field that has the keyboard, or none.
    static Link<InputField> Focused();
    void Focus();
    // What is being composed becomes text.
    void Unfocus();

    // Keys, text and composition, while it has the keyboard.
    void Handle(const WindowEvent& event);
    void OnPointerPress(const PointerEvent& event) override;

protected:
    void Shown() override;
    void Hidden() override;
    void Update() override;
    void ApplyOwnLooks() override;

private:
    bool HasFocus() const { return Focused().Get() == this; }
    void HandleKey(const WindowEvent& event);
    void Insert(std::string_view typed);
    void Erase(std::size_t from, std::size_t to);
    void MoveCaret(std::size_t place);
    void Change(std::string next, std::size_t nextCaret);
    void ShowText();
    void ShowCaret();

    std::string text;
    std::int32_t characterLimit = 0;
    bool multiline = false; // Enter begins a new line
    Link<Label> label;
    Link<SceneObject> placeholder; // shown while there is no text
    std::vector<StateLook> focusedLook;
    FIELDS_OF(Control, text, characterLimit, multiline, label, placeholder, focusedLook)

    std::size_t caret = 0; // a byte of `text`
    std::string composing;
    Micros caretMoved = 0;
    ValueStream<std::string> told;
    Subject<std::string> submits;
};
