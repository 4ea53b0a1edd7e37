#include "model/net/KickReason.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(KickReason, Member<&Self::reason>(0));

}  // namespace talvenor
