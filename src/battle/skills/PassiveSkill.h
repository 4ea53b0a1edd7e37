#pragma once

#include "battle/skills/Skill.h"

namespace talvenor {

/// A skill that starts its ability as soon as its triggers say so, without queue and phases.
class PassiveSkill : public Skill {
public:
    bool IsResetTriggerWhenAbilityCompleted = false;  // false: resets its triggers as soon as it is used
    bool IsJustOne = false;                           // only one use

    using Skill::RequestUseSkill;
    void InitDataSkill(DataSkill& data, int level) override;
    void Init() override;
    void Exit() override;
    void RequestUseSkill(const Ref<talvenor::SkillController>& controller) override;

private:
    int count = 0;
};

}  // namespace talvenor
