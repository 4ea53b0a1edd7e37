#include "heroes/signatures/BaseSignature.h"

#include "battle/skills/AbilityManager.h"
#include "battle/skills/AbilityStarts.h"
#include "battle/skills/DescribeSkill.h"

namespace talvenor {

DESCRIBE(ProximitySign, Member<&Self::_Finder>(), Member<&Self::AmountAvailable>(), Member<&Self::_Interval>());

void BaseSignature::EnterState(AbilityController& controller) {
    HeroAbility::EnterState(controller);
    AbilityStarts::Before.Add<&BaseSignature::OnBefore>(this);
    AbilityStarts::After.Add<&BaseSignature::OnAfter>(this);
    const std::vector<Ref<AbilityController>> running = AbilityManager::Instance().AllAbilityInGame;
    for (const Ref<AbilityController>& use : running)
        if (use && use->CurrentState()) OnAfter(*use, *use->CurrentState());
}

void BaseSignature::Exit(AbilityController&) {
    AbilityStarts::Before.Remove<&BaseSignature::OnBefore>(this);
    AbilityStarts::After.Remove<&BaseSignature::OnAfter>(this);
    TurnOffVFX();
    given_.TakeBackAll();
    SetImmune(false);
}

void BaseSignature::OnBefore(AbilityController& use, BaseAbility& ability) {
    if (Owner_ && use.owner == Owner_) BeforeAbility(use, ability);
}
void BaseSignature::OnAfter(AbilityController& use, BaseAbility& ability) {
    if (Owner_ && use.owner == Owner_) AfterAbility(use, ability);
}

SoftToken BaseSignature::Give(Unit unit, std::string_view stat, float percent, float flat, Kind kind) {
    const auto token = MakePooled<SoftCCValueTimer>(AbilityManager::TIME_BATTLE, percent, flat, false, kind);
    given_.Add(unit, *SoftStat::Find(stat), token, this);
    return token;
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
