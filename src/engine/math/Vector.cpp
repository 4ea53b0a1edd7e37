#include "engine/math/Vector.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/gtc/quaternion.hpp>
#include <limits>
#include <numbers>

namespace talvenor {
namespace {
constexpr float kDegrees = 57.29578f;
constexpr float kMinLength = 0.00001f;

/// Returns the arccosine. C libraries round it differently, but battles have to go the same way with all of
/// them. So this function only uses operations with the same result everywhere: sqrt(1 - x), times a factor
/// that hardly changes.
float ArcCosine(float cosine) {
    constexpr double kFactor[] = {0.0003954028107, -0.001080251321, 0.001776958003, -0.0009074861745,
                                  0.00160019105,   0.002513216499,  0.00791921922,  0.02651431681,
                                  0.1178511972,    1.414213562};  // as a polynomial of 1 - x
    const double rest = 1 - std::abs(static_cast<double>(cosine));
    double factor = 0;
    for (const double part : kFactor) factor = factor * rest + part;
    const double angle = std::sqrt(rest) * factor;
    return static_cast<float>(cosine < 0 ? std::numbers::pi - angle : angle);
}
}  // namespace

std::string ToString(Vector2Int cell) {
    return '(' + std::to_string(cell.x) + ", " + std::to_string(cell.y) + ')';
}

float Length(Vector3 v) { return std::sqrt(glm::dot(v, v)); }
float Distance(Vector3 a, Vector3 b) { return Length(a - b); }

Vector3 Normalized(Vector3 v) {
    float length = Length(v);
    return length > kMinLength ? v / length : Vector3(0);
}

Vector3 Lerp(Vector3 a, Vector3 b, float factor) { return a + (b - a) * std::clamp(factor, 0.0f, 1.0f); }

Vector3 MoveTowards(Vector3 from, Vector3 to, float step) {
    Vector3 way = to - from;
    float distance = Length(way);
    return distance <= step || distance == 0 ? to : from + way / distance * step;
}

Vector3 TurnTowards(Vector3 from, Vector3 to, float radians) {
    float angle = Angle(from, to) / kDegrees;
    if (angle == 0) return from;
    float length = Length(from);
    if (angle <= radians) return Normalized(to) * length;
    Vector3 axis = Normalized(glm::cross(from, to));
    if (axis == Vector3(0)) axis = kUp;  // opposite directions: any axis will do
    return Rotate(AngleAxis(radians * kDegrees, axis), from);
}

float Angle(Vector3 a, Vector3 b) {
    float lengths = std::sqrt(glm::dot(a, a) * glm::dot(b, b));
    if (lengths < 1e-15f) return 0;
    return ArcCosine(std::clamp(glm::dot(a, b) / lengths, -1.0f, 1.0f)) * kDegrees;
}

bool SamePlace(Vector3 a, Vector3 b) {
    Vector3 way = a - b;
    return glm::dot(way, way) < 1e-10f;
}

Quaternion LookRotation(Vector3 direction, Vector3 up) {
    Vector3 forward = Normalized(direction);
    if (forward == Vector3(0)) return kNoRotation;
    Vector3 right = Normalized(glm::cross(up, forward));
    if (right == Vector3(0))
        right = Normalized(glm::cross(std::abs(forward.y) > 0.9f ? kForward : kUp, forward));
    return glm::quat_cast(glm::mat3(right, glm::cross(forward, right), forward));
}

Quaternion FromEuler(Vector3 degrees) {
    return AngleAxis(degrees.y, kUp) * AngleAxis(degrees.x, kRight) * AngleAxis(degrees.z, kForward);
}

Vector3 ToEuler(Quaternion rotation) {
    glm::mat3 m = glm::mat3_cast(rotation);
    float sine = std::clamp(-m[2][1], -1.0f, 1.0f);
    Vector3 angles;
    angles.x = std::asin(sine);
    if (std::abs(sine) < 0.99999f) {
        angles.y = std::atan2(m[2][0], m[2][2]);
        angles.z = std::atan2(m[0][1], m[1][1]);
    } else {
        angles.y = std::atan2(-m[0][2], m[0][0]);
        angles.z = 0;
    }
    angles *= kDegrees;
    for (int i = 0; i < 3; ++i)
        if (angles[i] < 0) angles[i] += 360;
    return angles;
}

Quaternion AngleAxis(float degrees, Vector3 axis) {
    return glm::angleAxis(degrees / kDegrees, Normalized(axis));
}
/// Does the same as glm::slerp, but with the arccosine above.
Quaternion Slerp(Quaternion a, Quaternion b, float factor) {
    factor = std::clamp(factor, 0.0f, 1.0f);
    float cosine = glm::dot(a, b);
    if (cosine < 0) b = -b, cosine = -cosine;  // the shorter way round
    if (cosine > 1 - std::numeric_limits<float>::epsilon()) return glm::lerp(a, b, factor);
    const float angle = ArcCosine(cosine);
    return (std::sin((1 - factor) * angle) * a + std::sin(factor * angle) * b) / std::sin(angle);
}
Vector3 Rotate(Quaternion rotation, Vector3 v) { return rotation * v; }

}  // namespace talvenor
