#include "events/EventModel.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(EventModel, Member<&EventModel::timeReset>(0), Member<&EventModel::countDailyActive>(1),
         Member<&EventModel::endEventTrigger>(2), Member<&EventModel::CumTimeItemEventAFK>(3));

}  // namespace talvenor
