#pragma once

#include "engine/flow/stream.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_area.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/graphics/label.h"

// Shows one of several texts. A press unfolds them all, over everything else on its canvas.
class Dropdown : public Control {
public:
    // The index stays, as far as the new options reach.
    void SetOptions(std::vector<std::string> texts);

    std::int32_t Index() const { return index; }
    // Clamped to the options. Setting the held index does nothing.
    void SetIndex(std::int32_t value);

    // The present index at once, then every change, by player or code. Changes during a scene change are not told.
    Stream<std::int32_t> OnValue() { return told.Open(index); }
    // Only the player's choices of another option.
    Stream<std::int32_t> OnChoice() const { return choices; }

    bool IsOpen() const { return menu && menu->IsOn(); }
    void Open();
    void Close();

    void OnPointerPress(const PointerEvent& event) override;

protected:
    void Created() override;
    void Hidden() override;

private:
    void ShowChosen();
    void AddRows();
    void PlaceMenu();
    void Choose(std::int32_t chosen);

    std::vector<std::string> options;
    std::int32_t index = 0;
    Link<Label> label;
    Link<SceneObject> menu; // hidden, with a canvas of its own; higher than its list by a border
    Link<Button> outside;   // behind the menu, as large as any screen
    Link<ScrollArea> list;
    Link<Toggle> option; // hidden, and copied into the list for each text
    FIELDS_OF(Control, options, index, label, menu, outside, list, option)

    ValueStream<std::int32_t> told;
    Subject<std::int32_t> choices;
};
