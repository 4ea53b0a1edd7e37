#include "model/events/RiseOfEmpire.h"

#include "engine/describe/Describe.h"
#include "foundation/UtcTime.h"

namespace talvenor {

DESCRIBE(RiseOfEmpire, MEMBERS(expireAt, dictLookup, numEpicOrAboveAcquired, seen, sendRemind));

bool RiseOfEmpire::IsExpired() const { return UtcTime::Now() > expireAt; }

}  // namespace talvenor
