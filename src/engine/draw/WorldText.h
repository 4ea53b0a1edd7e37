#pragma once

#include <string>

#include "engine/draw/Material.h"

namespace talvenor {

/// A text in the world. It always faces the player, and has the same size at any distance.
class WorldText : public Renderer {
public:
    std::string text;
    float size = 32;  // units of the screen
    Color color{};

    void Draw(Painter& painter, const Camera* camera) override;
};

}  // namespace talvenor
