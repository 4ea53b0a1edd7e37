#include "model/social/GiftMails.h"

#include "engine/describe/Describe.h"
#include "model/items/GiftPack.h"

namespace talvenor {

DESCRIBE(UndefinedMails, Member<&Self::Mails>("0"));
DESCRIBE(ClaimedMails, Member<&Self::Mails>("0"));

}  // namespace talvenor
