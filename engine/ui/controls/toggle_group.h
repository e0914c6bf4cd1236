#pragma once

#include "engine/scene/component.h"

class Toggle;

// Keeps at most one of its toggles on. The one that goes off tells so before the one that comes on.
class ToggleGroup : public Component {
public:
    bool allowSwitchOff = false; // whether a press may switch off the one that is on; code always may
    FIELDS_OF(Component, allowSwitchOff)

    // None when all are off.
    Link<Toggle> Chosen() const;

private:
    friend class Toggle;

    void Join(Toggle& toggle);
    void Leave(Toggle& toggle);
    void SwitchOffAllBut(const Toggle* kept);

    std::vector<Link<Toggle>> toggles;
};
