#pragma once

#include "engine/scene/component.h"

class BCTMPro;
class Button;

// A numbered button for each of a hero's saved sets, and one that takes everything off. Template: "common:EquipSetButtons".
class EquipSetButtons : public Component {
public:
    std::vector<Link<Button>> bntSet;
    Link<Button> bntSetEmpty;
    FIELDS_OF(Component, bntSet, bntSetEmpty)

    // The number of the set, from 1.
    Stream<std::int32_t> OnSetPress() const { return setPresses; }

    // Ticks the sets that hold something for the hero of that table id.
    void MarkSaved(std::int32_t unitID);

protected:
    void Start() override;

private:
    Subject<std::int32_t> setPresses;
};
