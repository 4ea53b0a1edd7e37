#include "assets/audio/SoundEventTrigger.h"

#include "assets/audio/SfxManager.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Selection.h"

namespace talvenor {

DESCRIBE(SoundEventTrigger, MEMBERS(OnClickSFX));

static const bool isListening = (Selection::OnPressed().Add([](const SceneObject& widget) {
    if (!widget.Get<SoundEventTrigger>()) SfxManager::Play2D("sfx_button_click");
}),
                                 true);

void SoundEventTrigger::OnPointerDown(const PointerEvent&) { SfxManager::Play2D(OnClickSFX); }

}  // namespace talvenor
