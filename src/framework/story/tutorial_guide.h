#pragma once

#include "engine/scene/component.h"

// The base of the guides on the tutorials' canvas, which go when it is cleared.
class TutorialGuide : public Component {
public:
    FIELDS_OF(Component)
};
