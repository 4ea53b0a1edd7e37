#pragma once

#include "battle/skills/AbilityManager.h"
#include "battle/skills/Skill.h"
#include "battle/skills/SkillController.h"
#include "battle/skills/SkillTrigger.h"
#include "battle/skills/SkillTriggers.h"
#include "battle/skills/TargetBehaviour.h"
#include "battle/skills/Transition.h"

namespace talvenor {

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

/// The same, counted when an attack has been played to its end.
class NormalAttackCompletedTrigger : public NormalAttackTrigger {
protected:
    void Watch(CCharacter& owner) override;
    void Unwatch(CCharacter& owner) override;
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
