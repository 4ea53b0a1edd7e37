#include "net/messages/SummonMessages.h"

#include "engine/describe/Describe.h"
#include "shop/GiftPack.h"

namespace talvenor {

DESCRIBE(SummonHeroRequest, Member<&SummonHeroRequest::summonType>(0));
DESCRIBE(SummonHeroResponse, Member<&SummonHeroResponse::listHeroId>(0),
         Member<&SummonHeroResponse::giftPackBonus>(1));
DESCRIBE(SwitchRaceRequest, Member<&SwitchRaceRequest::race>(0));
DESCRIBE(SwitchRaceResponse);
DESCRIBE(GrandSummonRequest, Member<&GrandSummonRequest::summonType>(0));
DESCRIBE(GrandSummonResponse, Member<&GrandSummonResponse::giftPack>(0));
DESCRIBE(GrandSummonChangeHeroRequest, Member<&GrandSummonChangeHeroRequest::heroEpicId>(0),
         Member<&GrandSummonChangeHeroRequest::heroLegendId>(1));
DESCRIBE(GrandSummonChangeHeroResponse);
DESCRIBE(DesireSummonSelectHeroRequest, Member<&DesireSummonSelectHeroRequest::heroLegendaryId>(0),
         Member<&DesireSummonSelectHeroRequest::heroEpicId>(1));
DESCRIBE(DesireSummonSelectHeroResponse);

}  // namespace talvenor
