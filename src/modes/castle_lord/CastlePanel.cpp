/*
 * Describes CastlePanel so that its design can call Close as an operation.
 */
#include "modes/castle_lord/CastlePanel.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(CastlePanel, Operation<&Self::Close>());

}  // namespace talvenor
