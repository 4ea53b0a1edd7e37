#pragma once

#include "engine/draw/Drawable.h"

namespace talvenor {

/// Writes on each cell of the board which one it is, for people who work on the game.
class CellNumbers : public Drawable {
public:
    void Draw(Painter& painter, const Camera* camera) override;
};

}  // namespace talvenor
