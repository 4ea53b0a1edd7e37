#pragma once

#include "engine/values/List.h"
#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// A node of the elder tree.
struct SkillTreeConfigInfo {
    Text id;
    Text type;
    int maxStack = 0;    // how often it can be learned
    int spRequired = 0;  // skill points, each time
    float valuePercent = 0;
    Text imgName;
};

/// The whole tree is in the first row.
struct ConfigElderTreeSkillRecord {
    int id = 0;
    std::string skillInfo;
};

class ConfigElderTreeSkill
    : public ZKConfigDataTable<ConfigElderTreeSkillRecord, &ConfigElderTreeSkillRecord::id> {
public:
    using Nodes = Map<Text, List<SkillTreeConfigInfo>>;  // by the rank that opens them

    static const Nodes& ListAllSkill();
    static const SkillTreeConfigInfo* GetSkillInfoById(std::string_view skillId);
    /// Returns the rank that opens a node, or an empty text if none does.
    static std::string GetRequireRankBySkillId(std::string_view skillId);

protected:
    void RebuildIndex() override;

private:
    Nodes nodes_ = kEmpty;
};

}  // namespace talvenor
