#include "model/net/messages/FriendMessages.h"

#include "engine/describe/Describe.h"
#include "foundation/QEVGameConst.h"
#include "model/data/SyncPlayerDataReceipt.h"
#include "model/items/GiftPack.h"
#include "model/social/FriendRecords.h"

namespace talvenor {

bool FriendSendAndReceiveGiftRequest::IsValid() const {
    return (!sendList.IsNull() && sendList.Count() <= QEVGameConst::MAX_DAILY_SEND_FRIEND_GIFT) ||
           (!receiveList.IsNull() && receiveList.Count() <= QEVGameConst::MAX_DAILY_RECEIVE_FRIEND_GIFT);
}

DESCRIBE(FriendGetPlayerRequest,
         Member<&Self::playerId>(0),
         Member<&Self::getArenaFormation>(1),
         Member<&Self::getTournamentFormation>(2),
         Member<&Self::server>(3),
         Member<&Self::getGrandTournamentFormation>(4));
DESCRIBE(FriendGetPlayerResponse, Member<&Self::Receipt>(0));
DESCRIBE(FriendAddRequest, Member<&Self::friendId>(0));
DESCRIBE(FriendAddResponse);
DESCRIBE(FriendRemoveRequest, Member<&Self::friendId>(0));
DESCRIBE(FriendRemoveResponse);
DESCRIBE(FriendApproveRequest, Member<&Self::friendIds>(0), Member<&Self::isApprove>(1));
DESCRIBE(FriendApproveResponse);
DESCRIBE(FriendSendAndReceiveGiftRequest, Member<&Self::sendList>(0), Member<&Self::receiveList>(1));
DESCRIBE(FriendSendAndReceiveGiftResponse);
DESCRIBE(FriendNotifyFromServerMessage, Member<&Self::notifyId>(0));
DESCRIBE(FriendBlockRequest, Member<&Self::friendId>(0), Member<&Self::friendServer>(1));
DESCRIBE(FriendBlockResponse);
DESCRIBE(FriendUnBlockRequest, Member<&Self::friendId>(0), Member<&Self::friendServer>(1));
DESCRIBE(FriendUnBlockResponse);
DESCRIBE(FriendUpdateFriendNumRequest, Member<&Self::friendNum>(0));
DESCRIBE(FriendUpdateFriendNumResponse);
DESCRIBE(GetPlayerListFriendRequest, Member<&Self::pfId>(0));
DESCRIBE(GetPlayerListFriendResponse, Member<&Self::SerializedfriendInfos>(0));
DESCRIBE(UpdateInviterRequest, Member<&Self::inviterId>(0), Member<&Self::serverId>(1));
DESCRIBE(UpdateInviterResponse);
DESCRIBE(ClaimRewardRequest, Member<&Self::rewardIndex>(0));
DESCRIBE(ClaimRewardResponse, Member<&Self::reward>(0));
DESCRIBE(SendRewardsToBothPartiesRequest, Member<&Self::inviterId>(0), Member<&Self::serverId>(1));
DESCRIBE(SendRewardsToBothPartiesResponse);
DESCRIBE(FriendReferUpdateMessage);
DESCRIBE(GetListFriendSuggestRequest);
DESCRIBE(GetListFriendSuggestResponse, Member<&Self::datas>(0));
DESCRIBE(MarkAsSeenListInactiveFriendRequest);
DESCRIBE(MarkAsSeenListInactiveFriendReponse);

}  // namespace talvenor
