#include "heroes/elder_tree/ElderTreeInfo.h"

#include "config/ConfigElderTreeSkill.h"
#include "engine/describe/Describe.h"
#include "heroes/elder_tree/SkillTreeInfo.h"

namespace talvenor {

DESCRIBE(ElderTreeInfo, MEMBERS(currentRank, skillTree, expElderTreeBonus, isCheckTier));

const SkillTreeInfo* ElderTreeInfo::LearnedAt(std::string_view keyRank) const {
    const auto* skill = skillTree.Find(keyRank);
    return skill ? skill->get() : nullptr;
}

int ElderTreeInfo::GetTotalSP() const {
    int points = currentRank;
    for (const auto& [rank, learned] : skillTree)
        if (const auto* skill = learned ? ConfigElderTreeSkill::GetSkillInfoById(learned->id) : nullptr)
            points += skill->spRequired * learned->currentStack;
    return points;
}

}  // namespace talvenor
