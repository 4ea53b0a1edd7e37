#pragma once

#include "engine/ui/Selectable.h"

namespace talvenor {

/// Plays the animation "Pressed" when it is touched, and clicks a moment later.
class UIAnimatedButton : public Selectable {
public:
    Event<void()> onClick;

    void Press();
    void InvokeOnClickAction();

    void OnPointerDown(const PointerEvent& event) override;
};

}  // namespace talvenor
