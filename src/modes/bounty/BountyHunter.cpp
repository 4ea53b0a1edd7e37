#include "modes/bounty/BountyHunter.h"

#include "engine/describe/Describe.h"
#include "modes/bounty/BountyQuest.h"

namespace talvenor {

DESCRIBE(BountyHunter, Member<&Self::level>("l"), Member<&Self::refreshAt>("d"),
         Member<&Self::normalQuests>("a"), Member<&Self::eliteQuests>("b"),
         Member<&Self::progressNormal>("n"), Member<&Self::progressElite>("e"));

}  // namespace talvenor
