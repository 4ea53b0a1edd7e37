#include "items/PFItemRune.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(PFItemRune, Member<&PFItemRune::id>(0, "0"), Member<&PFItemRune::currentStack>(1, "1"));

}  // namespace talvenor
