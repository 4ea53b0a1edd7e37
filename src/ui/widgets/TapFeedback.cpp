#include "ui/widgets/TapFeedback.h"

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Tween.h"
#include "engine/ui/Selectable.h"

namespace talvenor {

DESCRIBE(TapFeedback, MEMBERS(scale, seconds));

static bool CanBeUsed(const SceneObject& object) {
    const auto* widget = object.Get<Selectable>();
    return !widget || widget->IsInteractable();
}

void TapFeedback::OnPointerDown(const PointerEvent&) {
    if (originalScale_ != 0 || !CanBeUsed(Owner())) return;
    Tween::CompleteAll(&Owner());  // it may still be springing back
    originalScale_ = GetTransform().LocalScale().x;
    GetTransform().SetLocalScale(Vector3(originalScale_ * scale));
}

void TapFeedback::OnPointerUp(const PointerEvent&) {
    if (originalScale_ == 0) return;
    Tween::ScaleTo(&Owner(), originalScale_, seconds).Unscaled();
    originalScale_ = 0;
}

void TapFeedback::OnDisabled() {
    if (originalScale_ != 0) GetTransform().SetLocalScale(Vector3(originalScale_));
    originalScale_ = 0;
}

}  // namespace talvenor
