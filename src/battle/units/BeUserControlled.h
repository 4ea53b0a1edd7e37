#pragma once

#include "engine/core/Messages.h"
#include "engine/input/BoxCollider.h"

namespace talvenor {

/// Sends messages about the player's finger on a unit: "OnHeroTapDown", then "OnHeroDrag" and "OnHeroDrop",
/// or "OnHeroTapUp", and "OnChessLongPress" meanwhile. It needs a BoxCollider.
class BeUserControlled : public Component, public Touchable {
public:
    float longPressTime = 0.5f;
    float distanceToDetectedDrag = 5;  // units of the screen; only the player's own units can be dragged
    bool AllowTapUp = true;            // off: no message when a tap ends

    void OnTouchBegan(const Touch& touch) override;
    void OnTouchMoved(const Touch& touch) override;
    void OnTouchEnded(const Touch& touch) override;
    void OnFrame() override;

private:
    void SendSignal(Signal<Ref<SceneObject>> signal) const;

    float holdTime = 0;
    bool isHolding = false, isDraging = false;
    Vector2 beginPressPosition{0};
};

}  // namespace talvenor
