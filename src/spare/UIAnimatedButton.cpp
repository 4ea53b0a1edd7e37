/*
 * Reacts to the touch itself, not to its release: the animation starts at once and the click
 * follows after 0.1 seconds.
 */
#include "spare/UIAnimatedButton.h"

#include "engine/describe/Describe.h"
#include "engine/scene/Animator.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/After.h"

namespace talvenor {

DESCRIBE(UIAnimatedButton, Extends<Selectable>());

void UIAnimatedButton::OnPointerDown(const PointerEvent& event) {
    Selectable::OnPointerDown(event);
    if (IsInteractable()) Press();
}

void UIAnimatedButton::Press() {
    constexpr float kUntilClick = 0.1f;
    if (!IsEnabledAndShown()) return;
    if (auto* animator = Owner().Get<Animator>()) animator->SetTrigger("Pressed");
    AfterUnscaled(kUntilClick, this, [this] { InvokeOnClickAction(); });
}

// Runs the calls of Selectable before the listeners of onClick. Calling it directly clicks without
// the animation or the checks in Press.
void UIAnimatedButton::InvokeOnClickAction() {
    RunCalls();
    onClick();
}

}  // namespace talvenor
