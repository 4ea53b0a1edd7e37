#pragma once

#include "battle/skills/ActiveSkill.h"
#include "battle/values/CCValueType.h"

namespace talvenor {

/// Immune to crowd control while it uses its ultimate. At the highest level that also ends earlier effects.
class SupperMechUltimate : public UltimateSkill {
public:
    void InitDataSkill(DataSkill& data, int level) override;
    using Skill::RequestUseSkill;
    void RequestUseSkill(const Ref<talvenor::SkillController>& controller) override;
    void DoUseSkill() override;
    void SkillComplete() override;
    void Exit() override;

private:
    void EndImmunity();
    int Level_ = 0;
    CCToken Immune_;
};

}  // namespace talvenor
