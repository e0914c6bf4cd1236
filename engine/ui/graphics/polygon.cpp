#include "engine/ui/graphics/polygon.h"

#include "engine/draw/painter.h"

#include <numbers>

COMPONENT(Polygon)

namespace {

constexpr std::int32_t FewestSides = 3;
constexpr std::int32_t MostSides = 360;

} // namespace

void Polygon::SetShape(std::int32_t sideCount, std::span<const float> cornerDistances)
{
    sides = sideCount;
    distances.assign(cornerDistances.begin(), cornerDistances.end());
}

void Polygon::Draw(const DrawContext& context)
{
    if (sides < FewestSides || sides > MostSides)
        return;
    const auto vertex = [&](Vec2 point) { return Vertex{context.place.Apply(point), {0, 0}, Rgba::From(context.color)}; };
    const Vertex centre = vertex(context.rect.Min() + context.rect.Size() / 2);
    for (std::int32_t corner = 0; corner < sides; ++corner) {
        const std::array triangle{centre, vertex(Corner(corner, context.rect)),
                                  vertex(Corner((corner + 1) % sides, context.rect))};
        Painter::DrawTriangles(triangle, nullptr, material.Get());
    }
}

Vec2 Polygon::Corner(std::int32_t corner, const Rect& rect) const
{
    const float angle = 2 * std::numbers::pi_v<float> * float(corner) / float(sides);
    const float share = corner < std::ssize(distances) ? Clamp01(distances[corner]) : 1;
    const float distance = share * std::min(rect.width, rect.height) / 2;
    return rect.Min() + rect.Size() / 2 + Vec2{std::sin(angle), std::cos(angle)} * distance;
}
