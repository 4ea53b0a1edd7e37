#include "modes/quests/Quest.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(Quest, Member<&Quest::data>().Alone().Alone());

}  // namespace talvenor
