#pragma once

#include "engine/ui/graphics/graphic.h"

// A filled shape whose corners lie on evenly spread spokes, the first at the top and the others clockwise: a radar chart.
class Polygon : public Graphic {
public:
    // Each corner's distance from the centre is a share of the greatest circle in the rectangle, clamped to 0..1 (not-a-number
    // counts as 0). A corner without one is at 1, and distances beyond the last corner are ignored.
    void SetShape(std::int32_t sideCount, std::span<const float> cornerDistances);

    void Draw(const DrawContext& context) override;

private:
    Vec2 Corner(std::int32_t corner, const Rect& rect) const;

    std::int32_t sides = 4;
    std::vector<float> distances;
    FIELDS_OF(Graphic, sides, distances)
};
