#pragma once

#include "engine/draw/Drawable.h"
#include "engine/draw/Painter.h"
#include "engine/math/Vector.h"

namespace talvenor {

struct ConfigMatrixGameModeRecord;

/// The ground below the tiles of the matrix board, paved in the colour of the stage. It covers what would
/// stand on it.
class MatrixPlane : public Drawable {
public:
    static constexpr float kTile = 1.8f;  // six of them just fill the view
    static constexpr float kBehindMiddle = 0.1f;

    void LoadPlaneByStage(const ConfigMatrixGameModeRecord& stage);
    /// Returns the colour of the stage, darker if `light` is less than 1.
    Color ColorIn(float light, float alpha = 1) const;

    void Draw(Painter& painter, const Camera* camera) override;

private:
    void DrawPaving(Painter& painter, const Camera& camera) const;

    Color color_;
    PictureRef emblem_;
};

}  // namespace talvenor
