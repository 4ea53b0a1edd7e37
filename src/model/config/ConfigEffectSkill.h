#pragma once

#include "engine/describe/Enum.h"
#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

ENUM(CastingState, int, Cast, Perform)
ENUM(EffectTarget, int, Caster, Target)
ENUM(ProgressState, int, Start, Loop, End)

/// An effect that a skill shows at a marker of a unit's model.
struct ConfigEffectSkillRecord {
    int id = 0;
    std::string EffectUsage;  // when: "KhaUltimate_Lv1.Cast.Target.Start"
    std::string PrefabName, DummyName;
    bool IsLocal = false;
};

class ConfigEffectSkill : public ZKConfigDataTable<ConfigEffectSkillRecord, &ConfigEffectSkillRecord::id> {
public:
    using Effects = std::vector<const ConfigEffectSkillRecord*>;

    const ConfigEffectSkillRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
    /// Returns the first effect with exactly this usage, or null.
    const ConfigEffectSkillRecord* GetConfigByUsage(std::string_view usageDescription) const;
    const ConfigEffectSkillRecord* GetConfigByUsage(std::string_view skillId, int skillLevel, int actionIndex,
                                                    int index) const;
    const ConfigEffectSkillRecord* GetConfigsByUsage(std::string_view skillId, int skillLevel,
                                                     CastingState state, EffectTarget target,
                                                     ProgressState progress, int index) const;
    /// Returns all effects whose usage contains the name, which may be that of a copied object.
    Effects GetConfigsByUsage(std::string_view defineName) const;
    Effects GetConfigsByUsage(std::string_view defineName, CastingState state, EffectTarget target,
                              ProgressState progress) const;

private:
    Effects FindByUsageText(std::string_view text) const;
};

}  // namespace talvenor
