/*
 * Describes the messages for rewards from ads, giving each listed member a number that starts at 0
 * in its own type. Most requests have nothing to list, since their command alone says what is
 * wanted. The full GiftPack type is included here because the header only declares it.
 */
#include "model/net/messages/AdsMessages.h"

#include "engine/describe/Describe.h"
#include "model/items/GiftPack.h"

namespace talvenor {

DESCRIBE(AdsCollectIdleRewardRequest);
DESCRIBE(AdsCollectIdleRewardResponse,
         Member<&Self::reward>(0),
         Member<&Self::elapseSeconds>(1),
         Member<&Self::canAccumulate>(2));
DESCRIBE(AdsFastRewardRequest);
DESCRIBE(AdsFastRewardResponse, Member<&Self::reward>(0));
DESCRIBE(AdsCampaignRewardRequest);
DESCRIBE(AdsCampaignRewardResponse, Member<&Self::reward>(0));
DESCRIBE(AdsTowerRewardRequest);
DESCRIBE(AdsTowerRewardResponse, Member<&Self::reward>(0));
DESCRIBE(AdsSummonHeroRequest, Member<&Self::summonType>(0));
// Lists just the heroes and the bonus; numOfSummon, incrHeroCoin and incrHeroEssence have no
// number in this description.
DESCRIBE(AdsSummonHeroResponse, Member<&Self::listHeroId>(0), Member<&Self::giftPackBonus>(1));
DESCRIBE(AdsDailyLoginRequest);
DESCRIBE(AdsDailyLoginResponse, Member<&Self::giftPack>(0));
DESCRIBE(AdsFreePackRequest, Member<&Self::isAdsPack>(0));
DESCRIBE(AdsFreePackResponse, Member<&Self::giftPack>(0));
DESCRIBE(AdsFortuneSpinRequest);
DESCRIBE(AdsFortuneSpinResponse, Member<&Self::giftPack>(0));

}  // namespace talvenor
