#pragma once

#include "engine/core/Event.h"
#include "engine/input/BoxCollider.h"
#include "engine/input/Input.h"

namespace talvenor {

/// Something on a map that answers to a tap. Who drags the map from there means the map.
class MapTap : public Component, public Touchable {
public:
    Event<void()> OnTap;

    void OnTouchBegan(const Touch& touch) override { began_ = touch.position; }
    void OnTouchEnded(const Touch& touch) override {
        constexpr float kStill = 40;  // units of the screen
        if (Length(touch.position - began_) < kStill) OnTap();
    }

private:
    Vector2 began_{0};
};

}  // namespace talvenor
