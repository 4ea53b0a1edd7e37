#include "social/friends/FriendRecords.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(FriendReward, Member<&FriendReward::lastUpdate>(0), Member<&FriendReward::todaySent>(1),
         Member<&FriendReward::todayReceived>(2), Member<&FriendReward::todayGiftsFromFriends>(3));
DESCRIBE(FriendReferral, Member<&FriendReferral::invitedBy>(0, "0"),
         Member<&FriendReferral::numInvited>(1, "1"), Member<&FriendReferral::dictClaimReward>(2, "2"),
         Member<&FriendReferral::sendRemind>(3, "3"), Member<&FriendReferral::isVerified>(4, "4"),
         Member<&FriendReferral::inviterServerId>(5, "5"));
DESCRIBE(FriendSuggestData, Member<&FriendSuggestData::playerId>(0),
         Member<&FriendSuggestData::playerIconId>(1), Member<&FriendSuggestData::playerFrameId>(2),
         Member<&FriendSuggestData::level>(3), Member<&FriendSuggestData::server>(4),
         Member<&FriendSuggestData::campaignPower>(5), Member<&FriendSuggestData::stage>(6),
         Member<&FriendSuggestData::lastOnline>(7), Member<&FriendSuggestData::playerName>(8));
DESCRIBE(PFUserFriendInfo, Member<&PFUserFriendInfo::pfId>(0), Member<&PFUserFriendInfo::userName>(1),
         Member<&PFUserFriendInfo::userAvt>(2), Member<&PFUserFriendInfo::userAvtFrame>(3),
         Member<&PFUserFriendInfo::rankPoint>(4), Member<&PFUserFriendInfo::status>(5),
         Member<&PFUserFriendInfo::recentPlayTogether>(6), Member<&PFUserFriendInfo::clanId>(7),
         Member<&PFUserFriendInfo::clanName>(8), Member<&PFUserFriendInfo::joinedClan>(9),
         Member<&PFUserFriendInfo::rank>(10), Member<&PFUserFriendInfo::vip>(11));

}  // namespace talvenor
