#pragma once

#include <memory>
#include <string_view>

#include "engine/values/Map.h"
#include "engine/values/Text.h"

namespace talvenor {

struct SkillTreeInfo;

/// The elder tree of the account, which makes all its heroes stronger.
struct ElderTreeInfo {
    static constexpr int kHighestRank = 70;

    int currentRank = 0;
    Map<Text, std::shared_ptr<SkillTreeInfo>> skillTree = kEmpty;  // what was learnt, by rank
    Map<Text, int> expElderTreeBonus = kEmpty;                     // experience to be claimed, by its source
    bool isCheckTier = false;

    /// Null when none of the rank's skills was learnt.
    const SkillTreeInfo* LearnedAt(std::string_view keyRank) const;
    /// All the skill points that it has cost.
    int GetTotalSP() const;
    /// The experience that the tree gets when a hero ascends to that tier and division.
    static int ExpOfAscension(int tier, int division);
    void UpdateSkillTree(const Text& keyRank, std::shared_ptr<SkillTreeInfo> listSkill) {
        skillTree[keyRank] = std::move(listSkill);
    }
};

}  // namespace talvenor
