/*
 * Holds the member toggles and switches the others off when one comes on. Join leaves first, so a
 * toggle is listed once, and empty links are dropped on the way.
 */
#include "engine/ui/controls/toggle_group.h"

#include "engine/ui/controls/toggle.h"

COMPONENT(ToggleGroup)

Link<Toggle> ToggleGroup::Chosen() const
{
    const auto chosen = std::ranges::find_if(toggles, [](const Link<Toggle>& toggle) { return toggle && toggle->IsOn(); });
    return chosen != toggles.end() ? *chosen : nullptr;
}

void ToggleGroup::Join(Toggle& toggle)
{
    Leave(toggle);
    toggles.push_back(&toggle);
}

void ToggleGroup::Leave(Toggle& toggle)
{
    std::erase_if(toggles, [&](const Link<Toggle>& member) { return !member || member.Get() == &toggle; });
}

void ToggleGroup::SwitchOffAllBut(const Toggle* kept)
{
    // Walks a copy, because SetOn makes a toggle join again, which reorders the list. If a
    // listener switches `kept` off meanwhile, the remaining toggles are left alone.
    for (const auto& toggle : std::vector(toggles))
        if (toggle && toggle.Get() != kept && (!kept || kept->IsOn()))
            toggle->SetOn(false);
}
