/*
 * Describes the elder tree messages; only the request to learn a skill has members, and the other
 * entries are empty.
 */
#include "model/net/messages/ElderTreeMessages.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(ElderTreeRankUpRequest);
DESCRIBE(ElderTreeRankUpResponse);
DESCRIBE(ElderTreeLearnSkillRequest, Member<&Self::rank>(0), Member<&Self::idSkill>(1));
DESCRIBE(ElderTreeLearnSkillResponse);
DESCRIBE(ElderTreeResetSkillRequest);
DESCRIBE(ElderTreeResetSkillResponse);
DESCRIBE(ElderTreeLevelUpRequest);
DESCRIBE(ElderTreeLevelUpResponse);

}  // namespace talvenor
