#include "ui/widgets/StepButton.h"

#include "engine/describe/Describe.h"
#include "engine/time/Clock.h"

namespace talvenor {

DESCRIBE(StepButton, Extends<Selectable>(), MEMBERS(holdDownTime));

void StepButton::Step() {
    RunCalls();
    onStep();
}

void StepButton::OnPointerDown(const PointerEvent& event) {
    Selectable::OnPointerDown(event);
    isHeld_ = IsInteractable();
    hasRepeated_ = false;
    timeUntilStep_ = holdDownTime;
}

void StepButton::OnPointerUp(const PointerEvent& event) {
    Selectable::OnPointerUp(event);
    isHeld_ = false;
}

void StepButton::OnPointerClick(const PointerEvent&) {
    if (IsInteractable() && !hasRepeated_) Step();
}

void StepButton::OnFrame() {
    constexpr float kEach = 0.05f;  // seconds
    if (!isHeld_) return;
    // A slow frame takes several steps, and any of them may disable the button.
    for (timeUntilStep_ -= Clock::UnscaledFrameTime(); isHeld_ && IsInteractable() && timeUntilStep_ <= 0;
         timeUntilStep_ += kEach) {
        hasRepeated_ = true;
        Step();
    }
}

void StepButton::OnDisabled() {
    Selectable::OnDisabled();
    isHeld_ = false;
}

}  // namespace talvenor
