#include "data/PFProfile.h"

#include "engine/describe/Describe.h"
#include "foundation/QEVGameConst.h"

namespace talvenor {

DESCRIBE(PFProfile, Member<&PFProfile::DisplayName>(0, "0").WhenEmpty("New Player"),
         Member<&PFProfile::IsLinkedFacebook>(1, "1"), Member<&PFProfile::IsLinkedGoogle>(2, "2"),
         Member<&PFProfile::IsLinkedGameCenter>(3, "3"), Member<&PFProfile::IsLinkedOpenId>(4, "4"),
         Member<&PFProfile::playfabId>(5, "5"), Member<&PFProfile::IsLinkedEmail>(6, "6"));

Text PFProfile::Name() const {
    return DisplayName.empty() ? Text(QEVGameConst::PREFIX_DEFAULT_NICK_NAME) : DisplayName;
}

}  // namespace talvenor
