#include "model/data/KeyActivity.h"

#include "engine/describe/Describe.h"
#include "model/events/RiseOfEmpire.h"
#include "model/heroes/HeroRating.h"
#include "model/heroes/TrialHeroes.h"
#include "model/modes/BountyHunter.h"
#include "model/modes/IdleTime.h"
#include "model/modes/QuestLineModel.h"

namespace talvenor {

DESCRIBE(KeyActivity, Member<&Self::daily>("d"), Member<&Self::weekly>("w"), Member<&Self::progress>("p"),
         Member<&Self::achievement>("a"), Member<&Self::claimedRedemptionCodes>("c"),
         Member<&Self::bounty>("b"), Member<&Self::bootcamp1>("bc1"), Member<&Self::bootcamp2>("bc2"),
         Member<&Self::bootcamp3>("bc3"), Member<&Self::bootcamp4>("bc4"), Member<&Self::bootcamp5>("bc5"),
         Member<&Self::bootCampInfo>("bc"), Member<&Self::progressQuestVersion>("pvs"),
         Member<&Self::riseOfEmpire>("roe"), Member<&Self::rateHero>("r"),
         Member<&Self::trialHeroesOwned>("th"));

}  // namespace talvenor
