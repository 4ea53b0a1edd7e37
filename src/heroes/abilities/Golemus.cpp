#include "heroes/abilities/Golemus.h"

#include <algorithm>
#include <cmath>

#include "battle/GameManager.h"
#include "battle/actions/UnitMotions.h"
#include "battle/board/BoardGeometryHexagon.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/presentation/Shaker.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/services/ShieldManager.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/Comparers.h"
#include "battle/targeting/FinderCharacter.h"
#include "engine/core/Pooled.h"
#include "engine/math/Random.h"
#include "heroes/abilities/HeroHelpers.h"

namespace talvenor {

DESCRIBE(GolemusUltimateAbility, Member<&Self::Find_>("Find"), MEMBERS(SubFind),
         Member<&Self::Damaged_>("_Damaged"),
         MEMBERS(poitionToTeleport, Height, Duration, DelayTimeToReach, TimeVisualLookAt),
         Member<&Self::Grounded_>("_Grounded"),
         MEMBERS(Stun, EffectAtTarget, PercentHpAsUnit, ExtraPerUnit, MaxExtra, CameraShake));
DESCRIBE(GolemusShieldMaxHp, Extends<KSkill::ShieldBasedOnMaxHp>());
DESCRIBE(GolemusAbility1,
         MEMBERS(createShieldConfig, percentDefenseBonusNoShield, percentDefenseBonusWithShield, isAbilityLv3,
                 percentStunAttacker, stunDuration));

float DurationByLostHp(CCharacter& unit, float base, float perStep, float percentOfStep, float most) {
    const float lost = 100 - unit.CurrentHp() / static_cast<float>(std::max(1, unit.MaxHP())) * 100;
    const float steps = percentOfStep > 0 ? std::ceil(lost / percentOfStep) : 0;
    return std::min(most, base + perStep * steps);
}

// --- Ultimate "Boulder Toss"

void GolemusUltimateAbility::Initialize(AbilityController&) {
    state_ = StateTransform::LookAt;
    currentTimeLookAt_ = 0;
    flight_ = {};
    thrown_ = nullptr;
    const Characters found = Find(Find_);
    if (!found.empty()) thrown_ = found.front().As<BaseCharacter>();
    if (!thrown_) Completed();
}

void GolemusUltimateAbility::DoUpdate(AbilityController& controller, float deltaTime) {
    if (isCompleted_) return;
    if (!Owner_ || !thrown_) return Completed();
    if (state_ == StateTransform::LookAt) {
        if (currentTimeLookAt_ <= DelayTimeToReach) {
            TurnTo(*Owner_, thrown_->Position(), DelayTimeToReach);
        } else {
            state_ = StateTransform::Reached;
            cell_ = LandingCell();
        }
    } else if (state_ == StateTransform::Reached) {
        if (currentTimeLookAt_ <= DelayTimeToReach + TimeVisualLookAt)
            TurnTo(*Owner_, BoardGeometryHexagon::KPointFromGrid(cell_), TimeVisualLookAt);
        else
            Throw(controller);
    } else if (!flight_.IsRunning()) {
        Land();
    }
    currentTimeLookAt_ += deltaTime;
}

Vector2Int GolemusUltimateAbility::LandingCell() {
    const Characters found = Find(SubFind);
    const Ref<ICharacter> beside = found.empty() ? thrown_ : found.front();
    const Vector2Int taken = BoardGeometryHexagon::KGridFromPoint(beside->Position());
    if (poitionToTeleport) {
        const Vector2Int cell = BoardGeometryHexagon::KGridFromPoint(poitionToTeleport->Func(Owner_, beside));
        if (cell != Owner_->GridPoint() && cell != taken && BoardSet::IsFree(cell)) return cell;
    }
    return BoardSet::FreeSurround(taken, Sort_SonataUltimate{taken, beside->IdTeam()});
}

void GolemusUltimateAbility::Throw(AbilityController& controller) {
    state_ = StateTransform::Throwing;
    if (Damaged_) Damaged_->Act(Owner_, {thrown_}, controller.GetAllModifier());
    if (!Owner_ || !thrown_) return Completed();
    ViewUltimate::Add(Owner_, Ref<IAbilityTag>(this), thrown_);
    // Another unit may have taken the cell while Golemus turned to it, and two units must not share a cell.
    if (!BoardSet::IsFree(cell_)) cell_ = LandingCell();
    if (!KRules::IsUnStable(thrown_) && thrown_ != Owner_) return Completed();
    constexpr float kLonger = 0.1f;
    thrown_->DoAirBone(MakePooled<CCValueTimer>(Duration + kLonger), this);
    const Vector3 place = Displacement::Begin(thrown_, BoardGeometryHexagon::KPointFromGrid(cell_));
    const Routine flight = Displacement::Leap(thrown_, place, Height, Duration, Owner_->Position());
    flight_ = flight;
    ThrowSystem::Throw(thrown_, flight);
}

void GolemusUltimateAbility::Land() {
    Completed();
    // Another skill may have moved the unit while it was in the air.
    const Vector3 place = BoardGeometryHexagon::KPointFromGrid(cell_);
    const Vector3 landed{thrown_->Position().x, 0, thrown_->Position().z};
    constexpr float kThere = 0.5f;
    if (glm::distance(landed, Vector3{place.x, 0, place.z}) > kThere) return;
    SpawnAt(EffectAtTarget, landed);
    if (!Grounded_) return;
    Shaker::Shake(CameraShake);
    const float seconds = DurationByLostHp(*Owner_, Stun, ExtraPerUnit, PercentHpAsUnit, MaxExtra);
    for (const Ref<ICharacter>& unit : Find(Grounded_, landed))
        if (unit) CC_::Stun(unit, MakePooled<CCValueTimer>(seconds), this);
}

void GolemusUltimateAbility::Exit(AbilityController&) { ViewUltimate::Remove(Ref<IAbilityTag>(this)); }

// --- The shield of stone

void GolemusShieldMaxHp::Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) {
    remaining_.clear();
    Owner = caster;
    extra_ = extra;
    currentOverTime = 0;
    lifetime_ = TimeExsist;
    for (size_t i = 0; i < targets.size(); ++i) {
        const Ref<ICharacter> target = targets[i];
        if (!target) continue;
        kills_.AddOnce(this, target);
        AddShield(target, caster, extra);
    }
    Register();
}

void GolemusShieldMaxHp::AddShield(Unit victim, KSkill::Caster caster, const Visitors& extra) {
    SpawnOn(EffectOnTarget, victim, true);
    Give(victim, caster, extra, lifetime_);
    OnShieldCreated(*this);
}

/// Breaks the unit's shield. The signature item does so even before the shield is used up.
void GolemusShieldMaxHp::Break(Unit unit) {
    if (!IsContains(unit)) return;
    const Ref<ICharacter> holder = unit;
    CreateShield::Break(holder);
    ShieldSystem& shields = ShieldManager::Instance().ShieldSystem;
    const auto isMine = [&](const ShieldRef& shield) {
        return shield->Target == holder && shield->CreateShieldAction.Get() == this;
    };
    const auto broken = std::ranges::find_if(shields.AllShields(), isMine);
    if (broken != shields.AllShields().end()) shields.RemoveShield(*broken);
}

void GolemusShieldMaxHp::ResetShield(Unit killer, Unit) {
    if (!killer || killer->IsDied() || !Owner) return;
    if (IsContains(killer)) {
        Refill(killer, Owner, extra_);
    } else {
        AddShield(killer, Owner, extra_);
    }
    OnShieldReset(*this);
}

void GolemusShieldMaxHp::Remove(KSkill::Caster caster, const Characters& targets, const Visitors& extra) {
    ShieldBasedOnMaxHp::Remove(caster, targets, extra);
    for (const Ref<ICharacter>& target : targets) kills_.Remove(this, target);
}
void GolemusShieldMaxHp::Reset() {
    kills_.Clear(this);
    ShieldBasedOnMaxHp::Reset();
}

// --- Ability "Granite Skin"

void GolemusAbility1::Initialize(AbilityController&) {
    hasShield_ = false;
    golemusShieldCache = nullptr;
    if (!Owner_) return Completed();
    defenseBonusTimer_ = Give(Owner_, Stat::Defense, percentDefenseBonusNoShield, 0, Kind::Buff);
    if (isAbilityLv3) blows_.AddOnce(this, Owner_);
    if (!createShieldConfig) return;
    createShieldConfig->OnShieldCreated.Remove<&GolemusAbility1::ShieldCreated>(this);
    createShieldConfig->OnShieldCreated.Add<&GolemusAbility1::ShieldCreated>(this);
    createShieldConfig->OnShieldBroken.Remove<&GolemusAbility1::ShieldBroken>(this);
    createShieldConfig->OnShieldBroken.Add<&GolemusAbility1::ShieldBroken>(this);
    RaiseShield();
}

void GolemusAbility1::RaiseShield() {
    createShieldConfig->Act(Owner_, {Owner_}, Owner_->GetPowerSpellFactor());
}
void GolemusAbility1::Resurrects(const Ref<ICharacter>&, const Ref<BaseCharacter>& unit, Vector2Int) {
    if (unit && unit == Owner_ && createShieldConfig) RaiseShield();
}

void GolemusAbility1::ShieldCreated(GolemusShieldMaxHp& shield) {
    hasShield_ = true;
    golemusShieldCache = &shield;
    OnGolemusShieldCreated(golemusShieldCache);
    defenseBonusTimer_->percent = percentDefenseBonusWithShield;
}
void GolemusAbility1::ShieldBroken(KSkill::CreateShield&, const Ref<ICharacter>& unit) {
    hasShield_ = false;
    OnGolemusShieldBroken(unit);
    defenseBonusTimer_->percent = percentDefenseBonusNoShield;
}

// Checks in every step, because some skills remove shields without raising OnShieldBroken.
void GolemusAbility1::DoUpdate(AbilityController&, float) {
    if (hasShield_ && Owner_ && !createShieldConfig->IsContains(Owner_))
        ShieldBroken(*createShieldConfig, Owner_);
}

void GolemusAbility1::StunAttacker(const Ref<ICharacter>& attacker, const Ref<ICharacter>&) {
    if (Random::Battle().Chance(percentStunAttacker) && attacker)
        attacker->DoStun(MakePooled<CCConst_>(stunDuration), this);
}

void GolemusAbility1::Exit(AbilityController&) {
    if (createShieldConfig) createShieldConfig->Reset();
    blows_.Clear(this);
    TakeBackAll();
}

}  // namespace talvenor
