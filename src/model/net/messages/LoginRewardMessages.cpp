#include "model/net/messages/LoginRewardMessages.h"

#include "engine/describe/Describe.h"
#include "model/config/ConfigEventLogin.h"
#include "model/config/GameConfigManager.h"
#include "model/items/GiftPack.h"

namespace talvenor {

DESCRIBE(ClaimNewComerLoginRequest, Member<&Self::day>(0));
DESCRIBE(ClaimNewComerLoginResponse, Member<&Self::reward>(0));
DESCRIBE(ClaimComebackLoginRequest, Member<&Self::day>(0));
DESCRIBE(ClaimComebackLoginResponse, Member<&Self::reward>(0));
DESCRIBE(ClaimDailyLoginRequest, Member<&Self::day>(0));
DESCRIBE(ClaimDailyLoginLoginResponse, Member<&Self::reward>(0));
DESCRIBE(ClaimFastRewardRequest, Member<&Self::DailyIndex>(0), Member<&Self::SpendGem>(1));
DESCRIBE(ClaimFastRewardResponse, Member<&Self::reward>(0));
DESCRIBE(ClaimVipRewardRequest, Member<&Self::level>(0));
DESCRIBE(ClaimVipRewardResponse, Member<&Self::reward>(0));
DESCRIBE(ClaimFreeGemRequest,
         Member<&Self::nextClaimAt>(0),
         Member<&Self::flagReset>(1),
         Member<&Self::gemRequest>(2));
DESCRIBE(ClaimFreeGemResponse, Member<&Self::reward>(0));
DESCRIBE(ClaimEventLoginRequest, Member<&Self::type>(0), Member<&Self::day>(1));
DESCRIBE(ClaimEventLoginReponse, Member<&Self::reward>(0));
DESCRIBE(UpdateAdsFastRewardStatsRequest, Member<&Self::forwardMinutes>(0), Member<&Self::maxDaily>(1));
DESCRIBE(UpdateAdsFastRewardStatsResponse);
DESCRIBE(ClaimAdsFastRewardRequest);
DESCRIBE(ClaimAdsFastRewardResponse, Member<&Self::giftPack>(0));

bool ClaimNewComerLoginRequest::IsValid() const {
    return GameConfigManager::ConfigNewComerLogin->GetConfigRecordById(day);
}
bool ClaimDailyLoginRequest::IsValid() const {
    return day >= 0 && day < std::ssize(GameConfigManager::ConfigDailyAndComebackLogin->DailyList);
}

}  // namespace talvenor
