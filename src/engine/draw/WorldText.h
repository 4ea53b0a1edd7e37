#pragma once

#include <string>

#include "engine/draw/Material.h"

namespace talvenor {

/// Words that stand in the world: they always face the player, and are as large from afar as from near.
class WorldText : public Renderer {
public:
    std::string text;
    float size = 32;  // units of the screen
    Color color{};

    void Draw(Painter& painter, const Camera* camera) override;
};

}  // namespace talvenor
