#pragma once

#include "engine/core/Event.h"
#include "engine/input/BoxCollider.h"

namespace talvenor {

/// Lets an object on a map react to taps. A drag that begins on the object moves the map instead.
class MapTap : public Component, public Touchable {
public:
    Event<void()> OnTap;

    void OnTouchBegan(const Touch& touch) override;
    void OnTouchEnded(const Touch& touch) override;

private:
    Vector2 began_{0};
};

}  // namespace talvenor
