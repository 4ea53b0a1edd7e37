#pragma once

#include "engine/ui/Selectable.h"

namespace talvenor {

/// Changes an amount: a tap is one step, and held down it goes on by itself until it is released.
class StepButton : public Selectable {
public:
    Event<void()> onStep;
    float holdDownTime = 1;  // seconds until it goes on

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent&) override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    void Step();

    bool isHeld_ = false;
    bool wentOn_ = false;  // so the release is no tap
    float untilStep_ = 0;
};

}  // namespace talvenor
