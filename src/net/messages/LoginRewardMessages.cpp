#include "net/messages/LoginRewardMessages.h"

#include "engine/describe/Describe.h"
#include "shop/GiftPack.h"

namespace talvenor {

DESCRIBE(ClaimNewComerLoginRequest, Member<&ClaimNewComerLoginRequest::day>(0));
DESCRIBE(ClaimNewComerLoginResponse, Member<&ClaimNewComerLoginResponse::reward>(0));
DESCRIBE(ClaimComebackLoginRequest, Member<&ClaimComebackLoginRequest::day>(0));
DESCRIBE(ClaimComebackLoginResponse, Member<&ClaimComebackLoginResponse::reward>(0));
DESCRIBE(ClaimDailyLoginRequest, Member<&ClaimDailyLoginRequest::day>(0));
DESCRIBE(ClaimDailyLoginLoginResponse, Member<&ClaimDailyLoginLoginResponse::reward>(0));
DESCRIBE(ClaimFastRewardRequest, Member<&ClaimFastRewardRequest::DailyIndex>(0),
         Member<&ClaimFastRewardRequest::SpendGem>(1));
DESCRIBE(ClaimFastRewardResponse, Member<&ClaimFastRewardResponse::reward>(0));
DESCRIBE(ClaimVipRewardRequest, Member<&ClaimVipRewardRequest::level>(0));
DESCRIBE(ClaimVipRewardResponse, Member<&ClaimVipRewardResponse::reward>(0));
DESCRIBE(ClaimFreeGemRequest, Member<&ClaimFreeGemRequest::nextClaimAt>(0),
         Member<&ClaimFreeGemRequest::flagReset>(1), Member<&ClaimFreeGemRequest::gemRequest>(2));
DESCRIBE(ClaimFreeGemResponse, Member<&ClaimFreeGemResponse::reward>(0));
DESCRIBE(ClaimEventLoginRequest, Member<&ClaimEventLoginRequest::type>(0),
         Member<&ClaimEventLoginRequest::day>(1));
DESCRIBE(ClaimEventLoginReponse, Member<&ClaimEventLoginReponse::reward>(0));
DESCRIBE(UpdateAdsFastRewardStatsRequest, Member<&UpdateAdsFastRewardStatsRequest::forwardMinutes>(0),
         Member<&UpdateAdsFastRewardStatsRequest::maxDaily>(1));
DESCRIBE(UpdateAdsFastRewardStatsResponse);
DESCRIBE(ClaimAdsFastRewardRequest);
DESCRIBE(ClaimAdsFastRewardResponse, Member<&ClaimAdsFastRewardResponse::giftPack>(0));

}  // namespace talvenor
