#pragma once

#include "battle/skills/ActiveSkill.h"
#include "battle/values/CCValueType.h"

namespace talvenor {

/// The super mech's ultimate, which makes it immune to crowd control meanwhile. At the highest level, it also
/// ends stuns and similar effects.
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
