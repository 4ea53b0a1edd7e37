#pragma once

#include <memory>

#include "engine/values/List.h"
#include "engine/values/Text.h"
#include "model/net/codes/NetAPICommand.h"
#include "model/net/messages/INetData.h"

namespace talvenor {

struct SyncPlayerDataReceipt;

COMMANDS(Account, LOGIN = 1, CREATE_MASTER_ACCOUNT, CREATE_NODE_ACCOUNT, CHECK_CREATE_NODE_ACCOUNT,
         CHANGE_DISPLAY_NAME, SYNC_DATA, CHANGE_NAME = 8, CHANGE_AVATAR, CHANGE_FRAME, GET_ALL_ACCOUNTS,
         HELLO, JOIN_COMMUNITY, SAVE_CACHE_STATS, UPDATE_LINK_PROFILE, REFRESH_ENTITY_TOKEN = 10001,
         TEST_REQUEST = 1000000, TEST_MESSAGE = 1)

/// The usual answer to a request that failed; the header says why.
struct CommonErrorResponse : Response<void> {};

/// Opens a session, once the account service has let the player in.
struct LoginRequest : Request<NetAPICommand::LOGIN, struct LoginResponse> {
    Text playerId, sessionTicket;
    bool createMaster = false;  // asks to make this the master of the player's accounts
    bool createNode = false;    // asks to add it to the accounts of masterId
    Text masterId;
    int serverId = 0;  // the chosen game server
    Text entityId;

    bool IsValid() const { return !playerId.empty() && !sessionTicket.empty(); }
};
struct LoginResponse : Response<LoginRequest> {
    Text token;  // goes into the header of every later request
    Text masterId;
    std::shared_ptr<SyncPlayerDataReceipt> Receipt;
};

struct CreateMasterAccountRequest
    : Request<NetAPICommand::CREATE_MASTER_ACCOUNT, struct CreateMasterAccountResponse> {
    int serverId = 0;
};
struct CreateMasterAccountResponse : Response<CreateMasterAccountRequest> {
    int serverId = 0;
};

struct CreateNodeAccountRequest
    : Request<NetAPICommand::CREATE_NODE_ACCOUNT, struct CreateNodeAccountResponse> {
    int serverId = 0;
    Text masterId;
};
struct CreateNodeAccountResponse : Response<CreateNodeAccountRequest> {};

/// Asks with which id the player can log in on another game server.
struct CheckCreateNodeAccountRequest
    : Request<NetAPICommand::CHECK_CREATE_NODE_ACCOUNT, struct CheckCreateNodeAccountResponse> {
    int serverId = 0;
    Text masterId;
};
/// With the error ALREADY_CREATED_ACCOUNT_IN_THIS_SERVER this names the existing account. `customId` is the
/// id with which the player logs in to the existing or new account.
struct CheckCreateNodeAccountResponse : Response<CheckCreateNodeAccountRequest> {
    Text playerId, customId;
    int server = 0;
};

/// Pushes changes of the player's data, although its header says REQUEST.
struct SyncDataMessage : Request<NetAPICommand::SYNC_DATA> {
    std::shared_ptr<SyncPlayerDataReceipt> Receipt;

    bool IsValid() const { return Receipt != nullptr; }
};

struct ChangeNameRequest : Request<NetAPICommand::CHANGE_NAME, struct ChangeNameResponse> {
    Text newNickName;

    bool IsValid() const;  // checks the length, and that there are no blanks
};
struct ChangeNameResponse : Response<ChangeNameRequest> {};

struct ChangeAvatarRequest : Request<NetAPICommand::CHANGE_AVATAR, struct ChangeAvatarResponse> {
    int heroId = 0;  // or another picture's id; that of a skin is negated
};
struct ChangeAvatarResponse : Response<ChangeAvatarRequest> {};

struct ChangeFrameRequest : Request<NetAPICommand::CHANGE_FRAME, struct ChangeFrameResponse> {
    int frameId = 0;
};
struct ChangeFrameResponse : Response<ChangeFrameRequest> {};

struct GetAllAccountsRequest : Request<NetAPICommand::GET_ALL_ACCOUNTS, struct GetAllAccountsResponse> {};
struct GetAllAccountsResponse : Response<GetAllAccountsRequest> {
    List<Text> accounts;
};

struct HelloRequest : Request<NetAPICommand::HELLO, struct HelloResponse> {};
struct HelloResponse : Response<HelloRequest> {};

struct JoinCommunityRequest : Request<NetAPICommand::JOIN_COMMUNITY, struct JoinCommunityResponse> {
    enum { FACE_BOOK = 1, YOU_TUBE, DISCORD, TWITTER, INSTAGRAM, REDDIT };

    int type = 0;

    bool IsValid() const { return type >= FACE_BOOK && type <= REDDIT; }
};
struct JoinCommunityResponse : Response<JoinCommunityRequest> {};

struct SaveCachesStatsRequest : Request<NetAPICommand::SAVE_CACHE_STATS, struct SaveCachesStatsResponse> {
    enum {
        PEAK_ARENA_RANK = 1,
        SHARE_HERO_ON_FACEBOOK,
        SEE_DIFF_NUM_OF_MERCENARY,
        SEE_EVENT_OFFER,
        SEE_EVENT_BLACK_FRIDAY
    };

    int type = 0, value = 0;

    /// The player can see that all rented heroes have gone home, so their number may be 0.
    bool IsValid() const { return value > 0 || (value == 0 && type == SEE_DIFF_NUM_OF_MERCENARY); }
};
struct SaveCachesStatsResponse : Response<SaveCachesStatsRequest> {};

/// Tells the server that the player has linked another way to log in.
struct UpdateLinkProfileMessage : OneWay<NetAPICommand::UPDATE_LINK_PROFILE> {};

struct TestRequest : Request<NetAPICommand::TEST_REQUEST, struct TestResponse> {
    Text msg;

    bool IsValid() const { return !msg.empty(); }
};
struct TestResponse : Response<TestRequest> {
    Text msg;
};

}  // namespace talvenor
