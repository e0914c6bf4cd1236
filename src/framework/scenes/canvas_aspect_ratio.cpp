#include "engine/scene/component.h"

// Marks a canvas as fitted to the shape of the screen. The fitting is the canvas's own work.
class CanvasAspectRatio : public Component {
public:
    FIELDS_OF(Component)
};
COMPONENT(CanvasAspectRatio)
