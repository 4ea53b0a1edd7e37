#pragma once

#include <string>

#include "engine/draw/Material.h"

namespace talvenor {

/// A picture that always faces the player.
class Sprite : public Renderer {
public:
    std::string picture;
    Vector2 size{1, 1};      // in the object's own units
    Vector2 pivot{0.5f, 0};  // the point of the picture that stands on the object's place
    Color color{};

    void Draw(Painter& painter, const Camera* camera) override;
};

}  // namespace talvenor
