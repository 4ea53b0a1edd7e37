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

    /// Returns the skill that was learnt at a rank, or null if there is none.
    const SkillTreeInfo* LearnedAt(std::string_view keyRank) const;
    /// Returns the skill points that are spent on the tree.
    int GetTotalSP() const;
    /// Returns the experience that the tree gets when a hero ascends to this tier and division.
    static int ExpOfAscension(int tier, int division);
    void UpdateSkillTree(const Text& keyRank, std::shared_ptr<SkillTreeInfo> listSkill) {
        skillTree[keyRank] = std::move(listSkill);
    }
};

}  // namespace talvenor
