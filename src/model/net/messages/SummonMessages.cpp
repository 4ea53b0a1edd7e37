#include "model/net/messages/SummonMessages.h"

#include "engine/describe/Describe.h"
#include "model/items/GiftPack.h"

namespace talvenor {

DESCRIBE(SummonHeroRequest, Member<&Self::summonType>(0));
DESCRIBE(SummonHeroResponse, Member<&Self::listHeroId>(0), Member<&Self::giftPackBonus>(1));
DESCRIBE(SwitchRaceRequest, Member<&Self::race>(0));
DESCRIBE(SwitchRaceResponse);
DESCRIBE(GrandSummonRequest, Member<&Self::summonType>(0));
DESCRIBE(GrandSummonResponse, Member<&Self::giftPack>(0));
DESCRIBE(GrandSummonChangeHeroRequest, Member<&Self::heroEpicId>(0), Member<&Self::heroLegendId>(1));
DESCRIBE(GrandSummonChangeHeroResponse);
DESCRIBE(DesireSummonSelectHeroRequest, Member<&Self::heroLegendaryId>(0), Member<&Self::heroEpicId>(1));
DESCRIBE(DesireSummonSelectHeroResponse);

}  // namespace talvenor
