#pragma once

#include "battle/skills/AbilityManager.h"
#include "battle/skills/Skill.h"
#include "battle/skills/SkillController.h"
#include "battle/skills/SkillTrigger.h"
#include "battle/skills/SkillTriggers.h"
#include "battle/skills/TargetBehaviour.h"
#include "battle/skills/Transition.h"

namespace talvenor {

/// Fills the owner's fury at the start, and fires when it is full.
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

/// Fires when the owner falls under hard crowd control.
class HardCCTrigger : public SkillTrigger {
public:
    bool IsAnotherSkillExecute = true;  // refuses while a skill runs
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

/// Fires after a move or an attack of the owner, if its target rule finds a unit.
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

/// Fires when the owner's HP has changed, and compares to `FlatHP` as `Relative` says.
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

/// Fires when skills have hit the owner `Amount` times.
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

/// Like NormalAttackTrigger, but counts an attack when its animation has ended.
class NormalAttackCompletedTrigger : public NormalAttackTrigger {
protected:
    void Watch(CCharacter& owner) override;
    void Unwatch(CCharacter& owner) override;
};

/// Fires when the owner has died.
class DeathTrigger : public SkillTrigger {
public:
    bool Decide(Skill& skill) override;

protected:
    bool FiresWhileDead() const override { return true; }
    void Watch(CCharacter& owner) override;
    void Unwatch(CCharacter& owner) override;
    void Check(const Ref<ICharacter>&) { Fire(); }
};

/// Never fires by itself, because it refuses when the owner is resurrected.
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

/// Always agrees, and never fires by itself: for the later links of a chain of triggers.
class AnotherDeathTrigger : public SkillTrigger {
public:
    void Init(Skill&) override {}
    bool Decide(Skill&) override { return true; }
    void Exit(Skill&) override {}
    void SwitchCaster(Skill&, const Ref<CCharacter>&) override {}
};

}  // namespace KSkill

}  // namespace talvenor
