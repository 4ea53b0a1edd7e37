#include "model/social/PrivateMail.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(PrivateMail, Member<&PrivateMail::id>("i"), Member<&PrivateMail::status>("s"),
         Member<&PrivateMail::title>("t"), Member<&PrivateMail::body>("b"),
         Member<&PrivateMail::timeStamp>("d"), Member<&PrivateMail::type>("e"));
DESCRIBE(PlayerNews, Member<&PlayerNews::id>("0"), Member<&PlayerNews::status>("1"));

}  // namespace talvenor
