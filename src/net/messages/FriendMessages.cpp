/*
 * Describes the friend, gift, block and referral message types by tying their fields to numbers
 * counted from 0 in each type, and holds one validity check for the gift request. The check is a
 * plain method that the descriptions do not call, so a handler has to call it itself.
 */
#include "net/messages/FriendMessages.h"

#include "data/SyncPlayerDataReceipt.h"
#include "engine/describe/Describe.h"
#include "shop/GiftPack.h"
#include "social/friends/FriendRecords.h"

namespace talvenor {

bool FriendSendAndReceiveGiftRequest::IsValid() const {
    // Each side tests for null before it counts. One usable list is enough: a null sendList with
    // 20 entries in receiveList gives true, and two null lists give false. The limits are
    // inclusive, and an empty list that is not null passes its side.
    return (!sendList.IsNull() && sendList.Count() <= 30) ||
           (!receiveList.IsNull() && receiveList.Count() <= 20);
}

// The server entry at 3 splits the formation flags, which are at 1, 2 and 4.
DESCRIBE(FriendGetPlayerRequest, Member<&FriendGetPlayerRequest::playerId>(0),
         Member<&FriendGetPlayerRequest::getArenaFormation>(1),
         Member<&FriendGetPlayerRequest::getTournamentFormation>(2),
         Member<&FriendGetPlayerRequest::server>(3),
         Member<&FriendGetPlayerRequest::getGrandTournamentFormation>(4));
DESCRIBE(FriendGetPlayerResponse, Member<&FriendGetPlayerResponse::Receipt>(0));
DESCRIBE(FriendAddRequest, Member<&FriendAddRequest::friendId>(0));
DESCRIBE(FriendAddResponse);
DESCRIBE(FriendRemoveRequest, Member<&FriendRemoveRequest::friendId>(0));
DESCRIBE(FriendRemoveResponse);
// There is one isApprove flag for the whole friendIds list, so approving some and refusing others
// takes two requests.
DESCRIBE(FriendApproveRequest, Member<&FriendApproveRequest::friendIds>(0),
         Member<&FriendApproveRequest::isApprove>(1));
DESCRIBE(FriendApproveResponse);
DESCRIBE(FriendSendAndReceiveGiftRequest, Member<&FriendSendAndReceiveGiftRequest::sendList>(0),
         Member<&FriendSendAndReceiveGiftRequest::receiveList>(1));
DESCRIBE(FriendSendAndReceiveGiftResponse);
DESCRIBE(FriendNotifyFromServerMessage, Member<&FriendNotifyFromServerMessage::notifyId>(0));
DESCRIBE(FriendBlockRequest, Member<&FriendBlockRequest::friendId>(0),
         Member<&FriendBlockRequest::friendServer>(1));
DESCRIBE(FriendBlockResponse);
DESCRIBE(FriendUnBlockRequest, Member<&FriendUnBlockRequest::friendId>(0),
         Member<&FriendUnBlockRequest::friendServer>(1));
DESCRIBE(FriendUnBlockResponse);
DESCRIBE(FriendUpdateFriendNumRequest, Member<&FriendUpdateFriendNumRequest::friendNum>(0));
DESCRIBE(FriendUpdateFriendNumResponse);
DESCRIBE(GetPlayerListFriendRequest, Member<&GetPlayerListFriendRequest::pfId>(0));
DESCRIBE(GetPlayerListFriendResponse, Member<&GetPlayerListFriendResponse::SerializedfriendInfos>(0));
DESCRIBE(UpdateInviterRequest, Member<&UpdateInviterRequest::inviterId>(0),
         Member<&UpdateInviterRequest::serverId>(1));
DESCRIBE(UpdateInviterResponse);
// This name has no friend prefix, yet it shares the namespace with the other message types, so a
// second ClaimRewardRequest there would clash.
DESCRIBE(ClaimRewardRequest, Member<&ClaimRewardRequest::rewardIndex>(0));
DESCRIBE(ClaimRewardResponse, Member<&ClaimRewardResponse::reward>(0));
DESCRIBE(SendRewardsToBothPartiesRequest, Member<&SendRewardsToBothPartiesRequest::inviterId>(0),
         Member<&SendRewardsToBothPartiesRequest::serverId>(1));
DESCRIBE(SendRewardsToBothPartiesResponse);
DESCRIBE(FriendReferUpdateMessage);
DESCRIBE(GetListFriendSuggestRequest);
DESCRIBE(GetListFriendSuggestResponse, Member<&GetListFriendSuggestResponse::datas>(0));
DESCRIBE(MarkAsSeenListInactiveFriendRequest);
// The spelling Reponse is the type's real name and has to match its declaration.
DESCRIBE(MarkAsSeenListInactiveFriendReponse);

}  // namespace talvenor
