#pragma once

#include "engine/draw/Drawable.h"
#include "engine/math/Vector.h"

namespace talvenor {

struct ConfigMatrixGameModeRecord;

/// The ground below the tiles of the matrix board, in the colours of the stage. It covers the cells of the
/// battlefield.
class MatrixPlane : public Drawable {
public:
    static Color ColorOf(const ConfigMatrixGameModeRecord& stage);
    void LoadPlaneByStage(const ConfigMatrixGameModeRecord& stage);

    void Draw(Painter& painter, const Camera* camera) override;

private:
    Color top_, side_;
};

}  // namespace talvenor
