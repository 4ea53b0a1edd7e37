#include "battle/skills/SkillTriggers.h"

#include <algorithm>

#include "battle/skills/AbilityManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/Skill.h"
#include "battle/skills/SkillController.h"
#include "battle/units/BaseCharacter.h"
#include "engine/math/Numbers.h"
#include "foundation/Timer.h"

namespace talvenor {
namespace {

bool IsAnotherRunning(const Skill& skill) {
    return skill.SkillController && skill.SkillController->IsExecute();
}

/// Returns the unit as a hero, or null, because only heroes make normal attacks.
BaseCharacter* Hero(CCharacter& unit) { return dynamic_cast<BaseCharacter*>(&unit); }

}  // namespace

// --- The chain

void SkillTrigger::ChainDecide(const Ref<Skill>& skill) {
    if (!skill || !Decide(*skill)) return;
    if (next_) return next_->ChainDecide(skill);
    if (skill->IsHasNumberOfUses()) skill->RequestUseSkill();
}

void SkillTrigger::Fire() {
    if (!IsOwnerDead() || FiresWhileDead()) ChainDecide(skill_);
}
bool SkillTrigger::IsOwnerDead() const {
    const Ref<CCharacter> owner = skill_ ? skill_->owner : nullptr;
    return owner && owner->IsDied() && !owner->IsGhosted();
}

void SkillTrigger::Init(Skill& skill) {
    skill_ = &skill;
    if (skill.owner) Watch(*skill.owner);
}

void SkillTrigger::Exit(Skill& skill) {
    if (skill.owner) Unwatch(*skill.owner);
    skill_ = nullptr;
}

void SkillTrigger::SwitchCaster(Skill& skill, const Ref<CCharacter>& caster) {
    if (!skill_) return;
    if (skill.owner) Unwatch(*skill.owner);
    if (caster) Watch(*caster);
}

// --- At the start

void InitTrigger::Init(Skill& skill) {
    SkillTrigger::Init(skill);
    isFirst_ = true;
    Fire();
    isFirst_ = false;
}

namespace KSkill {

// --- Attacks

void NormalAttackTrigger::Watch(CCharacter& owner) {
    if (Hero(owner)) owner.OnReachPointAttack.Add<&NormalAttackTrigger::CheckAttack>(this);
}
void NormalAttackTrigger::Unwatch(CCharacter& owner) {
    owner.OnReachPointAttack.Remove<&NormalAttackTrigger::CheckAttack>(this);
}
void NormalAttackTrigger::Exit(Skill& skill) {
    currentStack_ = 0;
    SkillTrigger::Exit(skill);
}
void NormalAttackTrigger::CheckAttack(const Ref<ICharacter>&) {
    if (IsOwnerDead()) return;  // killed by the answer to this very hit
    ++currentStack_;
    Fire();
}

// --- Time

void CoolDownTrigger::Init(Skill& skill) {
    SkillTrigger::Init(skill);
    skill.OnUseSkill.Add<&CoolDownTrigger::WaitSkillCompleted>(this);
    Timer::Follow<&CoolDownTrigger::DoUpdate>(this);
    Reset();
}
void CoolDownTrigger::Exit(Skill& skill) {
    skill.OnUseSkill.Remove<&CoolDownTrigger::WaitSkillCompleted>(this);
    Timer::Leave<&CoolDownTrigger::DoUpdate>(this);
    SkillTrigger::Exit(skill);
}
void CoolDownTrigger::DoUpdate() {
    isDue_ = true;
    Fire();
}
void CoolDownTrigger::WaitSkillCompleted(const std::shared_ptr<Skill>&) {
    Timer::Rest<&CoolDownTrigger::DoUpdate>(this);
}
bool CoolDownTrigger::Decide(Skill& skill) {
    return (isDue_ || CoolDown <= 0) && !(IsAnotherSkillExecute && IsAnotherRunning(skill));
}
void CoolDownTrigger::Reset() {
    isDue_ = false;
    Timer::Rest<&CoolDownTrigger::DoUpdate>(this, std::max(0, Timer::StepsIn(CoolDown) - 1));
}

// --- HP and fury

void HPTriggerSkill::Watch(CCharacter& owner) {
    owner.OnPrevCalculateHp.Add<&HPTriggerSkill::Check>(this);
    AfterCalculateHpPercent = TruncToInt(owner.CurrentHpPercent());
}
void HPTriggerSkill::Unwatch(CCharacter& owner) {
    owner.OnPrevCalculateHp.Remove<&HPTriggerSkill::Check>(this);
}
void HPTriggerSkill::Init(Skill& skill) {
    SkillTrigger::Init(skill);
    if (skill.owner) Fire();
}
void HPTriggerSkill::SwitchCaster(Skill& skill, const Ref<CCharacter>& caster) {
    SkillTrigger::SwitchCaster(skill, caster);
}
bool HPTriggerSkill::Decide(Skill&) {
    return KSkillHelper::Result(static_cast<float>(AfterCalculateHpPercent), Percent, Relative);
}
void HPTriggerSkill::Check(const Ref<ICharacter>&, int, int after) {
    AfterCalculateHpPercent = after;
    Fire();
}

void ManaTrigger::Watch(CCharacter& owner) { owner.OnFuryChange.Add<&ManaTrigger::Fire>(this); }
void ManaTrigger::Unwatch(CCharacter& owner) { owner.OnFuryChange.Remove<&ManaTrigger::Fire>(this); }
void ManaTrigger::Init(Skill& skill) {
    SkillTrigger::Init(skill);
    Fire();
}
bool ManaTrigger::Decide(Skill& skill) {
    return skill.owner &&
           KSkillHelper::Result(skill.owner->Fury(), static_cast<float>(FuryRequest), Relative);
}

// --- Death and life

void OwnerDeathTrigger::Watch(CCharacter& owner) { owner.OnPrevDead.Add<&OwnerDeathTrigger::Check>(this); }
void OwnerDeathTrigger::Unwatch(CCharacter& owner) {
    owner.OnPrevDead.Remove<&OwnerDeathTrigger::Check>(this);
}

// --- Other skills

void UseAnotherSkilllTrigger::Init(Skill& skill) {
    isUseSkill_ = false;
    SkillTrigger::Init(skill);
    if (skill.SkillController)
        skill.SkillController->OnSkillUsed.Add<&UseAnotherSkilllTrigger::UsedSkill>(this);
}
void UseAnotherSkilllTrigger::Exit(Skill& skill) {
    if (skill.SkillController)
        skill.SkillController->OnSkillUsed.Remove<&UseAnotherSkilllTrigger::UsedSkill>(this);
    isUseSkill_ = false;
    SkillTrigger::Exit(skill);
}
void UseAnotherSkilllTrigger::UsedSkill(const std::shared_ptr<Skill>& used) {
    isUseSkill_ = used.get() != skill_.Get();
    Fire();
}

}  // namespace KSkill

using namespace KSkill;
DESCRIBE(SkillTrigger);
DESCRIBE(InitTrigger, Extends<SkillTrigger>());
DESCRIBE(CoolDownTrigger, Extends<SkillTrigger>(), MEMBERS(CoolDown, IsAnotherSkillExecute));
DESCRIBE(HPTriggerSkill, Extends<SkillTrigger>(), MEMBERS(Relative, Percent));
DESCRIBE(ManaTrigger, Extends<SkillTrigger>(), MEMBERS(FuryRequest, Relative));
DESCRIBE(NormalAttackTrigger, Extends<SkillTrigger>(), MEMBERS(Stack));
DESCRIBE(OwnerDeathTrigger, Extends<SkillTrigger>());
DESCRIBE(UseAnotherSkilllTrigger, Extends<SkillTrigger>());

}  // namespace talvenor
