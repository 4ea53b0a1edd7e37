#pragma once

#include "engine/draw/Drawable.h"

namespace talvenor {

/// Writes its column and row on each cell of the board, as a help for developers.
class CellNumbers : public Drawable {
public:
    void Draw(Painter& painter, const Camera* camera) override;
};

}  // namespace talvenor
