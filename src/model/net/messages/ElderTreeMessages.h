/*
 * Declares four pairs of request and response for the elder tree: rank up, learn a skill, reset
 * and level up. Only learning a skill sends data, and no response has members of its own, so an
 * answer brings no new state of the tree in its members.
 */
#pragma once

#include "engine/values/Text.h"
#include "model/net/codes/NetAPICommand.h"
#include "model/net/messages/INetData.h"

namespace talvenor {

// The numbers count up from 1700, which makes ELDER_TREE_LEVEL_UP 1703.
COMMANDS(ElderTree, ELDER_TREE_RANK_UP = 1700, ELDER_TREE_LEARN_SKILL, ELDER_TREE_RESET_SKILL,
         ELDER_TREE_LEVEL_UP)

struct ElderTreeRankUpRequest : Request<NetAPICommand::ELDER_TREE_RANK_UP, struct ElderTreeRankUpResponse> {};
struct ElderTreeRankUpResponse : Response<ElderTreeRankUpRequest> {};

struct ElderTreeLearnSkillRequest
    : Request<NetAPICommand::ELDER_TREE_LEARN_SKILL, struct ElderTreeLearnSkillResponse> {
    int rank = 0;
    Text idSkill;

    bool IsValid() const { return idSkill != Text(kEmpty) && rank > 2; }
};
struct ElderTreeLearnSkillResponse : Response<ElderTreeLearnSkillRequest> {};

struct ElderTreeResetSkillRequest
    : Request<NetAPICommand::ELDER_TREE_RESET_SKILL, struct ElderTreeResetSkillResponse> {};
struct ElderTreeResetSkillResponse : Response<ElderTreeResetSkillRequest> {};

struct ElderTreeLevelUpRequest
    : Request<NetAPICommand::ELDER_TREE_LEVEL_UP, struct ElderTreeLevelUpResponse> {};
struct ElderTreeLevelUpResponse : Response<ElderTreeLevelUpRequest> {};

}  // namespace talvenor
