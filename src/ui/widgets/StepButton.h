#pragma once

#include "engine/ui/Selectable.h"

namespace talvenor {

/// A button that changes an amount: by one step for a tap, and on and on while it is held down.
class StepButton : public Selectable {
public:
    Event<void()> onStep;
    float holdDownTime = 1;  // seconds until a button that is held down begins to step

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent&) override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    void Step();

    bool isHeld_ = false;
    bool hasRepeated_ = false;  // it has repeated, so the release is no tap
    float timeUntilStep_ = 0;
};

}  // namespace talvenor
