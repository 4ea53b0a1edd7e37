#include "events/EventModel.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(EventModel,
         Member<&Self::timeReset>(0),
         Member<&Self::countDailyActive>(1),
         Member<&Self::endEventTrigger>(2),
         Member<&Self::CumTimeItemEventAFK>(3));

}  // namespace talvenor
