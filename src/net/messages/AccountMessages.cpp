/*
 * Describes the fields of the account messages, such as login, account creation and profile
 * changes, and checks the length of a new name. Each description ties a field to a number, counted
 * from 0 within its own message.
 */
#include "net/messages/AccountMessages.h"

#include "data/SyncPlayerDataReceipt.h"
#include "engine/describe/Describe.h"
#include "engine/values/Utf16.h"

namespace talvenor {

// Counts UTF-16 units, not characters, and allows 3 to 12 of them inclusive. A character outside
// the Basic Multilingual Plane counts as 2, so six of them give 12 and pass, while seven give 14
// and fail.
bool ChangeNameRequest::IsValid() const {
    int length = Utf16Length(newNickName);
    return length >= 3 && length <= 12;
}

DESCRIBE(CommonErrorResponse);
// The number belongs to the member named beside it, so moving members within the struct doesn't
// change it.
DESCRIBE(LoginRequest, Member<&LoginRequest::playerId>(0), Member<&LoginRequest::sessionTicket>(1),
         Member<&LoginRequest::createMaster>(2), Member<&LoginRequest::createNode>(3),
         Member<&LoginRequest::masterId>(4), Member<&LoginRequest::serverId>(5),
         Member<&LoginRequest::entityId>(6));
// A field's number holds for one message only: masterId is 1 here but 4 in LoginRequest.
DESCRIBE(LoginResponse, Member<&LoginResponse::token>(0), Member<&LoginResponse::masterId>(1),
         Member<&LoginResponse::Receipt>(2));
DESCRIBE(CreateMasterAccountRequest, Member<&CreateMasterAccountRequest::serverId>(0));
DESCRIBE(CreateMasterAccountResponse, Member<&CreateMasterAccountResponse::serverId>(0));
DESCRIBE(CreateNodeAccountRequest, Member<&CreateNodeAccountRequest::serverId>(0),
         Member<&CreateNodeAccountRequest::masterId>(1));
DESCRIBE(CreateNodeAccountResponse);
DESCRIBE(CheckCreateNodeAccountRequest, Member<&CheckCreateNodeAccountRequest::serverId>(0),
         Member<&CheckCreateNodeAccountRequest::masterId>(1));
DESCRIBE(CheckCreateNodeAccountResponse, Member<&CheckCreateNodeAccountResponse::playerId>(0),
         Member<&CheckCreateNodeAccountResponse::customId>(1),
         Member<&CheckCreateNodeAccountResponse::server>(2));
// Carries a Receipt as LoginResponse does, but outside a request and its answer.
DESCRIBE(SyncDataMessage, Member<&SyncDataMessage::Receipt>(0));
DESCRIBE(ChangeNameRequest, Member<&ChangeNameRequest::newNickName>(0));
DESCRIBE(ChangeNameResponse);
DESCRIBE(ChangeAvatarRequest, Member<&ChangeAvatarRequest::heroId>(0));
DESCRIBE(ChangeAvatarResponse);
DESCRIBE(ChangeFrameRequest, Member<&ChangeFrameRequest::frameId>(0));
DESCRIBE(ChangeFrameResponse);
DESCRIBE(GetAllAccountsRequest);
DESCRIBE(GetAllAccountsResponse, Member<&GetAllAccountsResponse::accounts>(0));
DESCRIBE(HelloRequest);
DESCRIBE(HelloResponse);
DESCRIBE(JoinCommunityRequest, Member<&JoinCommunityRequest::type>(0));
DESCRIBE(JoinCommunityResponse);
DESCRIBE(SaveCachesStatsRequest, Member<&SaveCachesStatsRequest::type>(0),
         Member<&SaveCachesStatsRequest::value>(1));
DESCRIBE(SaveCachesStatsResponse);
DESCRIBE(UpdateLinkProfileMessage);
DESCRIBE(TestRequest, Member<&TestRequest::msg>(0));
DESCRIBE(TestResponse, Member<&TestResponse::msg>(0));

}  // namespace talvenor
