#pragma once

#include "engine/draw/Drawable.h"

namespace talvenor {

class TileMatrixComp;
struct Touch;

/// The directions in which the cannon can be fired. A tap on one of them fires it, and a tap elsewhere
/// cancels.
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

    Ref<TileMatrixComp> cannon_;  // null while no direction is to be chosen
};

}  // namespace talvenor
