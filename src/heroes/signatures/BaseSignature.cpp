#include "heroes/signatures/BaseSignature.h"

#include "battle/skills/AbilityManager.h"
#include "battle/skills/AbilityStarts.h"
#include "battle/skills/ActiveSkill.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/SkillController.h"

namespace talvenor {

DESCRIBE(ProximitySign, Member<&Self::_Finder>(), Member<&Self::AmountAvailable>(), Member<&Self::_Interval>());

void BaseSignature::EnterState(AbilityController& controller) {
    HeroAbility::EnterState(controller);
    FollowSkills(true);
    AbilityStarts::Before.Add<&BaseSignature::OnBefore>(this);
    AbilityStarts::After.Add<&BaseSignature::OnAfter>(this);
    const std::vector<Ref<AbilityController>> running = AbilityManager::Instance().AllAbilityInGame;
    for (const Ref<AbilityController>& use : running)
        if (use && use->CurrentState()) OnAfter(*use, *use->CurrentState());
}

void BaseSignature::Exit(AbilityController&) {
    AbilityStarts::Before.Remove<&BaseSignature::OnBefore>(this);
    AbilityStarts::After.Remove<&BaseSignature::OnAfter>(this);
    FollowSkills(false);
    TurnOffVFX();
    given_.TakeBackAll();
    SetImmune(false);
}

void BaseSignature::FollowSkills(bool isOn) {
    const Ref<SkillController> skills = Owner_ ? Owner_->skillController : nullptr;
    if (!skills) return;
    skills->OnAnotherAbility.Remove<&BaseSignature::OnHit>(this);
    if (isOn) skills->OnAnotherAbility.Add<&BaseSignature::OnHit>(this);
    for (const std::shared_ptr<Skill>& skill : skills->AllSkills) {
        skill->OnUseSkill.Remove<&BaseSignature::OnUse>(this);
        skill->OnCompleted.Remove<&BaseSignature::OnCompleted>(this);
        if (!isOn) continue;
        skill->OnUseSkill.Add<&BaseSignature::OnUse>(this);
        skill->OnCompleted.Add<&BaseSignature::OnCompleted>(this);
    }
}

void BaseSignature::OnBefore(AbilityController& use, BaseAbility& ability) {
    if (Owner_ && use.owner == Owner_) BeforeAbility(use, ability);
}
void BaseSignature::OnAfter(AbilityController& use, BaseAbility& ability) {
    if (Owner_ && use.owner == Owner_) AfterAbility(use, ability);
}

bool BaseSignature::IsUltimate(const Skill& skill) { return dynamic_cast<const UltimateSkill*>(&skill); }

SoftToken BaseSignature::Place(float seconds, Unit unit, std::string_view stat, float percent, float flat,
                               Kind kind) {
    const auto token = MakePooled<SoftCCValueTimer>(seconds, percent, flat, false, kind);
    given_.Add(unit, *SoftStat::Find(stat), token, this);
    return token;
}
SoftToken BaseSignature::Give(Unit unit, std::string_view stat, float percent, float flat, Kind kind) {
    return Place(AbilityManager::TIME_BATTLE, unit, stat, percent, flat, kind);
}
SoftToken BaseSignature::GiveFor(float seconds, Unit unit, std::string_view stat, float percent, float flat,
                                 Kind kind) {
    TakeBack(unit, stat);
    return Place(seconds, unit, stat, percent, flat, kind);
}
void BaseSignature::TakeBack(Unit unit, std::string_view stat) {
    given_.TakeBackIf([&](const auto& given) { return given.unit == unit && given.value->name == stat; });
}

void BaseSignature::SetImmune(bool isImmune) {
    if (isImmune == static_cast<bool>(immunity_)) return;
    if (isImmune) {
        Owner_->DoImmune(immunity_ = MakePooled<CCConst_>(AbilityManager::TIME_BATTLE, true), this);
    } else if (const CCToken former = std::exchange(immunity_, nullptr); Owner_) {
        Owner_->RemoveImmune(former, this);
    }
}

Characters BaseSignature::Find(const Ref<TargetBehaviour>& rule) const {
    Characters found;
    if (rule && Owner_) rule->Func(Owner_, Owner_->Position(), found);
    return found;
}

void ProximitySign::DoUpdate(AbilityController&, float deltaTime) {
    if (isCompleted_) return;
    if (untilLook_ >= _Interval) {
        const int found = static_cast<int>(Find(_Finder).size());
        const bool isNear = found >= AmountAvailable && Owner_->IsAlive();
        if (isNear != isOn_) Switch(isOn_ = isNear, found);
    }
    untilLook_ -= deltaTime;
    if (untilLook_ <= 0) untilLook_ = _Interval;
}

}  // namespace talvenor
