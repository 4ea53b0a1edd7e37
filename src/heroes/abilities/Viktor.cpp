#include "heroes/abilities/Viktor.h"

#include <algorithm>
#include <cmath>

#include "battle/presentation/EffectBehaviour.h"
#include "battle/presentation/Shaker.h"
#include "battle/services/SkillDamage.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/values/TakeOutIf.h"
#include "engine/core/Pooled.h"
#include "engine/math/Numbers.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

DESCRIBE(ElectricPlace,
         MEMBERS(PrevFindPoint, Duration, Interval, IntervalCheckOutSide, DelayTimeToFisrtCall,
                 DecreaseAttackSpeed, DecreaseMovementSpeed));
DESCRIBE(ViktorAbility1, Extends<ElectricPlace>(),
         MEMBERS(FinderCharacter, MaxStack, Damaged, Stun, IsLevel2, IsLevel3, VfxTrap,
                 victorAbility1HitVFXSettings));
DESCRIBE(ViktorUltimateAbility, Extends<ElectricPlace>(),
         MEMBERS(SubFind, SpeedElectric, percentAttackDamaged, dmgType, IsSlowAndDisableTarget, Silient,
                 VFXElectric, Hit, LineHitEffect, CameraShake, Range, DontIgnoreUntargetable));

// --- Shared by both abilities

void ElectricPlace::Initialize(AbilityController&) {
    currentDuration_ = 0;
    amountExecute_ = firstAction_;
    amountCheckOutSide_ = 0;
    InElectric_.clear();
    place_ = Owner_ && PrevFindPoint ? PrevFindPoint->Func(Owner_) : kOrigin;
    if (!Owner_) Completed();
}

bool ElectricPlace::IsDue(float interval, int count) const {
    return std::floor((currentDuration_ - DelayTimeToFisrtCall) / interval) >= static_cast<float>(count);
}

void ElectricPlace::DoUpdate(AbilityController& controller, float deltaTime) {
    if (isCompleted_) return;
    if (!Owner_) return Completed();
    if (IsDue(IntervalCheckOutSide, amountCheckOutSide_)) {
        ++amountCheckOutSide_;
        CheckOutSide(deltaTime);
        if (InElectric_.empty()) Drift(deltaTime);
    }
    if (IsDue(Interval, amountExecute_)) {
        ++amountExecute_;
        DoActions(controller, deltaTime);
    }
    currentDuration_ += deltaTime;
    if (currentDuration_ - Duration - DelayTimeToFisrtCall <= deltaTime) return;
    DoWhenEnd();
    Completed();
}

void ElectricPlace::CheckOutSide(float) {
    const Characters found = FindInside();
    const auto hasLeft = [&](const Ref<ICharacter>& unit) {
        return std::ranges::find(found, unit) == found.end();
    };
    TakeOutIf(InElectric_, hasLeft, [&](const Ref<ICharacter>& unit) { Left(unit); });
}

void ElectricPlace::Enter(const Ref<ICharacter>& unit) {
    if (!unit || std::ranges::find(InElectric_, unit) != InElectric_.end()) return;
    InElectric_.push_back(unit);
    Entered(unit);
}

void ElectricPlace::Slow(const Ref<ICharacter>& unit) {
    Give(unit, Stat::AttackSpeed, MakePooled<DebuffTimer_>(DecreaseAttackSpeed));
    Give(unit, Stat::MovementSpeed, MakePooled<DebuffTimer_>(DecreaseMovementSpeed));
}
void ElectricPlace::Left(const Ref<ICharacter>& unit) { TakeBack(unit); }

void ElectricPlace::Exit(AbilityController&) {
    TakeBackAll();
    InElectric_.clear();
    TurnOffVFX();
}

// --- Ability "Live Floor"

void ViktorAbility1::Initialize(AbilityController& controller) {
    ElectricPlace::Initialize(controller);
    counter_.clear();
    cachingStuned_.clear();
    SpawnAt(VfxTrap, place_);
}

Characters ViktorAbility1::FindInside() {
    const Characters found = Find(FinderCharacter, place_);
    if (IsLevel3)
        for (const Ref<ICharacter>& unit : found) Enter(unit);
    return found;
}
void ViktorAbility1::Entered(const Ref<ICharacter>& unit) {
    if (IsLevel3) Slow(unit);
}
void ViktorAbility1::Left(const Ref<ICharacter>& unit) {
    ElectricPlace::Left(unit);
    counter_.Remove(unit);
}

void ViktorAbility1::DoActions(AbilityController&, float deltaTime) {
    CheckOutSide(deltaTime);
    const Characters found = FindInside();
    for (const Ref<ICharacter>& unit : found) {
        Enter(unit);
        if (unit) Stack(unit);
    }
}

void ViktorAbility1::Stack(const Ref<ICharacter>& unit) {
    int& charges = counter_[unit];
    if (++charges == 1 || charges != MaxStack) return;
    counter_.Remove(unit);
    if (std::ranges::find(cachingStuned_, unit) == cachingStuned_.end()) Strike(unit);
}

void ViktorAbility1::Strike(const Ref<ICharacter>& unit) {
    cachingStuned_.push_back(unit);
    SpawnOn(victorAbility1HitVFXSettings, unit, true);
    unit->DoStun(MakePooled<CCValueTimer>(Stun), Owner_);
    if (Damaged) Damaged->Act(Owner_, {unit}, Owner_->GetPowerSpellFactor());
    OnAbility1DamageCharacter(unit);
}

void ViktorAbility1::DoWhenEnd() {
    if (!IsLevel2) return;
    const Characters inside = InElectric_;
    for (const Ref<ICharacter>& unit : inside)
        if (unit && unit->IsAlive() && std::ranges::find(cachingStuned_, unit) == cachingStuned_.end())
            Strike(unit);
}

void ViktorAbility1::Exit(AbilityController& controller) {
    ElectricPlace::Exit(controller);
    counter_.clear();
}

// --- Ultimate "Pocket Storm"

void ViktorUltimateAbility::Initialize(AbilityController& controller) {
    ElectricPlace::Initialize(controller);
    const Ref<SceneObject> storm = SpawnAt(VFXElectric, place_);
    VFXElectricIngame_ = storm ? storm->Get<EffectBehaviour>() : nullptr;
}

Characters ViktorUltimateAbility::FindInside() {
    Characters found;
    Range = std::min(Range, kFarthest);
    if (DontIgnoreUntargetable)
        FinderCharacter::FindDontIgnoreUnTargetable(Owner_, place_, Range, RelationShip::Enemies, found);
    else
        FinderCharacter::FindAOECharacter(Owner_, place_, Range, RelationShip::Enemies, found);
    return found;
}

void ViktorUltimateAbility::Drift(float deltaTime) {
    if (!SubFind) return;
    const Vector3 way = SubFind->Func(Owner_) - place_;
    const float distance = glm::length(way), step = SpeedElectric * deltaTime;
    if (!(distance > 0) || !std::isfinite(distance)) return;  // there is nobody left to look for
    place_ += way * std::min(1.0f, step / distance);
    if (VFXElectricIngame_) VFXElectricIngame_->GetTransform().SetPosition(place_);
}

void ViktorUltimateAbility::Entered(const Ref<ICharacter>& unit) {
    if (!IsSlowAndDisableTarget) return;
    Slow(unit);
    silences_.Add(unit, HardState::Silent, MakePooled<CCValueTimer>(Silient), this);
}
void ViktorUltimateAbility::Left(const Ref<ICharacter>& unit) {
    ElectricPlace::Left(unit);
    silences_.TakeBack(unit);
}

void ViktorUltimateAbility::DoActions(AbilityController& controller, float deltaTime) {
    CheckOutSide(deltaTime);
    const Characters found = FindInside();
    ViewUltimate::Add(Owner_, Ref<IAbilityTag>(this), found);
    if (found.empty()) return;
    Shaker::Shake(CameraShake);
    const float share = percentAttackDamaged.Accept(Owner_->GetPowerSpellFactor());
    DamagedHasVistior value(Owner_->AttackDamage() * share, dmgType);
    for (const Ref<ICharacter>& unit : found) {
        if (!unit || !Owner_) continue;
        const float mine = value.AcceptWithData(controller.dameModifyerByCasting, unit);
        const float factor = SkillDamage::Factor(Owner_, unit.As<BaseCharacter>());
        ShowHit(unit);
        SkillDamage::DealExactly(Owner_, unit, static_cast<float>(RoundHalfEven(mine * factor)), dmgType);
        Enter(unit);
    }
}

void ViktorUltimateAbility::ShowHit(const Ref<ICharacter>& unit) const {
    constexpr float kCloud = 5;
    SpawnOn(Hit, unit, true);
    VFXSettings::Stretch(SpawnAt(LineHitEffect, place_), place_ + kUp * kCloud, unit->Position());
}

void ViktorUltimateAbility::Exit(AbilityController& controller) {
    silences_.TakeBackAll();
    VFXElectricIngame_ = nullptr;
    ViewUltimate::Remove(Ref<IAbilityTag>(this));
    ElectricPlace::Exit(controller);
}

float ViktorSign0UltimateDamageNormalize::CalculateExtraWithData(DamagedHasVistior& x,
                                                                 const Ref<Object>& data) {
    const Ref<ICharacter> unit = data.As<ICharacter>();
    const bool isMarked = unit && std::ranges::find(markCharacters, unit) != markCharacters.end();
    return isMarked ? Result(x) * percentBonus / 100 : 0;
}

}  // namespace talvenor
