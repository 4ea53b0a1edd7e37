#include "items/SkillTreeInfo.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(SkillTreeInfo, Member<&SkillTreeInfo::id>(0), Member<&SkillTreeInfo::type>(1),
         Member<&SkillTreeInfo::currentStack>(2));

}  // namespace talvenor
