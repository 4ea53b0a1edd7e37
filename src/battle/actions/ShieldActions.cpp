#include "battle/actions/ShieldActions.h"

#include <algorithm>
#include <cmath>

#include "battle/presentation/VFXSettings.h"
#include "battle/services/HealingSystem.h"
#include "battle/services/ShieldManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/units/BaseCharacter.h"

namespace talvenor::KSkill {
namespace {

float MaxHpOf(Caster caster) {
    const Ref<ICharacter> unit = caster.As<ICharacter>();
    return unit ? static_cast<float>(unit->MaxHP()) : 0;
}

}  // namespace

// --- CreateShield

void CreateShield::Act(Caster caster, const Characters& targets, const Visitors& extra) {
    remaining_.clear();
    created_.clear();
    Owner = caster;
    currentOverTime = 0;
    lifetime_ = TimeExsist.Accept(extra);
    if (targets.empty()) return;
    for (size_t i = 0; i < targets.size(); ++i) {
        const Ref<ICharacter> target = targets[i];
        if (!target) continue;
        RemoveVfx(target);
        AddShield(target, caster, extra);
    }
    Register();
}

void CreateShield::Register() {
    auto& running = ShieldManager::Instance().ShieldAction;
    if (std::ranges::find(running, Ref<CreateShield>(this)) == running.end()) running.emplace_back(this);
}

void CreateShield::AddShield(Unit victim, Caster caster, const Visitors& extra) {
    SpawnOn(EffectOnTarget, victim, true, 0, lifetime_);
    Give(victim, caster, extra, lifetime_);
}

float CreateShield::AmountFor(Unit victim, Caster caster, const Visitors& extra) {
    return CalculateFlatValueFromAttribute(caster, extra) * (1 + victim->PercentShieldingIsAmplified() / 100);
}

void CreateShield::Refill(Unit victim, Caster caster, const Visitors& extra) {
    const float amount = remaining_[victim] = AmountFor(victim, caster, extra);
    for (const ShieldRef& shield : ShieldManager::Instance().ShieldSystem.AllShields())
        if (shield->Target == victim && shield->CreateShieldAction.Get() == this) shield->Amount = amount;
    ShieldManager::Instance().Recalculate(victim);
}

const ShieldRef& CreateShield::Give(Unit victim, Caster caster, const Visitors& extra, float seconds) {
    const float amount = AmountFor(victim, caster, extra);
    ShieldRef shield =
        ShieldManager::CreateTimer(victim, caster.As<ICharacter>(), amount, damageType, seconds);
    shield->CreateShieldAction = this;
    shield->Func.Add<&CreateShield::Absorb>(this);
    shield->Break.Add<&CreateShield::BrokenByAttack>(this);
    shield->Expire.Add<&CreateShield::Expire>(this);
    remaining_[victim] = amount;
    ShieldManager::Instance().ShieldSystem.Listen(shield);
    return created_.emplace_back(std::move(shield));
}

float CreateShield::Absorb(Shield&, Unit, Unit victim, DamagedHasVistior& hit) {
    float* owed = remaining_.Find(victim);
    if (!owed || !EDamageType::IsBlocked(damageType, hit.TypeOfDamaged)) return 0;
    const float share = std::min<float>(hit, *owed);
    if (hit < *owed) *owed -= hit;
    OnAbsorbed(victim, share);
    return std::ceil(share);
}

void CreateShield::Expire(Shield& shield) {
    if (remaining_.Contains(shield.Target)) BeBroken(shield.Target);
}

void CreateShield::Break(Unit unit) {
    OnShieldBroken(*this, unit);
    BeBroken(unit);
}
void CreateShield::BeBroken(Unit unit) {
    const Ref<ICharacter> victim = unit;  // a copy, because `unit` may refer to a key of `remaining_`
    remaining_.Remove(victim);
    RemoveVfx(victim);
}

void CreateShield::DoUpdate(Caster, const Characters&, float deltaTime, const Visitors&) {
    if (currentOverTime >= lifetime_) {
        ClearAllShield();
        Completed();
    }
    currentOverTime += deltaTime;
}

void CreateShield::ClearAllShield() {
    // This object will be reused, so the old shields must not call it any more.
    for (const ShieldRef& shield : created_) {
        shield->Amount = 0;
        shield->Func.Remove<&CreateShield::Absorb>(this);
        shield->Break.Remove<&CreateShield::BrokenByAttack>(this);
        shield->Expire.Remove<&CreateShield::Expire>(this);
    }
    created_.clear();
    remaining_.clear();
    if (ShieldManager::HasInstance())
        std::erase(ShieldManager::Instance().ShieldAction, Ref<CreateShield>(this));
    TurnOff(EffectOnTarget);
}

void CreateShield::Remove(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) remaining_.Remove(target);
}

void CreateShield::Reset() {
    ClearAllShield();
    currentOverTime = 0;
    IsCompleted = false;
}

void CreateShield::IncreaseValueToShield(float share) {
    std::erase_if(created_, [&](const ShieldRef& shield) {
        if (!shield->IsValid()) return false;
        float* owed = remaining_.Find(shield->Target);
        if (!owed) return true;
        shield->IncreaseShieldValue(share);
        *owed += *owed * share;
        return false;
    });
}

void CreateShield::Strengthen(Unit unit, float amount) {
    float* owed = remaining_.Find(unit);
    const auto shield = std::ranges::find_if(
        created_, [&](const ShieldRef& each) { return each->Target == unit && each->IsValid(); });
    if (!owed || shield == created_.end()) return;
    *owed += amount;
    (*shield)->Amount += amount;
    ShieldManager::Instance().Recalculate(unit);
}

void CreateShield::RemoveVfx(const Characters& units) {
    for (const Ref<ICharacter>& unit : units) RemoveVfx(unit);
}
void CreateShield::RemoveVfx(Unit unit) {
    if (EffectOnTarget && unit) EffectOnTarget->RemoveFrom(unit->GetTransform());
}

// --- What a shield is worth

float ShieldBasedOnMaxHp::CalculateFlatValueFromAttribute(Caster caster, const Visitors& extra) {
    return PercentBasedOnMaxHP.Accept(extra) * MaxHpOf(caster);
}
float ShieldHealByDame::CalculateFlatValueFromAttribute(Caster caster, const Visitors& extra) {
    return AttackOf(caster) * percentBasedOnCasterAttackDamage.Accept(extra) / 100;
}
float BuffShield::CalculateFlatValueFromAttribute(Caster caster, const Visitors& extra) {
    const Ref<ICharacter> unit = caster.As<ICharacter>();
    const float defense = unit ? unit->Defense() : 0;
    return AttackOf(caster) * PercentBasedOnCasterAttackDamage.Accept(extra) / 100 +
           flatDamage.Accept(extra) + defense * PercentBasedOnCasterDefense.Accept(extra) / 100;
}
float ShieldMaxHpExtra::CalculateFlatValueFromAttribute(Caster caster, const Visitors& extra) {
    if (!caster.As<ICharacter>()) return 0;
    const auto company = static_cast<float>(Around(*caster, *caster).size());
    return (PercentBasedOnMaxHP.Accept(extra) + ExtraPerUnit.Accept(extra) * company) * MaxHpOf(caster);
}

// --- Stronger with units around

Characters ShieldMaxHpExtra::Around(const IAbilityExecuter& caster, const IEntity& middle) const {
    Characters found;
    FinderCharacter::FindDontcareTargetable(caster.IdTeam(), middle.Position(), static_cast<float>(Range),
                                            relationShip, found);
    return found;
}

void ShieldMaxHpExtra::Act(Caster caster, const Characters& targets, const Visitors& extra) {
    remaining_.clear();
    currentOverTime = 0;
    caster_ = caster;
    for (size_t i = 0; i < targets.size(); ++i)
        if (const Ref<ICharacter> target = targets[i]) AddShield(target, caster, extra);
    Register();
}

void ShieldMaxHpExtra::AddShield(Unit victim, Caster caster, const Visitors& extra) {
    SpawnOn(EffectOnTarget, victim, true);
    Give(victim, caster, extra, TimeExsist);
}

void ShieldMaxHpExtra::Break(Unit unit) {
    const Ref<ICharacter> victim = unit;
    OnShieldBreak(victim);
    CreateShield::Break(victim);
    if (!SubAction || isBreaked_ || !victim || !caster_) return;
    isBreaked_ = true;
    const Ref<ICharacter> caster = caster_.As<ICharacter>();
    for (const Ref<ICharacter>& target : Around(*caster_, *victim)) {
        if (target == caster || target == victim) continue;
        Ref<Action> action = CopyForBattle(SubAction);
        running_.push_back(action);
        action->Act(caster_, {target}, caster ? caster->GetPowerSpellFactor() : Visitors());
    }
}

void ShieldMaxHpExtra::DoUpdate(Caster, const Characters&, float deltaTime, const Visitors&) {
    if (currentOverTime >= TimeExsist) {
        const auto shielded = remaining_;
        for (const auto& [unit, _] : shielded) Break(unit);
        ClearAllShield();
        Completed();
    }
    currentOverTime += deltaTime;
}

void ShieldMaxHpExtra::Reset() {
    CreateShield::Reset();
    isBreaked_ = false;
    if (!IsEndSubWhenEndSkill) return;
    for (const Ref<Action>& action : std::exchange(running_, {}))
        if (action) action->Reset();
}

// --- Heals for what it absorbs

void ShieldHealByDame::OnAbsorbed(Unit victim, float share) {
    const Ref<ICharacter> healer = Owner.As<ICharacter>();
    if (healer && percentHealFromDame > 0)
        HealingSystem::Heal(healer, {victim}, share * percentHealFromDame / 100, {}, 0);
}

// --- BreakShield

void BreakShield::Act(Caster caster, const Characters& targets, const Visitors& extra) {
    if (caster) SpawnAt(EffectBreak, caster->Position());
    if (_SubAction) _SubAction->Act(caster, targets, extra);
    for (size_t i = 0; i < targets.size(); ++i) BreakAllShields(Ref<ICharacter>(targets[i]));
}

void BreakShield::BreakAllShields(const Ref<ICharacter>& unit) {
    ShieldManager& shields = ShieldManager::Instance();
    for (const Ref<CreateShield>& action : shields.ShieldAction)
        if (action) action->BeBroken(unit);
    shields.ShieldSystem.RemoveAllShieldOfCharacter(unit);
}

}  // namespace talvenor::KSkill

namespace talvenor {
using namespace KSkill;
DESCRIBE(CreateShield, MEMBERS(damageType, EffectOnTarget, TimeExsist));
DESCRIBE(ShieldBasedOnMaxHp, Extends<CreateShield>(), MEMBERS(PercentBasedOnMaxHP));
DESCRIBE(ShieldMaxHpExtra, Extends<ShieldBasedOnMaxHp>(),
         MEMBERS(ExtraPerUnit, Range, relationShip, SubAction, IsEndSubWhenEndSkill));
DESCRIBE(ShieldHealByDame, Extends<CreateShield>(),
         MEMBERS(percentBasedOnCasterAttackDamage, percentHealFromDame));
DESCRIBE(BuffShield, Extends<CreateShield>(),
         MEMBERS(PercentBasedOnCasterAttackDamage, PercentBasedOnCasterDefense, flatDamage));
DESCRIBE(BreakShield, MEMBERS(EffectBreak, _SubAction));
}  // namespace talvenor
