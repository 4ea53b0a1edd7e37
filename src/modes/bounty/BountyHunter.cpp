#include "modes/bounty/BountyHunter.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "foundation/UtcTime.h"
#include "modes/bounty/BountyQuest.h"

namespace talvenor {

DESCRIBE(BountyHunter, Member<&Self::level>("l"), Member<&Self::refreshAt>("d"),
         Member<&Self::normalQuests>("a"), Member<&Self::eliteQuests>("b"),
         Member<&Self::progressNormal>("n"), Member<&Self::progressElite>("e"));

List<std::shared_ptr<BountyQuest>> BountyHunter::GetQuestsCanClaim(int questType) const {
    List<std::shared_ptr<BountyQuest>> done = kEmpty;
    for (const auto& quest : questType == 0 ? normalQuests : eliteQuests)
        if (quest && quest->dispatch == 1 && quest->claimAt <= UtcTime::Now()) done.push_back(quest);
    return done;
}

bool BountyHunter::HasAnyQuestAvailable() const {
    const auto waits = [](const auto& quest) { return quest && quest->dispatch == 0; };
    return std::ranges::any_of(normalQuests, waits) || std::ranges::any_of(eliteQuests, waits);
}

}  // namespace talvenor
