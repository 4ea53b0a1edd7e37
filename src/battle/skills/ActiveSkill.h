#pragma once

#include "battle/skills/Skill.h"

namespace talvenor {

class CastSkill;
class PerformSkill;

/// A skill with two timed phases: a cast, which can be left out, and a perform, which launches the ability.
class ActiveSkill : public Skill {
public:
    std::shared_ptr<CastSkill> Casting;
    std::shared_ptr<PerformSkill> Perform;
    bool IsPerformWhenInterrupt = false;  // an interrupted cast still performs
    bool CanLaunchWhenPerform = false;    // interrupting the perform launches the ability

    void InitDataSkill(DataSkill& data, int level) override;
    void Init() override;
    void DoUseSkill() override;
    void Interrupt() override;
    void SkillComplete() override;
    void DoReset() override;
    void Exit() override;
    PerformSkill* Performing() const { return Perform.get(); }

protected:
    void VisualWhenCasting();
    void VisualWhenEndCast();
    virtual void VisualWhenPerformCast();
    virtual void VisualWhenEndPerform();
    virtual void ChangeToPerform();
};

/// A skill that costs fury. Its number of uses is never limited.
class UltimateSkill : public ActiveSkill {
public:
    void InitDataSkill(DataSkill& data, int level) override;
    void DoUseSkill() override;
    virtual void CalculateMana();
};

}  // namespace talvenor
