#include "model/heroes/ElderTreeInfo.h"

#include "engine/describe/Describe.h"
#include "model/config/ConfigElderTreeSkill.h"
#include "model/config/ConfigSignatureItem.h"
#include "model/heroes/SkillTreeInfo.h"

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

int ElderTreeInfo::ExpOfAscension(int tier, int division) {
    constexpr int kFirst = ConfigSignatureItem::kActivationTier;
    return tier < kFirst ? 0 : tier == kFirst && division == 0 ? 150 : 300;
}

}  // namespace talvenor
