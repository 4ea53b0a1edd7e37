#pragma once

#include "battle/skills/SkillTrigger.h"
#include "battle/skills/TargetBehaviour.h"
#include "battle/skills/Transition.h"

namespace talvenor {

/// Fires once, when the skill is made ready.
class InitTrigger : public SkillTrigger {
public:
    void Init(Skill& skill) override;
    bool Decide(Skill&) override { return isFirst_; }
    void SwitchCaster(Skill&, const Ref<CCharacter>&) override {}

private:
    bool isFirst_ = false;
};

namespace KSkill {

/// Fires when the skill hasn't been used for `CoolDown` seconds.
class CoolDownTrigger : public SkillTrigger {
public:
    float CoolDown = 0;
    bool IsAnotherSkillExecute = false;

    void Init(Skill& skill) override;
    bool Decide(Skill& skill) override;
    void Exit(Skill& skill) override;
    void SwitchCaster(Skill&, const Ref<CCharacter>&) override {}
    void Reset() override;

private:
    void DoUpdate();
    void WaitSkillCompleted(const std::shared_ptr<Skill>&);
    bool isDue_ = false;
};

/// Fires when the owner's percentage of HP meets the threshold: at the beginning, or when damage may change
/// it.
class HPTriggerSkill : public SkillTrigger {
public:
    RelativeValue Relative = RelativeValue::Smaller;
    float Percent = 10;

    void Init(Skill& skill) override;
    bool Decide(Skill& skill) override;
    void SwitchCaster(Skill& skill, const Ref<CCharacter>& caster) override;

protected:
    void Watch(CCharacter& owner) override;
    void Unwatch(CCharacter& owner) override;
    int AfterCalculateHpPercent = 0;

private:
    void Check(const Ref<ICharacter>&, int before, int after);
};

/// Fires when the owner's fury meets the threshold.
class ManaTrigger : public SkillTrigger {
public:
    int FuryRequest = 100;
    RelativeValue Relative = RelativeValue::Smaller;

    void Init(Skill& skill) override;
    bool Decide(Skill& skill) override;

protected:
    void Watch(CCharacter& owner) override;
    void Unwatch(CCharacter& owner) override;
};

/// Fires when the owner has made `Stack` normal attacks since the last use.
class NormalAttackTrigger : public SkillTrigger {
public:
    int Stack = 1;

    bool Decide(Skill&) override { return currentStack_ == Stack; }
    void Exit(Skill& skill) override;
    void Reset() override { currentStack_ = 0; }

protected:
    void Watch(CCharacter& owner) override;
    void Unwatch(CCharacter& owner) override;
    void CheckAttack(const Ref<ICharacter>&);

private:
    int currentStack_ = 0;
};

/// Fires when the owner is about to die.
class OwnerDeathTrigger : public SkillTrigger {
public:
    bool Decide(Skill&) override { return true; }

protected:
    bool FiresWhileDead() const override { return true; }
    void Watch(CCharacter& owner) override;
    void Unwatch(CCharacter& owner) override;
    void Check(const Ref<ICharacter>&) { Fire(); }
};

/// Fires when the owner has started another active skill.
class UseAnotherSkilllTrigger : public SkillTrigger {
public:
    void Init(Skill& skill) override;
    bool Decide(Skill&) override { return isUseSkill_; }
    void Exit(Skill& skill) override;
    void SwitchCaster(Skill&, const Ref<CCharacter>&) override {}
    void Reset() override { isUseSkill_ = false; }

private:
    void UsedSkill(const std::shared_ptr<Skill>& used);
    bool isUseSkill_ = false;
};

}  // namespace KSkill
}  // namespace talvenor
