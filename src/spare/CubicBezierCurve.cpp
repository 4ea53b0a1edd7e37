/*
 * Computes points and directions on a cubic Bézier curve, and searches for the parameter nearest
 * to a given position by halving an interval.
 */
#include "spare/CubicBezierCurve.h"

#include <algorithm>
#include <stdexcept>

namespace talvenor {

CubicBezierCurve::CubicBezierCurve(std::span<const Vector3> cvs) {
    if (cvs.size() < 4) throw std::out_of_range("a curve needs four points");
    // Points after the fourth are ignored.
    std::copy_n(cvs.begin(), 4, controlVerts.begin());
}

Vector3 CubicBezierCurve::GetPoint(float t) const {
    const auto& [p0, p1, p2, p3] = controlVerts;
    float u = 1 - t;
    // The four weights add up to 1. At 0.5 they are 1/8, 3/8, 3/8 and 1/8.
    return u * u * u * p0 + 3 * t * u * u * p1 + 3 * t * t * u * p2 + t * t * t * p3;
}

Vector3 CubicBezierCurve::GetTangent(float t) const {
    const auto& [p0, p1, p2, p3] = controlVerts;
    Vector3 a = p0 + (p1 - p0) * t, b = p1 + (p2 - p1) * t, c = p2 + (p3 - p2) * t;
    // The difference between the last two interpolated points is a third of the derivative. At 0
    // it is p1 - p0.
    return b + (c - b) * t - (a + (b - a) * t);
}

float CubicBezierCurve::GetClosestParam(Vector3 pos, float paramThreshold) const {
    auto distance = [&](float t) {
        Vector3 way = GetPoint(t) - pos;
        return glm::dot(way, way);
    };
    float begin = 0, end = 1, middle = 0.5f;
    // Each round compares the points at a quarter and three quarters of the interval and keeps the
    // nearer half. The checks of the middle end the loop when floats can't divide the interval
    // further, even with a threshold of 0.
    while (end - begin >= paramThreshold && begin < middle && middle < end) {
        (distance((begin + middle) * 0.5f) < distance((middle + end) * 0.5f) ? end : begin) = middle;
        middle = (begin + end) * 0.5f;
    }
    return middle;
}

}  // namespace talvenor
