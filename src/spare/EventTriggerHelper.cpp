/*
 * Calls the operation named nameFunction on the target, or does nothing without one; TriggerEvent
 * is itself described as an operation.
 */
#include "spare/EventTriggerHelper.h"

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

DESCRIBE(EventTriggerHelper, Member<&Self::target>().Outside(), MEMBERS(nameFunction),
         Operation<&Self::TriggerEvent>());
DESCRIBE(OnEnableTriggerHelper, Extends<EventTriggerHelper>());

void EventTriggerHelper::TriggerEvent() {
    if (target) target->Call(nameFunction);
}

}  // namespace talvenor
