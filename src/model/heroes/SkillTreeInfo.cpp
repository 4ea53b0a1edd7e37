#include "model/heroes/SkillTreeInfo.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(SkillTreeInfo, Member<&Self::id>(0), Member<&Self::type>(1), Member<&Self::currentStack>(2));

}  // namespace talvenor
