#pragma once

#include <cstdint>
#include <functional>
#include <glm/ext/quaternion_float.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <string>

namespace talvenor {

/// In the world, y points up, the board lies in the x-z plane, and +z is forward. Most angles are in degrees.
using Vector2 = glm::vec2;
using Vector3 = glm::vec3;
using Quaternion = glm::quat;

/// A cell of a board: x the column, y the row.
struct Vector2Int {
    int32_t x = 0, y = 0;

    static const Vector2Int zero, one;

    int SquaredLength() const { return x * x + y * y; }
    bool operator==(const Vector2Int&) const = default;
};
inline constexpr Vector2Int Vector2Int::zero{0, 0};
inline constexpr Vector2Int Vector2Int::one{1, 1};
/// Returns a text such as "(3, 4)".
std::string ToString(Vector2Int cell);

struct Color {
    float r = 1, g = 1, b = 1, a = 1;
    bool operator==(const Color&) const = default;
};
constexpr Color operator*(Color a, Color b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }

inline constexpr Vector3 kUp{0, 1, 0};
inline constexpr Vector3 kForward{0, 0, 1};
inline constexpr Vector3 kRight{1, 0, 0};
inline constexpr Vector3 kOrigin{0, 0, 0};
inline constexpr Quaternion kNoRotation{1, 0, 0, 0};

float Length(Vector3 v);
float Distance(Vector3 a, Vector3 b);
/// Returns a vector of length 1 in the same direction. Returns the zero vector if `v` isn't longer than
/// 0.00001.
Vector3 Normalized(Vector3 v);
/// Returns a point between two others. `factor` is limited to 0 to 1.
Vector3 Lerp(Vector3 a, Vector3 b, float factor);
/// Returns a point that is closer to `to` by `step`, or `to` itself if it is nearer than that.
Vector3 MoveTowards(Vector3 from, Vector3 to, float step);
/// Turns a direction towards another by at most `radians`, and keeps its length.
Vector3 TurnTowards(Vector3 from, Vector3 to, float radians);
/// Returns the angle between two vectors, 0 to 180. Returns 0 if one of them is the zero vector.
float Angle(Vector3 a, Vector3 b);
/// Returns true if two places on the board are equal, apart from rounding errors.
bool SamePlace(Vector3 a, Vector3 b);

/// Returns a rotation that faces in a direction. Returns no rotation for the zero vector.
Quaternion LookRotation(Vector3 direction, Vector3 up = kUp);
/// Returns a rotation about z, then x, then y.
Quaternion FromEuler(Vector3 degrees);
Vector3 ToEuler(Quaternion rotation);
Quaternion AngleAxis(float degrees, Vector3 axis);
Quaternion Slerp(Quaternion a, Quaternion b, float factor);
Vector3 Rotate(Quaternion rotation, Vector3 v);

}  // namespace talvenor

template <>
struct std::hash<talvenor::Vector2Int> {
    size_t operator()(talvenor::Vector2Int cell) const noexcept {
        return uint64_t{static_cast<uint32_t>(cell.x)} << 32 | static_cast<uint32_t>(cell.y);
    }
};
