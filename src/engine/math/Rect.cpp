#include "engine/math/Rect.h"

#include <cmath>
#include <numbers>

namespace talvenor {

Matrix Matrix::Of(Vector2 place, float degrees, Vector2 scale) {
    float angle = degrees * std::numbers::pi_v<float> / 180;
    float cosine = std::cos(angle), sine = std::sin(angle);
    return {place, Vector2{cosine, sine} * scale.x, Vector2{-sine, cosine} * scale.y};
}

}  // namespace talvenor
