#include "assets/audio/SoundEventTrigger.h"

#include "assets/audio/SfxManager.h"
#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(SoundEventTrigger, Member<&SoundEventTrigger::OnClickSFX>());

void SoundEventTrigger::OnPointerDown(const PointerEvent&) { SfxManager::Play2D(OnClickSFX); }

}  // namespace talvenor
