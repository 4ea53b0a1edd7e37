#include "heroes/abilities/Keepy.h"

#include <algorithm>

#include "battle/actions/UnitMotions.h"
#include "battle/board/BoardGeometryHexagon.h"
#include "battle/board/KMathf.h"
#include "battle/hud/HPBarController.h"
#include "battle/hud/HUDTextManager.h"
#include "battle/presentation/CharacterAnimatorController.h"
#include "battle/services/HealingSystem.h"
#include "battle/services/SkillDamage.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/SkillController.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/targeting/TargetableSystem.h"
#include "battle/units/BaseAIBehavior.h"
#include "battle/units/BaseController.h"
#include "battle/units/CharacterMovement.h"
#include "engine/core/Pooled.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

DESCRIBE(KeepyAbility1, MEMBERS(PercentCached, Hex, IsHealWhenKill));
DESCRIBE(KeepyUltimateAbility,
         MEMBERS(TargetFinder, MarkedDuration, TimeDelayToDash, DashSpeed, StunTime, Damaged,
                 PercetManaDecrease, PercentConvert, Range, RadiusCollision),
         Member<&Self::VfxItSelf_>("_VfxItSelf"), Member<&Self::VfxTrail_>("_VfxTrail"),
         Member<&Self::VfxHit_>("_VfxHit"));

// --- Ability "Lost and Found"

void KeepyAbility1::Initialize(AbilityController&) {
    Healed_.Clear();
    distanceMoved_ = 0;
    hpCached_ = untilCheck_ = 0;
    if (!Owner_) return Completed();
    oldGrid_ = Owner_->GridPoint();
    hpChanges_.AddOnce(this, Owner_);
    if (IsHealWhenKill) kills_.AddOnce(this, Owner_);
    if (const Ref<CharacterMovement> walk = Owner_->Controller().CharacterMovement()) {
        walk->OnMovedToDesPos.Remove<&KeepyAbility1::Check>(this);
        walk->OnMovedToDesPos.Add<&KeepyAbility1::Check>(this);
    }
}

void KeepyAbility1::DoUpdate(AbilityController&, float deltaTime) {
    constexpr float kInterval = 1.0f / 6;
    if (!Owner_ || Owner_->IsDied() || (untilCheck_ += deltaTime) < kInterval) return;
    untilCheck_ = 0;
    Check();
}

void KeepyAbility1::Check() {
    const Vector2Int cell = BoardGeometryHexagon::KGridFromPoint(Owner_->Position());
    if (BoardGeometryHexagon::CheckValidGrid(cell)) {
        if (BoardGeometryHexagon::CheckValidGrid(oldGrid_))
            distanceMoved_ += KMathf::RangeHexOdd_R(oldGrid_, cell);
        oldGrid_ = cell;
    }
    if (distanceMoved_ < Hex) return;
    distanceMoved_ -= Hex;
    Release();
}

void KeepyAbility1::KillCheck(const Ref<ICharacter>&, const Ref<ICharacter>&) {
    distanceMoved_ = 0;
    Release();
}

void KeepyAbility1::Release() {
    if (Owner_->IsDied()) return;
    CapRecoverableHp();
    const float hp = std::exchange(hpCached_, 0);
    const HealAmounts& healed = HealingSystem::Heal(Owner_, {Owner_}, hp, Owner_->GetPowerSpellFactor(), 0);
    const float amount = healed.empty() ? 0 : healed.front();
    CapRecoverableHp();
    if (!healed.empty()) Healed_(Owner_, amount);
}

void KeepyAbility1::HpChanged(const Ref<ICharacter>&, int previous, int current) {
    if (current < previous) hpCached_ += PercentCached * static_cast<float>(previous - current);
    CapRecoverableHp();
}

/// Limits the HP that Keepy can regain to the HP that he lacks, and shows it in his HP bar.
void KeepyAbility1::CapRecoverableHp() {
    const float maximum = static_cast<float>(std::max(1, Owner_->MaxHP()));
    hpCached_ = std::clamp(maximum - Owner_->CurrentHp(), 0.0f, hpCached_);
    if (HPBarController* bar = Owner_->Controller().hudController.Get())
        bar->Recoverable = hpCached_ / maximum;
}

void KeepyAbility1::Resurrects(const Ref<ICharacter>&, const Ref<BaseCharacter>& unit, Vector2Int) {
    if (Owner_ && unit == Owner_) CapRecoverableHp();
}

void KeepyAbility1::Exit(AbilityController&) {
    hpChanges_.Clear(this);
    kills_.Clear(this);
    if (!Owner_) return;
    if (const Ref<CharacterMovement> walk = Owner_->Controller().CharacterMovement())
        walk->OnMovedToDesPos.Remove<&KeepyAbility1::Check>(this);
    hpCached_ = 0;
    CapRecoverableHp();
}

// --- Ultimate "Smash and Dash"

void KeepyUltimateAbility::Initialize(AbilityController& controller) {
    flow_ = EFlow::Marked;
    time_ = 0;
    ticks_ = 0;
    way_ = nullptr;
    landing_ = {};
    beHitted_.clear();
    if (!Owner_) return Completed();
    const Characters found = Find(TargetFinder, controller.Marker()->Position());
    target_ = found.empty() ? nullptr : found.front().As<BaseCharacter>();
    if (!target_) return Completed();
    constexpr float kHidden = 2;
    Owner_->DoCantBeChosen(hidden_ = MakePooled<CCConst_>(kHidden), this);
    TargetableSystem::Instance().SkillTarget(Owner_->UDID, target_->UDID);
    SpawnOn(VfxItSelf_, Owner_);
    Owner_->GetTransform().LookAt(target_->Position());
}

void KeepyUltimateAbility::DoUpdate(AbilityController&, float deltaTime) {
    constexpr float kStrikes = 1;  // seconds from the start of the dash
    if (isCompleted_) return;
    time_ += deltaTime;
    if (flow_ == EFlow::Dash) return Dash(deltaTime);
    if (flow_ == EFlow::ExecuteAfterDash) {
        StrikeWhenDue();
        if (time_ >= kStrikes) Report();
        return;
    }
    if (time_ < TimeDelayToDash) {
        if (time_ > MarkedDuration) Report();
        return;
    }
    if (!Owner_->IsCanMove()) return;  // waits as long as necessary
    if (!target_) return Report();
    constexpr float kReached = 0.5f, kTurns = 1;
    SpawnOn(VfxTrail_, Owner_, true);
    way_ = MakePooled<FollowTrajectory>(Owner_->Position(), Ref<SceneObject>(&target_->Owner()), DashSpeed,
                                        kReached, kTurns);
    time_ = 0;
    flow_ = EFlow::Dash;
}

void KeepyUltimateAbility::Dash(float deltaTime) {
    StrikeWhenDue();
    if (Owner_->IsDied()) return;
    Owner_->SetPosition(way_->Calculate(deltaTime));
    if (!way_->IsCompleted()) return;
    flow_ = EFlow::ExecuteAfterDash;
    Land();
}

void KeepyUltimateAbility::StrikeWhenDue() {
    constexpr float kInterval = 1.0f / 6;
    if (time_ < static_cast<float>(ticks_) * kInterval) return;
    ++ticks_;
    KeppyDamaged();
}

void KeepyUltimateAbility::KeppyDamaged() {
    DamagedHasVistior damage(Damaged / 100, DamageType::Magical);
    damage.value_ = Owner_->AttackDamage() * damage.Accept(Controller_->GetAllModifier());
    Characters near;
    FinderCharacter::FindDontIgnoreUnTargetable(Owner_, Owner_->Position(), static_cast<float>(Range),
                                                RelationShip::Enemies, near);
    for (const Ref<ICharacter>& enemy : near) {
        const Ref<BaseCharacter> victim = enemy.As<BaseCharacter>();
        if (!victim || victim->IsDied() || victim->IsIgnored() ||
            !CollisionCalculator::CircleCollision(Owner_->Position(), Owner_->radius * RadiusCollision,
                                                  victim->Position(), victim->radius, false) ||
            std::ranges::find(beHitted_, enemy) != beHitted_.end())
            continue;
        beHitted_.push_back(enemy);
        Strike(victim, damage);
    }
}

void KeepyUltimateAbility::Strike(const Ref<BaseCharacter>& victim, const DamagedHasVistior& damage) {
    const float fury = victim->Fury(),
                drained = std::clamp(PercetManaDecrease * fury, 0.0f, std::max(0.0f, fury));
    victim->SetFury(fury - drained);
    const float amount = damage * SkillDamage::Factor(Owner_, victim) * (1 + drained * PercentConvert);
    const Vector3 place = victim->Position(), way = Normalized(place - Owner_->Position());
    const ResultDamaged result = victim->TakeKeppyDamaged({.amount = amount,
                                                           .type = damage.TypeOfDamaged,
                                                           .isCritical = damage.IsCritical,
                                                           .attacker = Owner_});
    if (StunTime > 0) victim->DoStun(MakePooled<CCValueTimer>(StunTime), this);
    SpawnAt(VfxHit_, Owner_->Position() + way * 1.5f, way);
    HUDTextManager::SpawnHUD(result, place);
}

void KeepyUltimateAbility::Land() {
    constexpr float kHeight = 0.1f, kSeconds = 0.5f;
    if (const auto animator = Owner_->Controller().CharAnimator()) animator->OnEndPerformSkill();
    Vector3 place = BoardGeometryHexagon::KPointFromGrid(Owner_->GridPoint());
    const Vector3 lookAt = way_->m_End;
    for (int range = 1; target_ && range < 7; ++range) {
        Vector3 behind;
        if (!BoardGeometryHexagon::FindBeHind(*Owner_, *target_, behind, range)) continue;
        place = behind;
        break;
    }
    const Routine landing =
        Displacement::Leap(Owner_, Displacement::Begin(Owner_, place), kHeight, kSeconds, lookAt);
    landing_ = landing;
    DashSystem::Dash(Owner_, landing);
    if (target_ && target_->IsTargetable()) BaseAIBehavior::SetTarget(*Owner_, target_);
}

/// Ends the ultimate, and tells other abilities which units Keepy has struck.
void KeepyUltimateAbility::Report() {
    Completed();
    ViewUltimate::Add(Owner_, Ref<IAbilityTag>(this), beHitted_);
    if (Owner_->skillController) Owner_->skillController->OnAnotherAbility(Owner_, beHitted_);
}

void KeepyUltimateAbility::Exit(AbilityController&) {
    ViewUltimate::Remove(Ref<IAbilityTag>(this));
    if (!Owner_ || !hidden_) return;
    if (target_) TargetableSystem::Instance().SkillRemoveTarget_(Owner_->UDID, target_->UDID);
    Owner_->RemoveCantBeChosen(hidden_, this);
    hidden_ = nullptr;
    if (flow_ == EFlow::Dash && !landing_.IsRunning()) Displacement::End(Owner_);
}

}  // namespace talvenor
