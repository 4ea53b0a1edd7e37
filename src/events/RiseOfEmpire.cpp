#include "events/RiseOfEmpire.h"

#include "engine/describe/Describe.h"
#include "foundation/UtcTime.h"

namespace talvenor {

DESCRIBE(RiseOfEmpire, Member<&Self::expireAt>(), Member<&Self::dictLookup>(),
         Member<&Self::numEpicOrAboveAcquired>(), Member<&Self::seen>(), Member<&Self::sendRemind>());

bool RiseOfEmpire::IsExpired() const { return UtcTime::Now() > expireAt; }

}  // namespace talvenor
