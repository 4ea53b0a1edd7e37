#pragma once

#include "engine/draw/Drawable.h"

namespace talvenor {

class TileMatrixComp;
struct Touch;

/// Shows the directions in which the cannon can be fired, and lets the player choose one.
class UIMatrixDirectionHighlight : public Drawable {
public:
    void SetHighlightDirection(TileMatrixComp& cannon);
    void ResetHighlight() { cannon_ = nullptr; }
    void OnSelectDirection(int direction);

    void OnCreated() override;
    void OnDisabled() override { ResetHighlight(); }
    void Draw(Painter& painter, const Camera* camera) override;

private:
    void OnTouch(const Touch& touch);
    int DirectionAt(int tile) const;

    Ref<TileMatrixComp> cannon_;  // the one whose directions are shown, or null
};

}  // namespace talvenor
