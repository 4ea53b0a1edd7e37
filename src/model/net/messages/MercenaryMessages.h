/*
 * Declares the messages with which friends list shared heroes and then rent, approve, revoke or
 * return them. Renting, revoking and returning name one hero by its owner and item id, and need
 * both. Approval works on lists instead, so one request can answer several applicants. Apart from
 * the list of shared heroes, the responses have no fields of their own.
 */
#pragma once

#include <memory>

#include "engine/values/List.h"
#include "engine/values/Text.h"
#include "model/net/codes/NetAPICommand.h"
#include "model/net/messages/INetData.h"

namespace talvenor {

struct SyncPlayerDataReceipt;

// Counting on from 808, FRIEND_RETURN_MERCENARY is 812.
COMMANDS(Mercenary, FRIEND_GET_SHARE_HEROES = 808, FRIEND_RENT_MERCENARY, FRIEND_APPROVE_LOAN_MERCENARY,
         FRIEND_REVOKE_RENT_MERCENARY, FRIEND_RETURN_MERCENARY)

struct FriendGetShareHeroesRequest
    : Request<NetAPICommand::FRIEND_GET_SHARE_HEROES, struct FriendGetShareHeroesResponse> {};
struct FriendGetShareHeroesResponse : Response<FriendGetShareHeroesRequest> {
    // This list starts from kEmpty, while the other lists in this header start in the default
    // state of List.
    List<std::shared_ptr<SyncPlayerDataReceipt>> Receipts = kEmpty;  // one for each friend
};

struct FriendRentMercenaryRequest
    : Request<NetAPICommand::FRIEND_RENT_MERCENARY, struct FriendRentMercenaryResponse> {
    Text owner, heroItemId;

    bool IsValid() const { return !owner.empty() && !heroItemId.empty(); }
};
struct FriendRentMercenaryResponse : Response<FriendRentMercenaryRequest> {};

/// Answers several applicants: isApprove has an entry for each of them.
struct FriendApproveLoanMercenaryRequest
    : Request<NetAPICommand::FRIEND_APPROVE_LOAN_MERCENARY, struct FriendApproveLoanMercenaryResponse> {
    List<Text> applicants, heroItemIds;
    List<bool> isApprove;

    // The lists are matched by index, so two applicants with one answer are refused, and so is a
    // request without applicants.
    bool IsValid() const { return !applicants.empty() && applicants.size() == isApprove.size(); }
};
struct FriendApproveLoanMercenaryResponse : Response<FriendApproveLoanMercenaryRequest> {};

struct FriendRevokeRentMercenaryRequest
    : Request<NetAPICommand::FRIEND_REVOKE_RENT_MERCENARY, struct FriendRevokeRentMercenaryResponse> {
    Text owner, heroItemId;

    // Both ids are needed, as in FriendRentMercenaryRequest; a change to one of these checks
    // probably concerns the other two as well.
    bool IsValid() const { return !owner.empty() && !heroItemId.empty(); }
};
struct FriendRevokeRentMercenaryResponse : Response<FriendRevokeRentMercenaryRequest> {};

struct FriendReturnMercenaryRequest
    : Request<NetAPICommand::FRIEND_RETURN_MERCENARY, struct FriendReturnMercenaryResponse> {
    Text owner, heroItemId;

    bool IsValid() const { return !owner.empty() && !heroItemId.empty(); }
};
struct FriendReturnMercenaryResponse : Response<FriendReturnMercenaryRequest> {};

}  // namespace talvenor
