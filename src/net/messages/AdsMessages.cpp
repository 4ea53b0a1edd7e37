/*
 * Describes the requests and answers for rewards that come with ads. Most requests have no fields,
 * because the message type alone says which reward is meant; the answers bring the reward.
 */
#include "net/messages/AdsMessages.h"

#include "engine/describe/Describe.h"
#include "shop/GiftPack.h"

namespace talvenor {

DESCRIBE(AdsCollectIdleRewardRequest);
// Has the same fields and numbers as CollectIdleRewardResponse in the campaign messages, so a
// change to one layout probably concerns the other.
DESCRIBE(AdsCollectIdleRewardResponse, Member<&AdsCollectIdleRewardResponse::reward>(0),
         Member<&AdsCollectIdleRewardResponse::elapseSeconds>(1),
         Member<&AdsCollectIdleRewardResponse::canAccumulate>(2));
DESCRIBE(AdsFastRewardRequest);
DESCRIBE(AdsFastRewardResponse, Member<&AdsFastRewardResponse::reward>(0));
DESCRIBE(AdsCampaignRewardRequest);
DESCRIBE(AdsCampaignRewardResponse, Member<&AdsCampaignRewardResponse::reward>(0));
DESCRIBE(AdsTowerRewardRequest);
DESCRIBE(AdsTowerRewardResponse, Member<&AdsTowerRewardResponse::reward>(0));
DESCRIBE(AdsSummonHeroRequest, Member<&AdsSummonHeroRequest::summonType>(0));
DESCRIBE(AdsSummonHeroResponse, Member<&AdsSummonHeroResponse::listHeroId>(0),
         Member<&AdsSummonHeroResponse::giftPackBonus>(1));
DESCRIBE(AdsDailyLoginRequest);
DESCRIBE(AdsDailyLoginResponse, Member<&AdsDailyLoginResponse::giftPack>(0));
// Along with the summon request, one of the two here that carry a choice.
DESCRIBE(AdsFreePackRequest, Member<&AdsFreePackRequest::isAdsPack>(0));
DESCRIBE(AdsFreePackResponse, Member<&AdsFreePackResponse::giftPack>(0));
DESCRIBE(AdsFortuneSpinRequest);
DESCRIBE(AdsFortuneSpinResponse, Member<&AdsFortuneSpinResponse::giftPack>(0));

}  // namespace talvenor
