/*
 * Keeps one index into a list of texts and unfolds those texts as rows in a menu. A primary press
 * runs Open, which makes the rows and then places the menu by their height. A press on a row goes
 * through Choose, which closes the menu, sets the index and then publishes the choice. Changes
 * made by code end in SetIndex too, but reach only the value stream.
 */
#include "engine/ui/controls/dropdown.h"

#include "engine/ui/canvas.h"
#include "engine/ui/screen.h"

COMPONENT(Dropdown)

namespace {

// Between the menu and the control, and between the menu and the edge of the screen.
constexpr float Gap = 8;

} // namespace

void Dropdown::SetOptions(std::vector<std::string> texts)
{
    // Open rows carry places in the old texts, so the menu closes before these are replaced.
    Close();
    options = std::move(texts);
    SetIndex(index);
}

void Dropdown::SetIndex(std::int32_t value)
{
    // With 3 options a value of 5 becomes 2. With none the upper bound is -1, and the outer max
    // makes it 0.
    const std::int32_t within = std::max(0, std::min(value, std::int32_t(options.size()) - 1));
    const bool changes = std::exchange(index, within) != within;
    // Runs even when the index stays, because SetOptions may have put another text behind it.
    ShowChosen();
    if (changes)
        told.Tell(index);
}

void Dropdown::Open()
{
    if (IsOpen() || options.empty() || !IsShown() || !IsUsable())
        return;
    const auto canvas = Object()->GetAbove<Canvas>();
    menu->Get<Canvas>()->SetSortOrder(canvas ? canvas->SortOrder() + 1 : 0);
    menu->Show(true);
    AddRows();
    PlaceMenu();
}

void Dropdown::Close()
{
    if (menu)
        menu->Show(false);
}

void Dropdown::OnPointerPress(const PointerEvent& event)
{
    if (event.IsPrimary())
        Open();
}

void Dropdown::Created()
{
    SetIndex(index);
    if (outside)
        outside->EveryPress().Subscribe(this, [this] { Close(); });
}

void Dropdown::Hidden()
{
    Control::Hidden();
    Close();
}

void Dropdown::ShowChosen()
{
    if (label)
        label->SetText(options.empty() ? "" : options[index]);
}

void Dropdown::AddRows()
{
    // Rows are made anew at each opening, so texts and the marked row are current.
    list->content->DestroyChildren();
    for (std::int32_t place = 0; place < std::ssize(options); ++place) {
        const auto row = option->Object()->Copy(list->content);
        row->name = fmt::format("Option{}", place);
        row->GetBelow<Label>()->SetText(options[place]);
        row->Show(true);
        row->Get<Toggle>()->SetOn(place == index);
        row->Get<Toggle>()->OnPress().Subscribe(this, [this, place](bool) { Choose(place); });
    }
}

// Below the control, unless it only fits above or has more room there. What doesn't fit scrolls.
void Dropdown::PlaceMenu()
{
    Transform& place = menu->transform;
    const float border = place.Height() - list->Object()->transform.Height();
    const float wanted = list->content->transform.Height() + border;
    const Rect own = Screen::Bounds(Object()->transform);
    const float below = Screen::ToCanvas(own.Min()).y - 2 * Gap;
    const float above = Screen::CanvasSize().y - Screen::ToCanvas(own.Max()).y - 2 * Gap;
    // If 300 is wanted with 200 below and 250 above, the menu goes up and is cut to 250.
    const bool goesUp = wanted > below && above > below;

    const float edge = goesUp ? 1 : 0;
    place.SetAnchors({0, edge}, {1, edge});
    place.SetPivot({0.5f, 1 - edge});
    place.SetAnchoredPosition({0, goesUp ? Gap : -Gap});
    // A popup is made outside any canvas, where its menu has taken the size of the screen.
    place.SetSize({Object()->transform.Width(), std::min(wanted, goesUp ? above : below)});
    // Brings the chosen row into view: index 1 of 5 gives 0.75, where 1 is the top.
    list->SetVerticalPosition(options.size() > 1 ? 1 - float(index) / float(options.size() - 1) : 1);
}

void Dropdown::Choose(std::int32_t chosen)
{
    Close();
    if (chosen == index)
        return;
    SetIndex(chosen);
    choices.Publish(chosen);
}
