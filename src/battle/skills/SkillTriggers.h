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

/// Fills the owner's fury at the start; fires whenever it is full, and again every step while it stays full.
class TheFirstTrigger : public SkillTrigger {
public:
    void Init(Skill& skill) override;
    bool Decide(Skill& skill) override;
    void Exit(Skill& skill) override;
    void Reset() override;

protected:
    void Watch(CCharacter& owner) override;
    void Unwatch(CCharacter& owner) override;

private:
    void Check();
    void Recheck(float);
    void StopRechecking();
    bool isFirst_ = false, isRechecking_ = false;
};

namespace KSkill {

/// The owner falls under hard crowd control.
class HardCCTrigger : public SkillTrigger {
public:
    bool IsAnotherSkillExecute = true;  // refuses while another skill runs
    float CoolDown = 0;

    void Init(Skill& skill) override;
    bool Decide(Skill& skill) override;
    void Exit(Skill& skill) override;
    void Reset() override;

protected:
    void Watch(CCharacter& owner) override;
    void Unwatch(CCharacter& owner) override;

private:
    void Check();
    void DoUpdate(float deltaTime) { currentTime_ += deltaTime; }
    bool isTrigged_ = false;
    float currentTime_ = 0;
};

/// After a step or a hit of the owner, when its target rule finds somebody.
class HasTargetTrigger : public SkillTrigger {
public:
    Ref<TargetBehaviour> Finder;
    bool Decide(Skill& skill) override;

protected:
    void Watch(CCharacter& owner) override;
    void Unwatch(CCharacter& owner) override;

private:
    void AfterHit(const Ref<ICharacter>&) { Fire(); }
    Characters found_;
};

/// Every so many seconds; the time does not count while the skill runs.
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

/// The owner is about to lose so much HP that its percent holds against a threshold.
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

/// The owner's HP changed and holds against a threshold.
class HpSpecificTrigger : public SkillTrigger {
public:
    RelativeValue Relative = RelativeValue::Smaller;
    int FlatHP = 0;

    void Init(Skill& skill) override;
    bool Decide(Skill& skill) override;

protected:
    void Watch(CCharacter& owner) override;
    void Unwatch(CCharacter& owner) override;

private:
    void Check(const Ref<ICharacter>&, int before, int now);
    int HPAfter = 0;
};

/// The owner's fury holds against a threshold.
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

/// Skills have hit the owner so many times.
class TakeDameSkillTrigger : public SkillTrigger {
public:
    int Amount = 0;

    void Init(Skill& skill) override;
    bool Decide(Skill& skill) override;  // uses up the count
    void Exit(Skill& skill) override;

protected:
    void Watch(CCharacter& owner) override;
    void Unwatch(CCharacter& owner) override;

private:
    void Check(const Ref<ICharacter>&, const Ref<ICharacter>&, DamagedHasVistior&);
    int current_ = 0;
};

/// The owner's normal attacks have landed so many times.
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

/// The same, counted when an attack has been played to its end.
class NormalAttackCompletedTrigger : public NormalAttackTrigger {
protected:
    void Watch(CCharacter& owner) override;
    void Unwatch(CCharacter& owner) override;
};

/// The owner is about to die.
class OwnerDeathTrigger : public SkillTrigger {
public:
    bool Decide(Skill&) override { return true; }

protected:
    bool HearsOfDeath() const override { return true; }
    void Watch(CCharacter& owner) override;
    void Unwatch(CCharacter& owner) override;
    void Check(const Ref<ICharacter>&) { Fire(); }
};

/// The owner has died.
class DeathTrigger : public SkillTrigger {
public:
    bool Decide(Skill& skill) override;

protected:
    bool HearsOfDeath() const override { return true; }
    void Watch(CCharacter& owner) override;
    void Unwatch(CCharacter& owner) override;
    void Check(const Ref<ICharacter>&) { Fire(); }
};

/// Agrees until the owner has come back to life for the first time.
class ResurrectionTrigger : public SkillTrigger {
public:
    void Init(Skill& skill) override;
    bool Decide(Skill&) override { return !IsResurrection; }
    void Exit(Skill& skill) override;

protected:
    void Watch(CCharacter& owner) override;
    void Unwatch(CCharacter& owner) override;

private:
    void Check(const Ref<ICharacter>&);
    bool IsResurrection = false;
};

/// Another skill of the owner has been started.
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

/// Always agrees and never fires: a later link that asks nothing.
class AnotherDeathTrigger : public SkillTrigger {
public:
    void Init(Skill&) override {}
    bool Decide(Skill&) override { return true; }
    void Exit(Skill&) override {}
    void SwitchCaster(Skill&, const Ref<CCharacter>&) override {}
};

}  // namespace KSkill
}  // namespace talvenor
