#pragma once

#include "engine/core/geometry.h"

#include <cmath>
#include <numbers>

// Moves, turns and scales points of a plane: where the axes and the origin end up.
struct Affine {
    Vec2 right{1, 0};
    Vec2 up{0, 1};
    Vec2 origin{0, 0};

    // Scales, then turns counter-clockwise, then moves.
    static Affine Of(Vec2 position, float degrees = 0, Vec2 scale = {1, 1})
    {
        const float angle = degrees * (std::numbers::pi_v<float> / 180);
        const float cosine = std::cos(angle);
        const float sine = std::sin(angle);
        return {{cosine * scale.x, sine * scale.x}, {-sine * scale.y, cosine * scale.y}, position};
    }

    Vec2 ApplyToVector(Vec2 vector) const { return {right.x * vector.x + up.x * vector.y, right.y * vector.x + up.y * vector.y}; }

    Vec2 Apply(Vec2 point) const
    {
        const Vec2 turned = ApplyToVector(point);
        return {turned.x + origin.x, turned.y + origin.y};
    }

    // First `inner`, then this.
    Affine operator*(const Affine& inner) const
    {
        return {ApplyToVector(inner.right), ApplyToVector(inner.up), Apply(inner.origin)};
    }

    // Neither turned nor sheared.
    bool IsUpright() const { return right.y == 0 && up.x == 0; }
};
