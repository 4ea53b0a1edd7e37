#include "net/KickReason.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(KickReason, Member<&KickReason::reason>(0));

}  // namespace talvenor
