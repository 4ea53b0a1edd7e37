#include "heroes/abilities/Farah.h"

#include <algorithm>
#include <utility>

#include "battle/presentation/Shaker.h"
#include "battle/services/SkillDamage.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/units/BaseAIBehavior.h"
#include "battle/units/CCharacterManager.h"
#include "battle/values/TakeOutIf.h"
#include "engine/core/Pooled.h"

namespace talvenor {

DESCRIBE(FarahAbility1,
         MEMBERS(percentAtkSpeedFirstKill, percentAtkDameSecondKill, createShieldConfig, shieldEffectSettings,
                 buffAtkSpeedVfxSettings, buffDameVfxSettings));
DESCRIBE(FarahUltimateAbility,
         MEMBERS(zoneCheckInterval, zoneRange, isZoneIgnoreUntargetable, zoneDuration, percentAttackDebuff,
                 stunDuration, percentAttackSpeedBuff, syncDamageType, percentSyncDameByAtk,
                 syncDameVfxSettings, zoneVfxSettings, vfxOnStart, vfxOnDead, screenShakeOnLand,
                 isBlockReceiveMana));

static bool Holds(const Characters& units, const Ref<ICharacter>& unit) {
    return std::ranges::find(units, unit) != units.end();
}

// --- Ability "Counting"

void FarahAbility1::Initialize(AbilityController&) {
    currentKill_ = unbrokenShields_ = 0;
    if (!Owner_) return Completed();
    kills_.AddOnce(this, Owner_);
}

void FarahAbility1::Killed(const Ref<ICharacter>&, const Ref<ICharacter>&) {
    ++currentKill_;
    GiveShield();
    const auto forBattle = [](float percent) {
        return MakePooled<BuffConst_>(AbilityManager::TIME_BATTLE, percent, 0.0f);
    };
    if (currentKill_ == 2 && percentAtkDameSecondKill > 0) {
        SpawnOn(buffDameVfxSettings, Owner_);
        Owner_->Give(Stat::AttackDamage, forBattle(percentAtkDameSecondKill), this);
        if (!createShieldConfig) kills_.Clear(this);
    } else if (currentKill_ == 1 && percentAtkSpeedFirstKill > 0) {
        SpawnOn(buffAtkSpeedVfxSettings, Owner_);
        Owner_->Give(Stat::AttackSpeed, forBattle(percentAtkSpeedFirstKill), this);
        if (percentAtkDameSecondKill <= 0) kills_.Clear(this);
    }
}

void FarahAbility1::GiveShield() {
    if (!createShieldConfig || Owner_->IsDied()) return;
    const Ref<KSkill::CreateShield> shield = CopyForBattle(createShieldConfig);
    shields_.push_back(shield);
    shield->Act(Owner_, {Owner_}, {});
    shield->OnShieldBroken.Add<&FarahAbility1::ShieldBroken>(this);
    ++unbrokenShields_;
    if (shieldEffectSettings) shieldEffectSettings->InitChange(Owner_->GetTransform());
}

void FarahAbility1::ShieldBroken(KSkill::CreateShield& shield, const Ref<ICharacter>&) {
    shield.OnShieldBroken.Remove<&FarahAbility1::ShieldBroken>(this);
    if (--unbrokenShields_ == 0 && shieldEffectSettings) shieldEffectSettings->ForceStopAll();
}

void FarahAbility1::TurnOffVFX() {
    if (shieldEffectSettings) shieldEffectSettings->ForceStopAll();
}

void FarahAbility1::Exit(AbilityController&) {
    kills_.Clear(this);
    for (const Ref<KSkill::CreateShield>& shield : std::exchange(shields_, {})) {
        if (!shield) continue;
        shield->OnShieldBroken.Remove<&FarahAbility1::ShieldBroken>(this);
        shield->Reset();
        GiveBack(shield);
    }
    TurnOffVFX();
    TurnOff(buffAtkSpeedVfxSettings, buffDameVfxSettings);
}

// --- Ultimate "Ring of Sand"

void FarahUltimateAbility::Initialize(AbilityController&) {
    currentZoneDuration_ = 0;
    untilCheck_ = zoneCheckInterval;
    for (Characters* units : {&inZone_, &alreadyStunned_, &known_}) units->clear();
    if (!Owner_) return Completed();
    EndEarlierOnes();
    if (vfxOnStart) vfxOnStart->InitChange(Owner_->GetTransform());
    Shaker::Shake(screenShakeOnLand);
    const Ref<ICharacter> target = FindTarget();
    if (!target) return Completed();
    for (const Ref<ICharacter>& unit : CCharacterManager::Instance().CharactersInBoard())
        if (unit && unit->IdTeam() != Owner_->IdTeam()) known_.push_back(unit);
    zonePosition_ = target->Position();
    SpawnAt(zoneVfxSettings, zonePosition_);
    target->DoTaunt(MakePooled<CCValueTimer>(zoneDuration), Owner_);
    UpdateZone(true);
    if (isBlockReceiveMana) withoutFuryGain_.AddOnce(this, Owner_);
    Give(Owner_, Stat::AttackSpeed, percentAttackSpeedBuff, 0, Kind::Buff);
    blows_.AddOnce(this, Owner_);
    death_.AddOnce(this, Owner_);
}

void FarahUltimateAbility::EndEarlierOnes() {
    for (const Ref<AbilityController>& controller : AbilityManager::Instance().AllAbilityInGame) {
        if (!controller) continue;
        const auto other = controller->CurrentState().As<FarahUltimateAbility>();
        if (other && other.Get() != this && other->Owner_ == Owner_) other->Completed();
    }
}

Ref<ICharacter> FarahUltimateAbility::FindTarget() const {
    if (const Ref<ICharacter> chosen = BaseAIBehavior::AttackedBy(*Owner_)) return chosen;
    Characters near;
    FinderCharacter::FindDontIgnoreUnTargetable(Owner_, Owner_->Position(), Owner_->AttackRange(),
                                                RelationShip::Enemies, near);
    return near.empty() ? nullptr : FinderCharacter::FindNearestCharacter(Owner_->Position(), near);
}

void FarahUltimateAbility::UpdateZone(bool isStart) {
    const auto range = static_cast<float>(zoneRange);
    if (isZoneIgnoreUntargetable)
        FinderCharacter::FindAOECharacter(Owner_, zonePosition_, range, RelationShip::Enemies, found_);
    else
        FinderCharacter::FindDontIgnoreUnTargetable(Owner_, zonePosition_, range, RelationShip::Enemies,
                                                    found_);
    const auto hasLeft = [&](const Ref<ICharacter>& unit) { return !Holds(found_, unit); };
    TakeOutIf(inZone_, hasLeft, [&](const Ref<ICharacter>& unit) {
        TakeBack(unit);
        StunUnit(unit);
    });
    for (size_t i = 0; i < found_.size(); ++i)
        if (const Ref<ICharacter> unit = found_[i]; !Holds(inZone_, unit)) Enter(unit, isStart);
}

void FarahUltimateAbility::Enter(const Ref<ICharacter>& unit, bool isStart) {
    inZone_.push_back(unit);
    Give(unit, Stat::AttackSpeed, -percentAttackDebuff, 0, Kind::Debuff);
    if (!Holds(known_, unit)) return known_.push_back(unit);
    if (isStart || Holds(alreadyStunned_, unit)) return;
    alreadyStunned_.push_back(unit);
    StunUnit(unit);
}

void FarahUltimateAbility::StunUnit(const Ref<ICharacter>& unit) {
    if (unit && unit->IsAlive()) unit->DoStun(MakePooled<CCValueTimer>(stunDuration), this);
}

void FarahUltimateAbility::DoUpdate(AbilityController&, float deltaTime) {
    if (isCompleted_) return;
    currentZoneDuration_ += deltaTime;
    if (!Owner_ || currentZoneDuration_ >= zoneDuration) return Completed();
    if ((untilCheck_ -= deltaTime) > 0) return;
    untilCheck_ = zoneCheckInterval;
    UpdateZone(false);
}

void FarahUltimateAbility::Echo(const Ref<BaseCharacter>&, const Ref<BaseCharacter>&, BasicAttackData& attack,
                                const ResultDamaged&) {
    if (isCompleted_) return;
    const float damage = attack.dmgDealt * percentSyncDameByAtk / 100;
    for (const Ref<ICharacter>& unit : inZone_) {
        if (!unit || !unit->IsTargetable()) continue;
        SkillDamage::Deal(Owner_, unit, damage, syncDamageType);
        SpawnOn(syncDameVfxSettings, unit);
    }
}

void FarahUltimateAbility::Dead(const Ref<ICharacter>& farah) {
    if (vfxOnDead) vfxOnDead->InitChange(farah->GetTransform());
}

void FarahUltimateAbility::TurnOffVFX() {
    TurnOff(zoneVfxSettings);
    if (vfxOnStart) vfxOnStart->ForceStopAll();
    if (vfxOnDead) vfxOnDead->ForceStopAll();
}

void FarahUltimateAbility::Exit(AbilityController&) {
    TakeBackAll();
    withoutFuryGain_.Clear(this);
    blows_.Clear(this);
    death_.Clear(this);
    inZone_.clear();
    TurnOffVFX();
}

}  // namespace talvenor
