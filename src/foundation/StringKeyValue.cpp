#include "foundation/StringKeyValue.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(StringKeyValue, Member<&StringKeyValue::k>(), Member<&StringKeyValue::v>());

}  // namespace talvenor
