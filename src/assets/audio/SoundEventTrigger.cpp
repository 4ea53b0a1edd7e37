#include "assets/audio/SoundEventTrigger.h"

#include "assets/audio/SfxManager.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Selectable.h"

namespace talvenor {

DESCRIBE(SoundEventTrigger, MEMBERS(OnClickSFX));

void SoundEventTrigger::OnPointerDown(const PointerEvent&) {
    const auto* widget = Owner().Get<Selectable>();
    if (!widget || widget->IsInteractable()) SfxManager::Play2D(OnClickSFX);
}

}  // namespace talvenor
