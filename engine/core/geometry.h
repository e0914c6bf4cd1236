/*
 * Small value types for points and upright rectangles, with arithmetic that works component by
 * component, plus two helpers for blending and limiting. Rect keeps a corner and a size; its tests
 * go through corners, and Overlaps rests on Intersection and IsEmpty. Nothing here holds shared
 * state or checks its input, so sizes may be negative.
 */
#pragma once

#include "engine/core/fields.h"

#include <algorithm>
#include <cmath>

struct Vec2 {
    float x = 0;
    float y = 0;

    FIELDS(x, y)

    bool operator==(const Vec2&) const = default;
    constexpr Vec2 operator-() const { return {-x, -y}; }
    constexpr Vec2 operator+(Vec2 other) const { return {x + other.x, y + other.y}; }
    constexpr Vec2 operator-(Vec2 other) const { return {x - other.x, y - other.y}; }
    // Multiplies each axis by its counterpart; this is not the dot product.
    constexpr Vec2 operator*(Vec2 other) const { return {x * other.x, y * other.y}; }
    constexpr Vec2 operator*(float factor) const { return {x * factor, y * factor}; }
    constexpr Vec2 operator/(float divisor) const { return {x / divisor, y / divisor}; }
    constexpr Vec2& operator+=(Vec2 other) { return *this = *this + other; }
    constexpr Vec2& operator-=(Vec2 other) { return *this = *this - other; }
    // Any axis other than 0 means y.
    constexpr float& operator[](int axis) { return axis == 0 ? x : y; }
    constexpr float operator[](int axis) const { return axis == 0 ? x : y; }
    // hypot avoids the overflow that squaring large components could cause.
    float Length() const { return std::hypot(x, y); }
};

struct Vec3 {
    float x = 0;
    float y = 0;
    float z = 0;

    FIELDS(x, y, z)

    bool operator==(const Vec3&) const = default;
    constexpr Vec3 operator-() const { return {-x, -y, -z}; }
    constexpr Vec3 operator+(Vec3 other) const { return {x + other.x, y + other.y, z + other.z}; }
    constexpr Vec3 operator-(Vec3 other) const { return {x - other.x, y - other.y, z - other.z}; }
    constexpr Vec3 operator*(Vec3 other) const { return {x * other.x, y * other.y, z * other.z}; }
    constexpr Vec3 operator*(float factor) const { return {x * factor, y * factor, z * factor}; }
    constexpr Vec3 operator/(float divisor) const { return {x / divisor, y / divisor, z / divisor}; }
    constexpr Vec3& operator+=(Vec3 other) { return *this = *this + other; }
    constexpr Vec3& operator-=(Vec3 other) { return *this = *this - other; }
    // Any axis other than 0 and 1 means z.
    constexpr float& operator[](int axis) { return axis == 0 ? x : axis == 1 ? y : z; }
    constexpr float operator[](int axis) const { return axis == 0 ? x : axis == 1 ? y : z; }
    constexpr Vec2 XY() const { return {x, y}; }
    float Length() const { return std::hypot(x, y, z); }
};

// An upright rectangle by its least corner and its size.
struct Rect {
    float x = 0;
    float y = 0;
    float width = 0;
    float height = 0;

    FIELDS(x, y, width, height)

    static constexpr Rect Between(Vec2 min, Vec2 max) { return {min.x, min.y, max.x - min.x, max.y - min.y}; }
    bool operator==(const Rect&) const = default;
    constexpr Vec2 Min() const { return {x, y}; }
    constexpr Vec2 Max() const { return {x + width, y + height}; }
    constexpr Vec2 Size() const { return {width, height}; }
    constexpr Vec2 Center() const { return {x + width / 2, y + height / 2}; }
    // Written as a negation so that a size that is not a number counts as empty, like zero and
    // negative ones.
    constexpr bool IsEmpty() const { return !(width > 0 && height > 0); }
    constexpr bool Contains(Vec2 point) const
    {
        // The least edges belong to the rectangle and the far ones don't, so a point on the edge
        // shared by two neighbours lies in one of them.
        return point.x >= x && point.x < x + width && point.y >= y && point.y < y + height;
    }
    constexpr Rect Intersection(const Rect& other) const
    {
        const Vec2 min{std::max(x, other.x), std::max(y, other.y)};
        // The far corner is held at or beyond the near one, so rectangles apart give size zero and
        // not a negative one: 0 to 10 and 20 to 30 yield x 20 and width 0.
        return Between(min,
                       {std::max(min.x, std::min(Max().x, other.Max().x)), std::max(min.y, std::min(Max().y, other.Max().y))});
    }
    // Touching edges share no area: 0 to 10 and 10 to 20 don't overlap.
    constexpr bool Overlaps(const Rect& other) const { return !Intersection(other).IsEmpty(); }
};

// The value at a share of the way; shares outside 0 to 1 go on beyond the ends.
template<class T> constexpr T Lerp(const T& from, const T& to, float share)
{
    // Needs a T that can be added, subtracted and multiplied by a float, such as float or the
    // vectors. From 2 to 6, a share of 1.5 gives 8.
    return from + (to - from) * share;
}

// Within 0 to 1; not-a-number counts as 0.
constexpr float Clamp01(float value)
{
    // The comparison is false for not-a-number, which therefore takes the branch to 0.
    return value > 0 ? std::min(value, 1.0f) : 0;
}
