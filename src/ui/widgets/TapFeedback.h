#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/TouchHandlers.h"

namespace talvenor {

/// Shrinks a button while it is touched, unless it is switched off.
class TapFeedback : public Component, public PressHandler {
public:
    float scale = 0.94f;
    float seconds = 0.12f;  // of the way back

    void OnPointerDown(const PointerEvent&) override;
    void OnPointerUp(const PointerEvent&) override;
    void OnDisabled() override;

private:
    float originalScale_ = 0;  // the scale to come back to; 0 while nothing presses it
};

}  // namespace talvenor
