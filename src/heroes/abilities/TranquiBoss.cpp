#include "heroes/abilities/TranquiBoss.h"

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/services/ShieldManager.h"
#include "battle/services/SkillDamage.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/AIController.h"
#include "engine/core/Pooled.h"
#include "engine/math/Random.h"
#include "foundation/UtcTime.h"
#include "heroes/abilities/HeroHelpers.h"
#include "model/config/ConfigEvent.h"
#include "model/events/GameEventType.h"

namespace talvenor {

DESCRIBE(TranquiBossAbility1,
         MEMBERS(percentDameByMaxHp, damageType, duration, damageInterval, abilityVfxSettings));
DESCRIBE(StormBlow, MEMBERS(percentNormalAttackDame, totalLightningStrikes, lightningStrikeDamageConfig));
DESCRIBE(TranquiBossAbility2,
         MEMBERS(duration, percentDecreaseDame, blow, isLightningDuplicate, shield, shieldVfx));
DESCRIBE(TranquiBossNormalAttackAction, MEMBERS(blow, isLightningDuplicate));
DESCRIBE(TranquiBossAuraAction, MEMBERS(percentReduceDamageDeal));

// --- Ultimate "Bound by Thunder"

void TranquiBossAbility1::Initialize(AbilityController&) {
    bound_.clear();
    lastDealDameTime_ = timerDuration_ = duration;
    if (!Owner_) return Completed();
    for (const Ref<ICharacter>& unit : LivingEnemies(*Owner_)) Bind(unit);
    Drain();
}

void TranquiBossAbility1::Bind(const Ref<ICharacter>& unit) {
    unit->DoDisarm(MakePooled<CCValueTimer>(duration), this);
    unit->DoRoot(MakePooled<CCValueTimer>(duration), this);
    KSkill::BreakShield::BreakAllShields(unit);
    bound_.push_back({unit, unit->IsRooted()});
    SpawnOn(abilityVfxSettings, unit, false, 0, duration);
}

void TranquiBossAbility1::Drain() {
    std::erase_if(bound_,
                  [](const Bound& each) { return !each.unit || (each.isHeld && !each.unit->IsRooted()); });
    for (const auto& [unit, isHeld] : bound_) {
        if (!unit) continue;
        const float damage = static_cast<float>(unit->MaxHP()) * percentDameByMaxHp / 100;
        SkillDamage::DealExactly(Owner_, unit, damage * SkillDamage::Factor(Owner_, unit.As<BaseCharacter>()),
                                 damageType);
    }
}

void TranquiBossAbility1::DoUpdate(AbilityController&, float deltaTime) {
    if (isCompleted_) return;
    timerDuration_ -= deltaTime;
    if (timerDuration_ <= 0 || !Owner_) return Completed();
    if (timerDuration_ > lastDealDameTime_ - damageInterval) return;
    lastDealDameTime_ -= damageInterval;
    Drain();
}

// --- Lightning

void StormBlow::Strike(const Ref<BaseCharacter>& boss, BasicAttackData& attack, bool mayStrikeTwice) const {
    attack.dmgDealt = percentNormalAttackDame * attack.dmgDealt / 100;
    Characters fresh = LivingEnemies(*boss), struck;
    if (fresh.empty()) return;
    const Ref<KSkill::Action> strike = lightningStrikeDamageConfig;
    bool isFreshNext = true;
    for (int strikes = totalLightningStrikes; strikes > 0 && strike; --strikes) {
        const bool isFresh = isFreshNext && !fresh.empty();
        if (!isFresh && !mayStrikeTwice) return;
        Characters& from = isFresh ? fresh : struck;
        if (from.empty()) continue;
        const auto at = from.begin() + Random::Battle().Int(0, static_cast<int>(from.size()));
        const Ref<ICharacter> unit = *at;
        from.erase(at);
        strike->Act(boss, {unit}, {});
        if (unit->IsAlive()) (isFresh ? struck : fresh).push_back(unit);
        isFreshNext = isFresh || !struck.empty();
    }
}

// --- Ability "Storm Shield"

void TranquiBossAbility2::Initialize(AbilityController&) {
    currentShieldTimer_ = duration;
    if (!Owner_) return Completed();
    SpawnOn(shieldVfx, Owner_, false, 0, duration);
    blockBurnTimer_ = MakePooled<CCValueTimer>(duration);
    Owner_->DoDontReceiveDameBurn(blockBurnTimer_, this);
    Give(Owner_, Stat::DamageReduction, 0, percentDecreaseDame, Kind::Buff, duration);
    if (shield) {
        shield->Start(Owner_, {Owner_}, {});
        shield->OnShieldBroken.Add<&TranquiBossAbility2::ShieldUsedUp>(this);
    }
    ShieldManager::Instance()
        .ShieldSystem.OnSomeoneShieldBroken.Add<&TranquiBossAbility2::OnSomeoneShieldBroken>(this);
    OnNormalAttackCaching_.AddAll(Owner_->OnNormalAttackWhenHit);
    Owner_->OnNormalAttackWhenHit.Clear();
    blows_.AddOnce(this, Owner_);
}

void TranquiBossAbility2::OnNormalAttackWhenHit(const Ref<BaseCharacter>&, const Ref<BaseCharacter>&,
                                                BasicAttackData& attack) {
    if (!isCompleted_) blow.Strike(Owner_, attack, isLightningDuplicate);
}

void TranquiBossAbility2::DoUpdate(AbilityController&, float deltaTime) {
    if (isCompleted_) return;
    currentShieldTimer_ -= deltaTime;
    if (!Owner_ || currentShieldTimer_ <= 0) return Completed();
    if (shield) shield->DoUpdate(Owner_, {Owner_}, deltaTime, {});
}

void TranquiBossAbility2::OnSomeoneShieldBroken(const Ref<ICharacter>& unit) {
    if (unit != Owner_) return;
    RemoveTranquiShield();
    Completed();
}

void TranquiBossAbility2::RemoveTranquiShield() {
    if (!blockBurnTimer_) return;
    TurnOffVFX();
    blows_.Clear(this);
    const CCToken block = std::exchange(blockBurnTimer_, nullptr);
    ShieldManager::Instance()
        .ShieldSystem.OnSomeoneShieldBroken.Remove<&TranquiBossAbility2::OnSomeoneShieldBroken>(this);
    if (shield) {
        shield->OnShieldBroken.Remove<&TranquiBossAbility2::ShieldUsedUp>(this);
        shield->Reset();
    }
    TakeBackAll();
    if (Owner_) {
        Owner_->RemoveDontReceiveDameBurn(block, this);
        Owner_->OnNormalAttackWhenHit.AddAll(OnNormalAttackCaching_);
    }
    OnNormalAttackCaching_.Clear();
}

// --- Every blow

void TranquiBossNormalAttackAction::CopyParts() {
    blow.lightningStrikeDamageConfig = CopyForBattle(blow.lightningStrikeDamageConfig);
}

void TranquiBossNormalAttackAction::Act(KSkill::Caster caster, const Characters&, const Visitors&) {
    if (const Ref<BaseCharacter> boss = caster.As<BaseCharacter>()) blows_.AddOnce(this, boss);
}

// --- Ability "Heavy Air"

int TranquiBossAuraAction::GetBossPhaseIndex() {
    const ConfigEventRecord* event = ConfigEvent::GetEvent(GameEventType::WorldBoss);
    const DateTime now = UtcTime::Now();
    if (!event || now <= event->dtActiveAt) return -1;
    const int64_t days = (now - event->dtActiveAt).ticks / TimeSpan::kPerDay;
    return static_cast<int>(days / period % highestPhase);
}

EClass TranquiBossAuraAction::GetCounterClassesByPhase(int phaseIndex) {
    switch (phaseIndex) {
        case 0:
            return EClass::Warlock | EClass::Mech;
        case 1:
            return EClass::Knight | EClass::Assassin;
        case 2:
            return EClass::Mech | EClass::Mage;
        case 3:
            return EClass::Warrior | EClass::Ranger;
        default:
            return EClass::None;
    }
}

void TranquiBossAuraAction::Act(KSkill::Caster caster, const Characters&, const Visitors&) {
    Reset();
    Owner_ = caster.As<BaseCharacter>();
    if (!Owner_ || !GameManager::instance) return;
    counterClasses_ = GetCounterClassesByPhase(GetBossPhaseIndex());
    ChessManager& roster = *GameManager::instance->heroesManager;
    for (const Ref<AIController>& unit : roster.listHeroOnBoard)
        if (unit) OnCharacterAddedToBoard(unit->Character());
    roster.OnCharacterAddedToBoard.Add<&TranquiBossAuraAction::OnCharacterAddedToBoard>(this);
}

void TranquiBossAuraAction::OnCharacterAddedToBoard(const Ref<BaseCharacter>& unit) {
    if (!unit || !Owner_ || unit->IdTeam() == Owner_->IdTeam() || !unit->IsAlive()) return;
    if ((unit->Classes() & counterClasses_) != unit->Classes()) return;
    weakened_.Add(unit, Stat::DamageDealt,
                  MakePooled<DeBuffConst_>(AbilityManager::TIME_BATTLE, 0.0f, -percentReduceDamageDeal),
                  this);
}

void TranquiBossAuraAction::Reset() {
    weakened_.TakeBackAll();
    if (GameManager::instance)
        GameManager::instance->heroesManager->OnCharacterAddedToBoard
            .Remove<&TranquiBossAuraAction::OnCharacterAddedToBoard>(this);
}

}  // namespace talvenor
