#pragma once

#include "engine/draw/Drawable.h"

namespace talvenor {

class TileMatrixComp;
struct Touch;

/// The four ways in which the cannon can be fired, up to the edges of the board. A tap on one of them is the
/// player's choice; one beside them takes it back.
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

    Ref<TileMatrixComp> cannon_;  // empty while nothing is chosen
};

}  // namespace talvenor
