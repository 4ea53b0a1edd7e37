#include "model/config/ConfigElderTreeSkill.h"

#include "engine/values/FindBy.h"
#include "model/config/Cells.h"
#include "model/config/Columns.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

COLUMNS(SkillTreeConfigInfo, id, type, maxStack, spRequired, valuePercent, imgName);
COLUMNS(ConfigElderTreeSkillRecord, id, skillInfo);
TABLE(ConfigElderTreeSkill);

void ConfigElderTreeSkill::RebuildIndex() {
    nodes_ = Records().empty() ? Nodes(kEmpty) : ReadJson<Nodes>(Records()[0]->skillInfo);
}

const ConfigElderTreeSkill::Nodes& ConfigElderTreeSkill::ListAllSkill() {
    return GameConfigManager::ConfigElderTreeSkill->nodes_;
}

const SkillTreeConfigInfo* ConfigElderTreeSkill::GetSkillInfoById(std::string_view skillId) {
    for (const auto& [rank, nodes] : ListAllSkill())
        if (const auto* node = FindBy(nodes, &SkillTreeConfigInfo::id, skillId)) return node;
    return nullptr;
}

std::string ConfigElderTreeSkill::GetRequireRankBySkillId(std::string_view skillId) {
    for (const auto& [rank, nodes] : ListAllSkill())
        for (const SkillTreeConfigInfo& node : nodes)
            if (node.id == skillId) return rank;
    return "";
}

}  // namespace talvenor
