#include "events/EventTriggerHelper.h"

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

DESCRIBE(EventTriggerHelper, Member<&Self::target>().Outside(), Member<&Self::nameFunction>(),
         Operation<&Self::TriggerEvent>());

void EventTriggerHelper::TriggerEvent() { target->Call(nameFunction); }

}  // namespace talvenor
