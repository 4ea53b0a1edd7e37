#pragma once

#include <string>

#include "engine/draw/Drawable.h"
#include "engine/math/Vector.h"

namespace talvenor {

/// A picture or a text that comes and goes over the matrix board, and always faces the player.
class BoardSign : public Drawable {
public:
    std::string picture, text;
    Color color{};
    float size = 0.9f;  // the height of a picture, in the world
    float angle = 0;    // by which the picture is turned to the left, in degrees

    void Draw(Painter& painter, const Camera* camera) override;
};

}  // namespace talvenor
