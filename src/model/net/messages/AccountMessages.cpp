/*
 * Checks the nickname in a rename request and describes the account messages member by member. The
 * numbers count from 0 within each type and are written out, so they do not depend on the order of
 * declaration. A message without members of its own is still described, with an empty list.
 */
#include "model/net/messages/AccountMessages.h"

#include "engine/describe/Describe.h"
#include "engine/text/Strings.h"
#include "engine/values/Utf16.h"
#include "foundation/QEVGameConst.h"
#include "model/data/SyncPlayerDataReceipt.h"
#include "model/social/OneLine.h"

namespace talvenor {

// Accepts a name only if OneLine and RemoveWhitespace together leave it as it was. So "A B" fails,
// because it comes back as "AB". The name is refused, not corrected.
bool ChangeNameRequest::IsValid() const {
    // Counts UTF-16 units, not bytes or visible characters: a character above U+FFFF counts as 2.
    int length = Utf16Length(newNickName);
    // Both limits are themselves allowed lengths.
    return length >= QEVGameConst::MIN_NICKNAME_LENGTH && length <= QEVGameConst::MAX_NICKNAME_LENGTH &&
           RemoveWhitespace(OneLine(newNickName)) == newNickName;
}

DESCRIBE(CommonErrorResponse);
DESCRIBE(LoginRequest,
         Member<&Self::playerId>(0),
         Member<&Self::sessionTicket>(1),
         Member<&Self::createMaster>(2),
         Member<&Self::createNode>(3),
         Member<&Self::masterId>(4),
         Member<&Self::serverId>(5),
         Member<&Self::entityId>(6));
DESCRIBE(LoginResponse, Member<&Self::token>(0), Member<&Self::masterId>(1), Member<&Self::Receipt>(2));
DESCRIBE(CreateMasterAccountRequest, Member<&Self::serverId>(0));
DESCRIBE(CreateMasterAccountResponse, Member<&Self::serverId>(0));
DESCRIBE(CreateNodeAccountRequest, Member<&Self::serverId>(0), Member<&Self::masterId>(1));
DESCRIBE(CreateNodeAccountResponse);
// Has the same members and numbers as CreateNodeAccountRequest, but here the answer brings back
// ids and a server.
DESCRIBE(CheckCreateNodeAccountRequest, Member<&Self::serverId>(0), Member<&Self::masterId>(1));
DESCRIBE(CheckCreateNodeAccountResponse,
         Member<&Self::playerId>(0),
         Member<&Self::customId>(1),
         Member<&Self::server>(2));
DESCRIBE(SyncDataMessage, Member<&Self::Receipt>(0));
DESCRIBE(ChangeNameRequest, Member<&Self::newNickName>(0));
DESCRIBE(ChangeNameResponse);
DESCRIBE(ChangeAvatarRequest, Member<&Self::heroId>(0));
DESCRIBE(ChangeAvatarResponse);
DESCRIBE(ChangeFrameRequest, Member<&Self::frameId>(0));
DESCRIBE(ChangeFrameResponse);
DESCRIBE(GetAllAccountsRequest);
DESCRIBE(GetAllAccountsResponse, Member<&Self::accounts>(0));
DESCRIBE(HelloRequest);
DESCRIBE(HelloResponse);
DESCRIBE(JoinCommunityRequest, Member<&Self::type>(0));
DESCRIBE(JoinCommunityResponse);
DESCRIBE(SaveCachesStatsRequest, Member<&Self::type>(0), Member<&Self::value>(1));
DESCRIBE(SaveCachesStatsResponse);
DESCRIBE(UpdateLinkProfileMessage);
DESCRIBE(TestRequest, Member<&Self::msg>(0));
DESCRIBE(TestResponse, Member<&Self::msg>(0));

}  // namespace talvenor
