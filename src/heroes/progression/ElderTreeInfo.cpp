#include "heroes/progression/ElderTreeInfo.h"

#include "engine/describe/Describe.h"
#include "items/SkillTreeInfo.h"

namespace talvenor {

DESCRIBE(ElderTreeInfo, Member<&Self::currentRank>(), Member<&Self::skillTree>(),
         Member<&Self::expElderTreeBonus>(), Member<&Self::isCheckTier>());

}  // namespace talvenor
