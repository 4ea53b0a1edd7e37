#pragma once

#include <memory>
#include <string>
#include <vector>

#include "battle/skills/KScriptableObject.h"
#include "engine/describe/Enum.h"

namespace talvenor {

class CastSkill;
class PerformSkill;
class SkillTrigger;

/// Decides the class of a skill, by SkillClass. Values from 1001 on belong to single units.
ENUM(SkillType, int, DontKnowType = 0, Ultimate = 1, Passive = 2, Aura = 3, Innate = 4, InnateHasActive = 5,
     Active = 6, NamaUltimate = 1001, SwiftUltimate, ElisaUltimate, SonataUltimate, BomberBossUltimate,
     GumihoUltimate, SuccubusUltimate, SuperMechUltimate, TurkAbility1 = 2001)

/// The designer's record of one skill: when it wants to be used, how it is cast and performed, and which
/// ability does the work. The ability of a level is the asset `<AbilityName>_Lv<level>`.
class DataSkill : public KScriptableObject {
public:
    int Index = 0;  // number of the skill's animation
    std::string AbilityName;
    SkillType type = SkillType::DontKnowType;
    std::string CameraShakeWhenInit, ShakeWhenLaunch;
    std::vector<Ref<SkillTrigger>> Triggers;
    bool IsJustOne = false;                        // a passive skill fires once
    bool isMultiAbility = true;                    // each use of an active skill runs an ability of its own
    bool IsCompletedWhenAbilityCompleted = false;  // a passive skill resets its triggers then
    std::shared_ptr<CastSkill> casting;
    std::shared_ptr<PerformSkill> perform;
    int NumberOfUses = -1;  // -1: no limit; above 1, it doesn't limit active skills
    bool IsPerformWhenInterrupt = false, CanLaunchWhenPerform = false;

    virtual const std::vector<Ref<SkillTrigger>>& TriggersPassToAbility(int) { return Triggers; }
};

/// A skill whose triggers change with its level.
class DataSkillHasTriggerBasedOnLevel : public DataSkill {
public:
    std::vector<Ref<SkillTrigger>> TriggersLevel2, TriggersLevel3;

    const std::vector<Ref<SkillTrigger>>& TriggersPassToAbility(int level) override {
        if (level > 2 && !TriggersLevel3.empty()) return TriggersLevel3;
        return level >= 2 && !TriggersLevel2.empty() ? TriggersLevel2 : Triggers;
    }
};

}  // namespace talvenor
