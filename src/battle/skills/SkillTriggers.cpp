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

/// Only heroes walk and tell of it.
BaseCharacter* Hero(CCharacter& unit) { return dynamic_cast<BaseCharacter*>(&unit); }

}  // namespace

// --- The chain

void SkillTrigger::ChainDecide(const Ref<Skill>& skill) {
    if (!skill || !Decide(*skill)) return;
    if (next_) return next_->ChainDecide(skill);
    if (skill->IsHasNumberOfUses()) skill->RequestUseSkill();
}

void SkillTrigger::Fire() {
    const CCharacter* owner = skill_ ? skill_->owner.Get() : nullptr;
    const bool rests = owner && owner->IsDied() && !skill_->owner->IsGhosted();
    if (!rests || HearsOfDeath()) ChainDecide(skill_);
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

void TheFirstTrigger::Watch(CCharacter& owner) { owner.OnFuryChange.Add<&TheFirstTrigger::Check>(this); }
void TheFirstTrigger::Unwatch(CCharacter& owner) { owner.OnFuryChange.Remove<&TheFirstTrigger::Check>(this); }

void TheFirstTrigger::Init(Skill& skill) {
    isFirst_ = true;
    SkillTrigger::Init(skill);
    StopRechecking();
    if (skill.owner) skill.owner->SetFury(static_cast<float>(skill.owner->MaxFury()));
}
bool TheFirstTrigger::Decide(Skill& skill) {
    return isFirst_ && skill.owner && skill.owner->Fury() == static_cast<float>(skill.owner->MaxFury());
}
void TheFirstTrigger::Exit(Skill& skill) {
    isFirst_ = false;
    StopRechecking();
    SkillTrigger::Exit(skill);
}
void TheFirstTrigger::Reset() { StopRechecking(); }

void TheFirstTrigger::Check() {
    if (!skill_) return;
    if (!isRechecking_ && Decide(*skill_)) {
        isRechecking_ = true;
        Timer::Follow<&TheFirstTrigger::Recheck>(this);
    }
    Fire();
}
void TheFirstTrigger::Recheck(float) { Fire(); }
void TheFirstTrigger::StopRechecking() {
    isRechecking_ = false;
    Timer::Leave<&TheFirstTrigger::Recheck>(this);
}

namespace KSkill {

// --- Crowd control

static constexpr Event<void()> CCharacter::*kHardCC[] = {
    &CCharacter::OnStun,  &CCharacter::OnSleep,   &CCharacter::OnMesmerize,
    &CCharacter::OnRoot,  &CCharacter::OnHex,     &CCharacter::OnStone,
    &CCharacter::OnTaunt, &CCharacter::OnAirBone, &CCharacter::OnTerrify};

void HardCCTrigger::Watch(CCharacter& owner) {
    for (const auto event : kHardCC) (owner.*event).Add<&HardCCTrigger::Check>(this);
}
void HardCCTrigger::Unwatch(CCharacter& owner) {
    for (const auto event : kHardCC) (owner.*event).Remove<&HardCCTrigger::Check>(this);
}

void HardCCTrigger::Init(Skill& skill) {
    Timer::Follow<&HardCCTrigger::DoUpdate>(this);
    currentTime_ = CoolDown;
    SkillTrigger::Init(skill);
}
void HardCCTrigger::Exit(Skill& skill) {
    Timer::Leave<&HardCCTrigger::DoUpdate>(this);
    SkillTrigger::Exit(skill);
}
bool HardCCTrigger::Decide(Skill& skill) {
    return currentTime_ >= CoolDown && isTrigged_ && !(IsAnotherSkillExecute && IsAnotherRunning(skill));
}
void HardCCTrigger::Reset() {
    currentTime_ = 0;
    isTrigged_ = false;
}
void HardCCTrigger::Check() {
    isTrigged_ = true;
    Fire();
    isTrigged_ = false;
}

// --- Steps and attacks

void HasTargetTrigger::Watch(CCharacter& owner) {
    BaseCharacter* hero = Hero(owner);
    if (!hero) return;
    hero->OnEndMove.Add<&HasTargetTrigger::Fire>(this);
    hero->OnReachPointAttack.Add<&HasTargetTrigger::AfterHit>(this);
}
void HasTargetTrigger::Unwatch(CCharacter& owner) {
    BaseCharacter* hero = Hero(owner);
    if (!hero) return;
    hero->OnEndMove.Remove<&HasTargetTrigger::Fire>(this);
    hero->OnReachPointAttack.Remove<&HasTargetTrigger::AfterHit>(this);
}
bool HasTargetTrigger::Decide(Skill& skill) {
    if (!Finder || !skill.owner) return false;
    Finder->Func(skill.owner, skill.owner->Position(), found_);
    return !found_.empty();
}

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
    ++currentStack_;
    Fire();
}
void NormalAttackCompletedTrigger::Watch(CCharacter& owner) {
    if (Hero(owner)) owner.OnCompletedNormalAttack.Add<&NormalAttackCompletedTrigger::CheckAttack>(this);
}
void NormalAttackCompletedTrigger::Unwatch(CCharacter& owner) {
    owner.OnCompletedNormalAttack.Remove<&NormalAttackCompletedTrigger::CheckAttack>(this);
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
    return isDue_ && !(IsAnotherSkillExecute && IsAnotherRunning(skill));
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

void HpSpecificTrigger::Watch(CCharacter& owner) { owner.OnHPChange.Add<&HpSpecificTrigger::Check>(this); }
void HpSpecificTrigger::Unwatch(CCharacter& owner) {
    owner.OnHPChange.Remove<&HpSpecificTrigger::Check>(this);
}
void HpSpecificTrigger::Init(Skill& skill) {
    SkillTrigger::Init(skill);
    if (skill.owner) HPAfter = TruncToInt(skill.owner->CurrentHp());
}
bool HpSpecificTrigger::Decide(Skill&) {
    return KSkillHelper::Result(static_cast<float>(HPAfter), static_cast<float>(FlatHP), Relative);
}
void HpSpecificTrigger::Check(const Ref<ICharacter>&, int, int now) {
    HPAfter = now;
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

void TakeDameSkillTrigger::Watch(CCharacter& owner) {
    owner.OnTakeDameFromSkill.Add<&TakeDameSkillTrigger::Check>(this);
}
void TakeDameSkillTrigger::Unwatch(CCharacter& owner) {
    owner.OnTakeDameFromSkill.Remove<&TakeDameSkillTrigger::Check>(this);
}
void TakeDameSkillTrigger::Init(Skill& skill) {
    current_ = 0;
    SkillTrigger::Init(skill);
}
void TakeDameSkillTrigger::Exit(Skill& skill) {
    current_ = 0;
    SkillTrigger::Exit(skill);
}
bool TakeDameSkillTrigger::Decide(Skill&) {
    if (current_ < Amount) return false;
    current_ = 0;
    return true;
}
void TakeDameSkillTrigger::Check(const Ref<ICharacter>&, const Ref<ICharacter>&, DamagedHasVistior&) {
    ++current_;
    Fire();
}

// --- Death and life

void OwnerDeathTrigger::Watch(CCharacter& owner) { owner.OnPrevDead.Add<&OwnerDeathTrigger::Check>(this); }
void OwnerDeathTrigger::Unwatch(CCharacter& owner) {
    owner.OnPrevDead.Remove<&OwnerDeathTrigger::Check>(this);
}

void DeathTrigger::Watch(CCharacter& owner) { owner.OnRealDead.Add<&DeathTrigger::Check>(this); }
void DeathTrigger::Unwatch(CCharacter& owner) { owner.OnRealDead.Remove<&DeathTrigger::Check>(this); }
bool DeathTrigger::Decide(Skill& skill) { return skill.owner && skill.owner->IsDied(); }

void ResurrectionTrigger::Watch(CCharacter& owner) {
    owner.OnResurrect.Add<&ResurrectionTrigger::Check>(this);
}
void ResurrectionTrigger::Unwatch(CCharacter& owner) {
    owner.OnResurrect.Remove<&ResurrectionTrigger::Check>(this);
}
void ResurrectionTrigger::Init(Skill& skill) {
    IsResurrection = false;
    SkillTrigger::Init(skill);
}
void ResurrectionTrigger::Exit(Skill& skill) {
    IsResurrection = false;
    SkillTrigger::Exit(skill);
}
void ResurrectionTrigger::Check(const Ref<ICharacter>&) {
    IsResurrection = true;
    Fire();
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
DESCRIBE(TheFirstTrigger, Extends<SkillTrigger>());
DESCRIBE(HardCCTrigger, Extends<SkillTrigger>(), MEMBERS(IsAnotherSkillExecute, CoolDown));
DESCRIBE(HasTargetTrigger, Extends<SkillTrigger>(), MEMBERS(Finder));
DESCRIBE(CoolDownTrigger, Extends<SkillTrigger>(), MEMBERS(CoolDown, IsAnotherSkillExecute));
DESCRIBE(HPTriggerSkill, Extends<SkillTrigger>(), MEMBERS(Relative, Percent));
DESCRIBE(HpSpecificTrigger, Extends<SkillTrigger>(), MEMBERS(Relative, FlatHP));
DESCRIBE(ManaTrigger, Extends<SkillTrigger>(), MEMBERS(FuryRequest, Relative));
DESCRIBE(TakeDameSkillTrigger, Extends<SkillTrigger>(), MEMBERS(Amount));
DESCRIBE(NormalAttackTrigger, Extends<SkillTrigger>(), MEMBERS(Stack));
DESCRIBE(NormalAttackCompletedTrigger, Extends<NormalAttackTrigger>());
DESCRIBE(OwnerDeathTrigger, Extends<SkillTrigger>());
DESCRIBE(DeathTrigger, Extends<SkillTrigger>());
DESCRIBE(ResurrectionTrigger, Extends<SkillTrigger>());
DESCRIBE(UseAnotherSkilllTrigger, Extends<SkillTrigger>());
DESCRIBE(AnotherDeathTrigger, Extends<SkillTrigger>());

}  // namespace talvenor
