#pragma once

#include <memory>

#include "engine/values/Map.h"
#include "engine/values/Text.h"

namespace talvenor {

struct SkillTreeInfo;

/// The elder tree of the account, which makes all its heroes stronger.
struct ElderTreeInfo {
    int currentRank = 0;
    Map<Text, std::shared_ptr<SkillTreeInfo>> skillTree = kEmpty;  // what was learnt, by rank
    Map<Text, int> expElderTreeBonus = kEmpty;                     // experience to be claimed, by its source
    bool isCheckTier = false;

    void UpdateSkillTree(const Text& keyRank, std::shared_ptr<SkillTreeInfo> listSkill) {
        skillTree[keyRank] = std::move(listSkill);
    }
};

}  // namespace talvenor
