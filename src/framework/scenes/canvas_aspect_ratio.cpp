#include "framework/scenes/canvas_aspect_ratio.h"

COMPONENT(CanvasAspectRatio)
