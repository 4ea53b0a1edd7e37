#include "model/social/FriendRecords.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(FriendReward,
         Member<&Self::lastUpdate>(0),
         Member<&Self::todaySent>(1),
         Member<&Self::todayReceived>(2),
         Member<&Self::todayGiftsFromFriends>(3));
DESCRIBE(FriendReferral,
         Member<&Self::invitedBy>(0, "0"),
         Member<&Self::numInvited>(1, "1"),
         Member<&Self::dictClaimReward>(2, "2"),
         Member<&Self::sendRemind>(3, "3"),
         Member<&Self::isVerified>(4, "4"),
         Member<&Self::inviterServerId>(5, "5"));
DESCRIBE(FriendSuggestData,
         Member<&Self::playerId>(0),
         Member<&Self::playerIconId>(1),
         Member<&Self::playerFrameId>(2),
         Member<&Self::level>(3),
         Member<&Self::server>(4),
         Member<&Self::campaignPower>(5),
         Member<&Self::stage>(6),
         Member<&Self::lastOnline>(7),
         Member<&Self::playerName>(8));
DESCRIBE(PFUserFriendInfo,
         Member<&Self::pfId>(0),
         Member<&Self::userName>(1),
         Member<&Self::userAvt>(2),
         Member<&Self::userAvtFrame>(3),
         Member<&Self::rankPoint>(4),
         Member<&Self::status>(5),
         Member<&Self::recentPlayTogether>(6),
         Member<&Self::clanId>(7),
         Member<&Self::clanName>(8),
         Member<&Self::joinedClan>(9),
         Member<&Self::rank>(10),
         Member<&Self::vip>(11));

}  // namespace talvenor
