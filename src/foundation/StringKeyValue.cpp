#include "foundation/StringKeyValue.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(StringKeyValue, MEMBERS(k, v));

}  // namespace talvenor
