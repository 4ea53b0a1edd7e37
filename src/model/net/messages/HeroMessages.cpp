#include "model/net/messages/HeroMessages.h"

#include "engine/describe/Describe.h"
#include "model/items/GiftPack.h"

namespace talvenor {

DESCRIBE(HeroLevelUpRequest,
         Member<&Self::heroInstanceId>(0),
         Member<&Self::currentLevel>(1),
         Member<&Self::uptoLevel>(2));
DESCRIBE(HeroLevelUpResponse);
DESCRIBE(HeroAscendRequest, Member<&Self::heroId>(0));
DESCRIBE(HeroAscendResponse);
DESCRIBE(HeroResetRequest, Member<&Self::heroInstanceId>(0));
DESCRIBE(HeroResetResponse, Member<&Self::giftPack>(0));
DESCRIBE(HeroClaimStoryRewardRequest, Member<&Self::heroInstanceId>(0));
DESCRIBE(HeroClaimStoryRewardResponse, Member<&Self::reward>(0));
DESCRIBE(HeroResonateRequest, Member<&Self::heroInstanceId>(0), Member<&Self::slot>(1));
DESCRIBE(HeroResonateResponse, Member<&Self::level>(0));
DESCRIBE(HeroRemoveResonatedRequest, Member<&Self::slot>(0));
DESCRIBE(HeroRemoveResonatedResponse);
DESCRIBE(BuySlotResonateRequest, Member<&Self::buyType>(0));
DESCRIBE(BuySlotResonateResponse, Member<&Self::slotUnlocked>(0));
DESCRIBE(RefreshSlotResonateRequest, Member<&Self::idx>(0));
DESCRIBE(RefreshSlotResonateResponse);
DESCRIBE(OpenStrengthenBlessingRequest);
DESCRIBE(OpenStrengthenBlessingResponse);
DESCRIBE(StrengthenBlessingRequest, Member<&Self::currentLevel>(0), Member<&Self::uptoLevel>(1));
DESCRIBE(StrengthenBlessingResponse);
DESCRIBE(SignatureLevelUpRequest,
         Member<&Self::heroInstanceId>(0),
         Member<&Self::currentLevel>(1),
         Member<&Self::uptoLevel>(2));
DESCRIBE(SignatureLevelUpResponse);
DESCRIBE(SkinEquipRequest, Member<&Self::heroInstanceId>(0), Member<&Self::skinId>(1));
DESCRIBE(SkinEquipResponse);
DESCRIBE(GetTrialHeroRequest, Member<&Self::heroTrialId>(0), Member<&Self::highestPowerHeroId>(1));
DESCRIBE(GetTrialHeroResponse, Member<&Self::reward>(0));

}  // namespace talvenor
