#include "net/messages/HeroMessages.h"

#include "engine/describe/Describe.h"
#include "shop/GiftPack.h"

namespace talvenor {

DESCRIBE(HeroLevelUpRequest, Member<&HeroLevelUpRequest::heroInstanceId>(0),
         Member<&HeroLevelUpRequest::currentLevel>(1), Member<&HeroLevelUpRequest::uptoLevel>(2));
DESCRIBE(HeroLevelUpResponse);
DESCRIBE(HeroAscendRequest, Member<&HeroAscendRequest::heroId>(0));
DESCRIBE(HeroAscendResponse);
DESCRIBE(HeroResetRequest, Member<&HeroResetRequest::heroInstanceId>(0));
DESCRIBE(HeroResetResponse, Member<&HeroResetResponse::giftPack>(0));
DESCRIBE(HeroClaimStoryRewardRequest, Member<&HeroClaimStoryRewardRequest::heroInstanceId>(0));
DESCRIBE(HeroClaimStoryRewardResponse, Member<&HeroClaimStoryRewardResponse::reward>(0));
DESCRIBE(HeroResonateRequest, Member<&HeroResonateRequest::heroInstanceId>(0),
         Member<&HeroResonateRequest::slot>(1));
DESCRIBE(HeroResonateResponse, Member<&HeroResonateResponse::level>(0));
DESCRIBE(HeroRemoveResonatedRequest, Member<&HeroRemoveResonatedRequest::slot>(0));
DESCRIBE(HeroRemoveResonatedResponse);
DESCRIBE(BuySlotResonateRequest, Member<&BuySlotResonateRequest::buyType>(0));
DESCRIBE(BuySlotResonateResponse, Member<&BuySlotResonateResponse::slotUnlocked>(0));
DESCRIBE(RefreshSlotResonateRequest, Member<&RefreshSlotResonateRequest::idx>(0));
DESCRIBE(RefreshSlotResonateResponse);
DESCRIBE(OpenStrengthenBlessingRequest);
DESCRIBE(OpenStrengthenBlessingResponse);
DESCRIBE(StrengthenBlessingRequest, Member<&StrengthenBlessingRequest::currentLevel>(0),
         Member<&StrengthenBlessingRequest::uptoLevel>(1));
DESCRIBE(StrengthenBlessingResponse);
DESCRIBE(SignatureLevelUpRequest, Member<&SignatureLevelUpRequest::heroInstanceId>(0),
         Member<&SignatureLevelUpRequest::currentLevel>(1), Member<&SignatureLevelUpRequest::uptoLevel>(2));
DESCRIBE(SignatureLevelUpResponse);
DESCRIBE(SkinEquipRequest, Member<&SkinEquipRequest::heroInstanceId>(0),
         Member<&SkinEquipRequest::skinId>(1));
DESCRIBE(SkinEquipResponse);
DESCRIBE(GetTrialHeroRequest, Member<&GetTrialHeroRequest::heroTrialId>(0),
         Member<&GetTrialHeroRequest::highestPowerHeroId>(1));
DESCRIBE(GetTrialHeroResponse, Member<&GetTrialHeroResponse::reward>(0));

}  // namespace talvenor
