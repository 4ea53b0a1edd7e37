#include "heroes/abilities/Vy.h"

#include <algorithm>

#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "battle/actions/UnitMotions.h"
#include "battle/board/BoardGeometryHexagon.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/presentation/CharacterAnimatorController.h"
#include "battle/presentation/Shaker.h"
#include "battle/services/HealingSystem.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/units/BaseAIBehavior.h"
#include "engine/core/Pooled.h"
#include "engine/math/Numbers.h"
#include "engine/scene/SceneObject.h"
#include "heroes/abilities/HeroHelpers.h"

namespace talvenor {

DESCRIBE(VyAbility1,
         MEMBERS(MaxHpIncreaseSpeed, MaxHPIncreaseVolume, TimeToStartRegenHp, PercentHpRegenBasedOnMaxHp,
                 TimeToStartImmunity, vfxRegen, vfxImmune));
DESCRIBE(VyUltimateAbility,
         MEMBERS(chargeSpeed, durationKnockAside, durationStunKnockAside, distanceKnockAside,
                 knockAsideDelay), Member<&Self::findTargetsKnockAside_>("_findTargetsKnockAside"),
         Member<&Self::damageActionKnockAside_>("_damageActionKnockAside"),
         MEMBERS(durationKnockUp, durationStunKnockUp, knockupHeight),
         Member<&Self::findTarget_>("_findTarget"),
         Member<&Self::damageActionKnockUp_>("_damageActionKnockUp"), Member<&Self::shield_>("_shield"),
         MEMBERS(vfxLink, vfxOnHand, vfxKnockUp, vfxKnockAside),
         Member<&Self::VfxVy_TitaniumGaunlet_>("_VfxVy_TitaniumGaunlet"),
         MEMBERS(CameraShakePerUnitShock, CameraShakePunch, CameraShakeGrounded));

// --- Ability "Slow Breath"

void VyAbility1::Initialize(AbilityController&) {
    amountIncreaseHP_ = 0;
    currentTime_ = currentTimeRegen_ = 0;
    isImmuned_ = false;
    if (!Owner_) return Completed();
    hpPerTick_ =
        RoundHalfEven(MaxHpIncreaseSpeed * static_cast<float>(Owner_->AttributeRef->baseAttr.maxHP) / 100);
}

void VyAbility1::DoUpdate(AbilityController&, float deltaTime) {
    if (isCompleted_) return;
    if (!Owner_) return Completed();
    if (!Owner_->IsAlive()) return;
    currentTime_ += deltaTime;
    Grow();
    if (currentTime_ > TimeToStartRegenHp) Regenerate(deltaTime);
    if (isImmuned_ || currentTime_ <= TimeToStartImmunity) return;
    isImmuned_ = true;
    SpawnOn(vfxImmune, Owner_);
    Owner_->DoImmune(MakePooled<CCConst_>(AbilityManager::TIME_BATTLE, true), this);
}

void VyAbility1::Grow() {
    const auto ticks = static_cast<float>(amountIncreaseHP_);
    if (currentTime_ - 1 <= ticks || ticks >= MaxHPIncreaseVolume / MaxHpIncreaseSpeed) return;
    ++amountIncreaseHP_;
    CharacterAttribute& attributes = *Owner_->AttributeRef;
    attributes.baseAttr.maxHP = SaturatedSum(attributes.baseAttr.maxHP, hpPerTick_);
    attributes.currentHP = SaturatedSum(attributes.currentHP, hpPerTick_);
}

void VyAbility1::Regenerate(float deltaTime) {
    if (currentTime_ - TimeToStartRegenHp < deltaTime) SpawnOn(vfxRegen, Owner_);
    currentTimeRegen_ += deltaTime;
    if (currentTimeRegen_ <= 1 || PercentHpRegenBasedOnMaxHp <= 0) return;
    currentTimeRegen_ = 0;
    HealingSystem::Heal(Owner_, {Owner_}, PercentHpRegenBasedOnMaxHp * static_cast<float>(Owner_->MaxHP()),
                        {}, 0);
}

// --- Ultimate "Up You Go"

void VyUltimateAbility::Initialize(AbilityController&) {
    targetsHit_.clear();
    target_ = nullptr;
    rush_ = {};
    line_ = nullptr;
    isKnockingUp_ = false;
    waited_ = 0;
    const Characters found = Find(findTarget_);
    if (!found.empty()) target_ = found.front().As<BaseCharacter>();
    if (!target_) return Completed();
    Charge(AbilityManager::DELTATIME());
}

void VyUltimateAbility::Charge(float step) {
    const Vector3 way = target_->Position() - Owner_->Position();
    Owner_->DoImmune(MakePooled<CCConst_>(glm::dot(way, way) / chargeSpeed * step), Owner_);
    SpawnOn(vfxOnHand, Owner_);
    line_ = SpawnAt(vfxLink, kOrigin);
    Link();
    Owner_->GetTransform().LookAt(target_->Position());
    // Reserves the cell where she will land.
    if (const ChessPiece* cell = Board().FindRandomEmptySquareSurround(target_->GridPoint()))
        Displacement::Begin(Owner_, cell->Position());
    const Ref<VyUltimateAbility> self = this;
    rush_ = AbilityManager::Instance().CastRushToTarget(
        Owner_, target_, chargeSpeed, [self](const auto&, const auto&) { self->ActionWhileCharging(); },
        [self](const auto&, const auto&) { self->ActionWhenChargeEnds(); },
        [](const auto& vy, const auto&) { return !vy || !vy->IsCanMove(); });
}

void VyUltimateAbility::DoUpdate(AbilityController&, float deltaTime) {
    if (isCompleted_) return;
    if (!isKnockingUp_) {
        if (!rush_.IsRunning()) Completed();  // she was stopped, or there is nobody left to rush at
        return;
    }
    if (target_) TurnTo(*Owner_, target_->Position(), 1);
    if (waited_ < durationKnockUp && waited_ + deltaTime >= durationKnockUp) {
        if (target_) SpawnAt(VfxVy_TitaniumGaunlet_, target_->Position());
        Shaker::Shake(CameraShakeGrounded);
    }
    waited_ += deltaTime;
    if (waited_ <= durationStunKnockUp) return;
    if (target_ && !target_->IsDied()) BaseAIBehavior::SetTarget(*Owner_, target_);
    Completed();
}

void VyUltimateAbility::ActionWhileCharging() {
    const Characters near = Find(findTargetsKnockAside_);
    for (const Ref<ICharacter>& unit : near) {
        if (!unit || unit == target_ || std::ranges::find(targetsHit_, unit) != targetsHit_.end()) continue;
        targetsHit_.push_back(unit);
        KnockAside(unit);
    }
    Link();
}

void VyUltimateAbility::KnockAside(const Ref<ICharacter>& unit) {
    ViewUltimate::Add(Owner_, Ref<IAbilityTag>(this), unit);
    if (damageActionKnockAside_) damageActionKnockAside_->Act(Owner_, {unit}, Owner_->GetPowerSpellFactor());
    if (!unit) return;
    unit->DoStun(MakePooled<CCValueTimer>(durationStunKnockAside), Owner_);
    if (KRules::IsUnStable(unit))
        AbilityManager::Instance().CastKnockAside(Owner_, unit.As<BaseCharacter>(), durationKnockAside,
                                                  distanceKnockAside, knockAsideDelay);
    SpawnOn(vfxKnockAside, unit);
    Shaker::Shake(CameraShakePerUnitShock);
}

void VyUltimateAbility::ActionWhenChargeEnds() {
    isKnockingUp_ = true;
    TurnOff(vfxLink);
    const Vector3 place = target_->Position();
    target_->DoStun(MakePooled<CCValueTimer>(durationStunKnockUp), Owner_);
    if (KRules::CanKnocup(Owner_, target_)) ThrowSystem::KnockUp(target_, durationKnockUp, knockupHeight);
    ViewUltimate::Add(Owner_, Ref<IAbilityTag>(this), target_);
    Shaker::Shake(CameraShakePunch);
    if (damageActionKnockUp_) damageActionKnockUp_->Act(Owner_, {target_}, Owner_->GetPowerSpellFactor());
    if (!Owner_) return;
    SpawnAt(vfxKnockUp, place);
    JumpTo(place, durationKnockUp);
    if (shield_) shield_->Start(Owner_, {Owner_}, {});
    if (const Ref<CharacterAnimatorController> animation = Owner_->Controller().CharAnimator()) {
        animation->IsChannelingPerform = true;
        animation->OnStartPerformSkill(durationKnockUp + durationStunKnockUp);
    }
}

/// Jumps to the cell that is reserved for her.
void VyUltimateAbility::JumpTo(Vector3 lookAt, float seconds) {
    constexpr float kHeight = 0.1f;
    const Routine leap = Displacement::Leap(Owner_, BoardGeometryHexagon::KPointFromGrid(Owner_->GridPoint()),
                                            kHeight, seconds, lookAt);
    DashSystem::Dash(Owner_, leap);
}

/// Brings Vy to her cell after a rush that didn't reach the target. If she was stopped, she walks there as
/// soon as she can move again.
void VyUltimateAbility::LeaveRush() {
    constexpr float kStumble = 0.2f;
    if (Owner_->IsCanMove()) return JumpTo(target_->Position(), kStumble);
    const Vector2Int cell = Owner_->GridPoint();
    Owner_->nextMovePos = cell;
    Messages::Send(MessageType::OnHeroMoveTo, HeroMoveToInfo{&Owner_->Owner(), cell, cell});
}

void VyUltimateAbility::Link() const {
    if (line_ && target_) VFXSettings::Stretch(line_, Owner_->Position() + kUp, target_->Position() + kUp);
}

void VyUltimateAbility::Exit(AbilityController&) {
    rush_.Stop();
    ViewUltimate::Remove(Ref<IAbilityTag>(this));
    TurnOffVFX();
    if (!isKnockingUp_ && target_ && Owner_ && Owner_->IsAlive()) LeaveRush();
    target_ = nullptr;
    targetsHit_.clear();
}

}  // namespace talvenor
