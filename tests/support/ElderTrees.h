#pragma once

#include "model/heroes/ElderTreeInfo.h"
#include "model/heroes/SkillTreeInfo.h"

namespace talvenor {

/// Returns the elder tree of a player who has learnt these skills.
inline std::shared_ptr<ElderTreeInfo> TreeWith(const std::vector<std::string>& skills) {
    auto tree = std::make_shared<ElderTreeInfo>();
    for (const std::string& skill : skills)
        tree->UpdateSkillTree(std::to_string(tree->skillTree.size()),
                              std::make_shared<SkillTreeInfo>(SkillTreeInfo{.id = skill, .currentStack = 3}));
    return tree;
}

}  // namespace talvenor
