#pragma once

#include "engine/scene/component.h"

// Shows the backdrop of a hero group in the image on its object, at the picture's own size unless it is stretched.
class GroupBackgound : public Component {
public:
    FIELDS_OF(Component)

    // Only the second loads the picture also when that group is shown already.
    void SetBackground(std::int32_t _group);
    void SetGroupBackground(std::int32_t _group);

private:
    std::int32_t currentBack = -1;
};
