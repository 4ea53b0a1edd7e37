/*
 * Lists the fields of the mail messages with their positions, and holds the code of those messages
 * that is more than one line in the header. Claiming and deleting share one check of their mail
 * ids.
 */
#include "model/net/messages/MailMessages.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/text/Strings.h"
#include "model/items/GiftPack.h"

namespace talvenor {

// A filled single id is enough by itself, and the list is then not looked at. Without one, the
// null test has to come before the list is walked.
static bool HasValidMailIds(const Text& id, const List<Text>& ids) {
    return !id.empty() || (!ids.IsNull() && std::ranges::none_of(ids, &Text::empty));
}
bool MailBoxClaimRequest::IsValid() const { return HasValidMailIds(idOfMail, idOfMails); }
bool MailBoxDeleteRequest::IsValid() const { return HasValidMailIds(idOfMail, idOfMails); }

// Capitals are made here, before the code is stored, so "abc12" is kept as "ABC12".
ClaimRedemptionCodeRequest::ClaimRedemptionCodeRequest(std::string_view typed) : code(ToUpper(typed)) {}

DESCRIBE(MailBoxClaimRequest, Member<&Self::idOfMail>(0), Member<&Self::idOfMails>(1));
DESCRIBE(MailBoxClaimResponse, Member<&Self::reward>(0));
DESCRIBE(MailBoxDeleteRequest, Member<&Self::idOfMail>(0), Member<&Self::idOfMails>(1));
DESCRIBE(MailBoxDeleteResponse);
DESCRIBE(ClaimRedemptionCodeRequest, Member<&Self::code>(0));
DESCRIBE(ClaimRedemptionCodeResponse, Member<&Self::reward>(0));
DESCRIBE(MailBoxReadMessageRequest, Member<&Self::idOfMail>(0));
DESCRIBE(MailBoxReadMessageResponse, Member<&Self::reward>(0));
DESCRIBE(NewInboxNotiFromServerMessage);
DESCRIBE(SendCustomMailRequest, Member<&Self::email>(0));
DESCRIBE(SendCustomMailResponse);

}  // namespace talvenor
