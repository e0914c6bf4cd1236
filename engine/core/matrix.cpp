#include "engine/core/matrix.h"

#include <numbers>

namespace {

constexpr float RadiansPerDegree = std::numbers::pi_v<float> / 180;
// Beyond this sine the view is straight up or down, where turning about y and about z are the same.
constexpr float PoleSine = 0.999999f;

float Dot(Vec3 a, Vec3 b)
{
    return a.x * b.x + a.y * b.y + a.z * b.z;
}

Vec3 Cross(Vec3 a, Vec3 b)
{
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}

// Rounding noise just below 0 must not come out as a full turn.
float ToDegrees(float radians)
{
    constexpr float noise = 1e-4f;
    const float degrees = radians / RadiansPerDegree;
    return degrees < -noise ? degrees + 360 : std::max(degrees, 0.0f);
}

} // namespace

Matrix Matrix::Rotation(Vec3 angles)
{
    if (angles == Vec3{})
        return {};
    const Vec3 radians = angles * RadiansPerDegree;
    const Vec3 sine{std::sin(radians.x), std::sin(radians.y), std::sin(radians.z)};
    const Vec3 cosine{std::cos(radians.x), std::cos(radians.y), std::cos(radians.z)};
    const Matrix aboutX{.up = {0, cosine.x, sine.x}, .forward = {0, -sine.x, cosine.x}};
    const Matrix aboutY{.right = {cosine.y, 0, -sine.y}, .forward = {sine.y, 0, cosine.y}};
    const Matrix aboutZ{.right = {cosine.z, sine.z, 0}, .up = {-sine.z, cosine.z, 0}};
    return aboutY * aboutX * aboutZ;
}

Matrix Matrix::Placement(Vec3 position, Vec3 angles, Vec3 scale)
{
    const Matrix turn = Rotation(angles);
    return {turn.right * scale.x, turn.up * scale.y, turn.forward * scale.z, position};
}

std::optional<Matrix> Matrix::Inverse() const
{
    const float volume = Dot(right, Cross(up, forward));
    if (!std::isnormal(volume))
        return std::nullopt;
    const Vec3 x = Cross(up, forward) / volume;
    const Vec3 y = Cross(forward, right) / volume;
    const Vec3 z = Cross(right, up) / volume;
    Matrix inverse{.right = {x.x, y.x, z.x}, .up = {x.y, y.y, z.y}, .forward = {x.z, y.z, z.z}};
    inverse.origin = -inverse.Direction(origin);
    return inverse;
}

Vec3 Matrix::Angles() const
{
    const float tilt = ToDegrees(std::asin(std::clamp(-forward.y, -1.0f, 1.0f)));
    if (std::abs(forward.y) > PoleSine)
        return {tilt, ToDegrees(std::atan2(-right.z, right.x)), 0};
    return {tilt, ToDegrees(std::atan2(forward.x, forward.z)), ToDegrees(std::atan2(right.y, up.y))};
}
