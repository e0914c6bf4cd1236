#pragma once

#include "engine/core/geometry.h"

// Places one space in another: where its three axes point, and where its origin lies.
// Angles are Euler angles in degrees, applied about z, then x, then y; y is up and the view goes along +z.
struct Matrix {
    Vec3 right{1, 0, 0};
    Vec3 up{0, 1, 0};
    Vec3 forward{0, 0, 1};
    Vec3 origin{0, 0, 0};

    static Matrix Rotation(Vec3 angles);
    // Scales, then turns, then moves.
    static Matrix Placement(Vec3 position, Vec3 angles, Vec3 scale);

    Vec3 Direction(Vec3 v) const
    {
        return {right.x * v.x + up.x * v.y + forward.x * v.z, right.y * v.x + up.y * v.y + forward.y * v.z,
                right.z * v.x + up.z * v.y + forward.z * v.z};
    }
    Vec3 Point(Vec3 point) const { return Direction(point) + origin; }

    // First `inner`, then this.
    Matrix operator*(const Matrix& inner) const
    {
        return {Direction(inner.right), Direction(inner.up), Direction(inner.forward), Point(inner.origin)};
    }

    // None when the space is squeezed flat.
    std::optional<Matrix> Inverse() const;
    // Of a pure rotation; each from 0 up to 360.
    Vec3 Angles() const;
};
