#include "model/data/PFProfile.h"

#include "engine/describe/Describe.h"
#include "foundation/QEVGameConst.h"

namespace talvenor {

DESCRIBE(PFProfile,
         Member<&Self::displayName_>(0, "0"),
         Member<&Self::IsLinkedFacebook>(1, "1"),
         Member<&Self::IsLinkedGoogle>(2, "2"),
         Member<&Self::IsLinkedGameCenter>(3, "3"),
         Member<&Self::IsLinkedOpenId>(4, "4"),
         Member<&Self::playfabId>(5, "5"),
         Member<&Self::IsLinkedEmail>(6, "6"));

void PFProfile::SetDisplayName(const Text& name) {
    displayName_ = name.empty() ? Text(QEVGameConst::PREFIX_DEFAULT_NICK_NAME) : name;
}

}  // namespace talvenor
