#include "events/EventModel.h"

#include "config/ConfigEvent.h"
#include "engine/describe/Describe.h"
#include "events/GameEventType.h"

namespace talvenor {

DESCRIBE(EventModel,
         Member<&Self::timeReset>(0),
         Member<&Self::countDailyActive>(1),
         Member<&Self::endEventTrigger>(2),
         Member<&Self::CumTimeItemEventAFK>(3));

bool EventModel::IsActivating() const { return type_ && ConfigEvent::IsEventActive(*type_); }
bool EventModel::IsActivatingAndNotConcluded() const {
    return IsActivating() && *type_ != GameEventType::Custom_Bundle &&
           *type_ != GameEventType::The_Lost_Treasure && !ConfigEvent::IsEventConcluded(*type_);
}

}  // namespace talvenor
