/*
 * Switches the toggles, buttons and list of a two-way choice together, with ShowChosen ending in
 * Shut.
 */
#include "screens/dungeons/map_dropdown.h"

#include "engine/scene/scene_object.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/toggle.h"

void MapDropdown::ShowChosen(std::int32_t chosen) const
{
    for (const std::int32_t choice : {0, 1}) {
        toggles[choice]->Object()->Show(choice == chosen);
        buttons[choice]->Object()->Show(choice != chosen);
    }
    Shut();
}

bool MapDropdown::Shut() const
{
    const bool wasOpen = list->IsOn();
    list->Show(false);
    // Sets the shown toggle on and the hidden one off, so ShowChosen must change what is visible
    // before it calls Shut.
    for (const auto& toggle : toggles)
        toggle->SetOn(toggle->Object()->IsOn());
    return wasOpen;
}

void MapDropdown::Flip() const
{
    list->Show(!list->IsOn());
}

Stream<> MapDropdown::OnTogglePress() const
{
    return toggles[0]->OnPress().Merge(toggles[1]->OnPress()).AsSignal();
}
