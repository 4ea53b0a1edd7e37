/*
 * Describes a rune by its id and its stack.
 */
#include "model/items/PFItemRune.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(PFItemRune, Member<&Self::id>(0, "0"), Member<&Self::currentStack>(1, "1"));

}  // namespace talvenor
