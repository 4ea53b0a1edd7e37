#pragma once

#include <algorithm>

#include "engine/math/Vector.h"

namespace talvenor {

/// An upright rectangle. x and y are its lower left corner, or the upper left one where y goes down.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    float Right() const { return x + width; }
    float Top() const { return y + height; }
    Vector2 Center() const { return {x + width / 2, y + height / 2}; }
    bool IsEmpty() const { return !(width > 0 && height > 0); }
    bool Contains(Vector2 point) const {
        return point.x >= x && point.x < Right() && point.y >= y && point.y < Top();
    }
    /// Returns the area that both rectangles cover. It is empty if there is none.
    Rect Common(const Rect& other) const {
        float left = std::max(x, other.x), bottom = std::max(y, other.y);
        return {left, bottom, std::max(0.f, std::min(Right(), other.Right()) - left),
                std::max(0.f, std::min(Top(), other.Top()) - bottom)};
    }
    Rect Grown(float by) const { return {x - by, y - by, width + 2 * by, height + 2 * by}; }
    bool operator==(const Rect&) const = default;
};

/// Moves, rotates and scales points in a plane. `origin` is where the matrix moves the point (0, 0). `right`
/// and `up` are what it makes of the unit vectors.
struct Matrix {
    Vector2 origin{0, 0}, right{1, 0}, up{0, 1};

    /// Returns a matrix that scales, then rotates counter-clockwise, and then moves by `place`.
    static Matrix Of(Vector2 place, float degrees = 0, Vector2 scale = {1, 1});

    Vector2 operator*(Vector2 point) const { return origin + right * point.x + up * point.y; }
    Matrix operator*(const Matrix& inner) const {
        return {*this * inner.origin, right * inner.right.x + up * inner.right.y,
                right * inner.up.x + up * inner.up.y};
    }
    bool operator==(const Matrix&) const = default;
};

}  // namespace talvenor
