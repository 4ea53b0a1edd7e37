#pragma once

#include "engine/draw/Drawable.h"
#include "engine/math/Vector.h"

namespace talvenor {

struct ConfigMatrixGameModeRecord;

/// What the tiles of the matrix board lie on, in the colours of the stage. It covers the battlefield's own
/// cells.
class MatrixPlane : public Drawable {
public:
    void LoadPlaneByStage(const ConfigMatrixGameModeRecord& stage);

    void Draw(Painter& painter, const Camera* camera) override;

private:
    Color top_, side_;
};

}  // namespace talvenor
