#include "heroes/abilities/Doridezi.h"

#include <algorithm>

#include "battle/presentation/Shaker.h"
#include "battle/services/SkillDamage.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/SkillController.h"
#include "engine/core/Pooled.h"

namespace talvenor {

DESCRIBE(DorideziUltimateAbility, Member<&Self::FindPoint_>("_FindPoint"), Member<&Self::Zone_>("_Zone"),
         Member<&Self::Duration>(), Member<&Self::Interval>(), Member<&Self::Damaged_>("_Damaged"),
         Member<&Self::StunTime>(), Member<&Self::SlowPercent>(), Member<&Self::TimeBonusSlow>(),
         Member<&Self::SlowBonus>(), Member<&Self::VfxOnTarget_>("_VfxOnTarget"), Member<&Self::VfxZone_>("_VfxZone"),
         Member<&Self::VfxExplosion_>("_VfxExplosion"), Member<&Self::ShakeName>());
DESCRIBE(DorideziAbility1, Member<&Self::effectOnNormalAttackConfig>(),
         Member<&Self::actionFromAnotherAbilityConfig>(), Member<&Self::frostActionConfig>());

// --- Whiteout

void DorideziUltimateAbility::Initialize(AbilityController&) {
    CurrentTime_ = sampledAt_ = 0;
    Amount_ = 0;
    slowed_.clear();
    frozen_.clear();
    if (!Owner_ || !FindPoint_ || !Zone_) return Completed();
    Position_ = FindPoint_->Func(Owner_);
    Position_.y = 0;
    if (VfxZone_) VfxZone_->SpawnAt(Position_);
    Shape_ = {};
    Shape_.Interval = Interval;
    Shape_.TimeExists = Duration + Interval;  // this ability says when it is over
    Shape_.OnIntoZone.Add<&DorideziUltimateAbility::IntoZone>(this);
    Shape_.OnMoveOut.Add<&DorideziUltimateAbility::MoveOutZone>(this);
    Shape_.OnInZone.Add<&DorideziUltimateAbility::InZone>(this);
    Shaker::Shake("DorideziUltimate");
}

void DorideziUltimateAbility::DoUpdate(AbilityController& controller, float deltaTime) {
    if (isCompleted_) return;
    if (!Owner_) return Completed();
    CurrentTime_ += deltaTime;
    if (CurrentTime_ >= Interval * static_cast<float>(Amount_)) {
        ++Amount_;
        Zone_->Func(Owner_, Position_, found_);
        const float sinceLast = CurrentTime_ - std::exchange(sampledAt_, CurrentTime_);
        Shape_.DoUpdate(Owner_, found_, sinceLast, controller.GetAllModifier());
        if (!Controller_) return;  // that was the end of the battle
    }
    if (CurrentTime_ <= Duration) return;
    Completed();
    Explode();
}

Debuff::Data DorideziUltimateAbility::Slow(const Ref<ICharacter>& unit, float seconds, float percent) {
    if (!unit || unit->IsDied()) return nullptr;
    Debuff::Data slow = MakePooled<D_Slow>(seconds, percent, percent);
    if (VfxOnTarget_) VfxOnTarget_->SpawnOn(unit->GetTransform(), true, 0, seconds);
    Debuff::Apply(slow, unit, this);
    return slow;
}

void DorideziUltimateAbility::IntoZone(const Ref<IAbilityExecuter>&, const Characters& units,
                                       const Visitors&) {
    if (SlowPercent <= 0) return;
    for (const Ref<ICharacter>& unit : units) slowed_[unit] = Slow(unit, Duration, SlowPercent);
}

void DorideziUltimateAbility::MoveOutZone(const Ref<IAbilityExecuter>&, const Characters& units,
                                          const Visitors&) {
    for (const Ref<ICharacter>& unit : units) {
        const Debuff::Data slow = slowed_.Get(unit);
        if (!slow) continue;
        slowed_.Remove(unit);
        Debuff::Remove(slow);
        if (VfxOnTarget_ && unit) VfxOnTarget_->RemoveFrom(unit->GetTransform());
    }
}

void DorideziUltimateAbility::InZone(const Ref<IAbilityExecuter>& caster, const Characters& units,
                                     const Visitors& extra) {
    if (Damaged_) Damaged_->Act(caster, units, extra);
    if (!Controller_ || !Owner_) return;
    OnDealDameToTargets(*this, units);
    ViewUltimate::Add(Owner_, Ref<IAbilityTag>(this), units);
    if (Owner_->skillController)
        Owner_->skillController->DoAbilityFromAnotherAbilityHit(Owner_, units, extra);
}

void DorideziUltimateAbility::Explode() {
    if (VfxExplosion_) VfxExplosion_->SpawnAt(Position_);
    Shaker::Shake(ShakeName);
    for (const Ref<ICharacter>& unit : Shape_.CharacterInPlace) {
        if (!unit || unit->IsDied()) continue;
        const auto frozen = MakePooled<Frozen>();
        frozen->blizzard = this;
        frozen->unit = unit;
        frozen_.push_back(frozen);
        const CCToken ice = MakePooled<CCValueTimer>(StunTime);
        ice->DoTrue.Add<&Frozen::Thaw>(frozen.get());
        unit->DoStun(ice, this);
    }
}

void DorideziUltimateAbility::Exit(AbilityController&) {
    slowed_.clear();
    TurnOff(VfxZone_);
    ViewUltimate::Remove(Ref<IAbilityTag>(this));
}

// --- Frostbite

void DorideziAbility1::Initialize(AbilityController&) {
    if (!Owner_) return Completed();
    if (effectOnNormalAttackConfig) effectOnNormalAttackConfig->Act(Owner_, {Owner_}, {});
    if (actionFromAnotherAbilityConfig) actionFromAnotherAbilityConfig->Act(Owner_, {Owner_}, {});
}

void DorideziAbility1::Exit(AbilityController&) {
    if (effectOnNormalAttackConfig) effectOnNormalAttackConfig->Reset();
    if (actionFromAnotherAbilityConfig) actionFromAnotherAbilityConfig->Reset();
}

// --- A bite of frost

void DorideziSign0UltimateDamageNormalize::LoadData(const Ref<BaseCharacter>& owner,
                                                    float percentTargetMaxHealthAsBonusDame,
                                                    float percentAttackDamageCap) {
    Owner_ = owner;
    percentTargetMaxHealthAsBonusDame_ = percentTargetMaxHealthAsBonusDame;
    percentAttackDamageCap_ = percentAttackDamageCap;
    isFirstDealDame_ = true;
}

float DorideziSign0UltimateDamageNormalize::Bite(const Ref<Object>& data) {
    const Ref<ICharacter> unit = data.As<ICharacter>();
    if (!std::exchange(isFirstDealDame_, false) || !unit || !Owner_) return 0;
    const float cap = Owner_->AttackDamage() * percentAttackDamageCap_ / 100;
    const float bonus = percentTargetMaxHealthAsBonusDame_ * static_cast<float>(unit->MaxHP()) / 100;
    SkillDamage::Deal(Owner_, unit, std::max(0.0f, std::min(bonus, cap)), DamageType::Magical);
    return 0;
}

}  // namespace talvenor
