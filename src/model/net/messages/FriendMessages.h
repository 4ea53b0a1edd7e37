#pragma once

#include <memory>

#include "engine/values/List.h"
#include "engine/values/Text.h"
#include "model/net/codes/NetAPICommand.h"
#include "model/net/messages/INetData.h"

namespace talvenor {

struct FriendSuggestData;
struct GiftPack;
struct SyncPlayerDataReceipt;

COMMANDS(Friend, FRIEND_GET_PLAYER = 800, FRIEND_ADD, FRIEND_REMOVE, FRIEND_APPROVE, FRIEND_SEND_AND_RECEIVE,
         FRIEND_NOTIFY_FROM_SERVER, FRIEND_BLOCK, FRIEND_UNBLOCK, FRIEND_UPDATE_FRIEND_NUM = 813,
         FRIEND_GET_OTHER_LIST_FRIEND, FRIEND_REFERRAL_UPDATE_INVITER = 1400, FRIEND_REFERRAL_CLAIM_REWARD,
         FRIEND_REFERRAL_REWARD_BOTH_PARTIES, FRIEND_REFERRAL_UPDATE_MESSAGE, GET_LIST_FRIEND_SUGGEST = 1900,
         MARK_AS_SEEN_INACTIVE = 1902, UPDATE_FRIEND_NUM)

struct FriendGetPlayerRequest : Request<NetAPICommand::FRIEND_GET_PLAYER, struct FriendGetPlayerResponse> {
    Text playerId;
    bool getArenaFormation = false, getTournamentFormation = false;
    int server = 0;
    bool getGrandTournamentFormation = false;

    bool IsValid() const { return !playerId.empty(); }
};
struct FriendGetPlayerResponse : Response<FriendGetPlayerRequest> {
    std::shared_ptr<SyncPlayerDataReceipt> Receipt;
};

struct FriendAddRequest : Request<NetAPICommand::FRIEND_ADD, struct FriendAddResponse> {
    Text friendId;

    bool IsValid() const { return !friendId.empty(); }
};
struct FriendAddResponse : Response<FriendAddRequest> {};

struct FriendRemoveRequest : Request<NetAPICommand::FRIEND_REMOVE, struct FriendRemoveResponse> {
    Text friendId;

    bool IsValid() const { return !friendId.empty(); }
};
struct FriendRemoveResponse : Response<FriendRemoveRequest> {};

/// Answers several friend requests: isApprove has an entry for each of friendIds.
struct FriendApproveRequest : Request<NetAPICommand::FRIEND_APPROVE, struct FriendApproveResponse> {
    List<Text> friendIds;
    List<bool> isApprove;

    bool IsValid() const { return !friendIds.empty() && friendIds.size() == isApprove.size(); }
};
struct FriendApproveResponse : Response<FriendApproveRequest> {};

/// Gets an answer, although its header says MESSAGE.
struct FriendSendAndReceiveGiftRequest : Request<NetAPICommand::FRIEND_SEND_AND_RECEIVE,
                                                 struct FriendSendAndReceiveGiftResponse, ENetType::MESSAGE> {
    List<Text> sendList, receiveList;

    bool IsValid() const;
};
struct FriendSendAndReceiveGiftResponse : Response<FriendSendAndReceiveGiftRequest> {};

struct FriendNotifyFromServerMessage : OneWay<NetAPICommand::FRIEND_NOTIFY_FROM_SERVER> {
    enum {
        NEW_FRIEND_REQUEST = 1,
        NEW_FRIEND_APPROVE,
        NEW_FRIEND_SEND_REWARD,
        HAVE_BEEN_REMOVE,
        APPROVE_REJECT_MERCENARY,
        RECEIVE_MERCENARY_REQUEST,
        REVOKE_MERCENARY_REQUEST
    };

    int notifyId = 0;

    bool IsValid() const { return notifyId >= NEW_FRIEND_REQUEST && notifyId <= REVOKE_MERCENARY_REQUEST; }
};

struct FriendBlockRequest : Request<NetAPICommand::FRIEND_BLOCK, struct FriendBlockResponse> {
    Text friendId;
    int friendServer = 0;

    bool IsValid() const { return !friendId.empty(); }
};
struct FriendBlockResponse : Response<FriendBlockRequest> {};

struct FriendUnBlockRequest : Request<NetAPICommand::FRIEND_UNBLOCK, struct FriendUnBlockResponse> {
    Text friendId;
    int friendServer = 0;

    bool IsValid() const { return !friendId.empty(); }
};
struct FriendUnBlockResponse : Response<FriendUnBlockRequest> {};

struct FriendUpdateFriendNumRequest
    : Request<NetAPICommand::FRIEND_UPDATE_FRIEND_NUM, struct FriendUpdateFriendNumResponse> {
    int friendNum = 0;

    bool IsValid() const { return friendNum >= 0; }
};
struct FriendUpdateFriendNumResponse : Response<FriendUpdateFriendNumRequest> {};

struct GetPlayerListFriendRequest
    : Request<NetAPICommand::FRIEND_GET_OTHER_LIST_FRIEND, struct GetPlayerListFriendResponse> {
    Text pfId;
};
struct GetPlayerListFriendResponse : Response<GetPlayerListFriendRequest> {
    Text SerializedfriendInfos;  // JSON
};

struct UpdateInviterRequest
    : Request<NetAPICommand::FRIEND_REFERRAL_UPDATE_INVITER, struct UpdateInviterResponse> {
    Text inviterId;
    int serverId = 0;
};
struct UpdateInviterResponse : Response<UpdateInviterRequest> {};

/// Claims a reward for inviting friends.
struct ClaimRewardRequest : Request<NetAPICommand::FRIEND_REFERRAL_CLAIM_REWARD, struct ClaimRewardResponse> {
    int rewardIndex = 0;

    bool IsValid() const { return rewardIndex >= 0 && rewardIndex < 5; }
};
struct ClaimRewardResponse : Response<ClaimRewardRequest> {
    std::shared_ptr<GiftPack> reward;
};

struct SendRewardsToBothPartiesRequest
    : Request<NetAPICommand::FRIEND_REFERRAL_REWARD_BOTH_PARTIES, struct SendRewardsToBothPartiesResponse> {
    Text inviterId;
    int serverId = 0;
};
struct SendRewardsToBothPartiesResponse : Response<SendRewardsToBothPartiesRequest> {};

struct FriendReferUpdateMessage : OneWay<NetAPICommand::FRIEND_REFERRAL_UPDATE_MESSAGE> {};

struct GetListFriendSuggestRequest
    : Request<NetAPICommand::GET_LIST_FRIEND_SUGGEST, struct GetListFriendSuggestResponse> {};
struct GetListFriendSuggestResponse : Response<GetListFriendSuggestRequest> {
    List<std::shared_ptr<FriendSuggestData>> datas;
};

struct MarkAsSeenListInactiveFriendRequest
    : Request<NetAPICommand::MARK_AS_SEEN_INACTIVE, struct MarkAsSeenListInactiveFriendReponse> {};
struct MarkAsSeenListInactiveFriendReponse : Response<MarkAsSeenListInactiveFriendRequest> {};

}  // namespace talvenor
