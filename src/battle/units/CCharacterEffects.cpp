// Effects that skills put on the battle unit: skill power, effects around normal attacks, cleanses, healing.

#include <algorithm>
#include <string>

#include "battle/hud/HUDTextManager.h"
#include "battle/services/ShieldManager.h"
#include "battle/skills/EffectOnNormalAttack.h"
#include "battle/units/BaseCharacter.h"
#include "battle/units/CCharacter.h"
#include "engine/core/Filtered.h"
#include "engine/math/Numbers.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {
namespace {

using HitEffects = PooledList<CCharacter::HitEffect>;

bool RemoveFrom(HitEffects& effects, const CCharacter::HitEffect& effect) {
    auto at = std::ranges::find(effects, effect);
    if (at == effects.end()) return false;
    effects.erase(at);
    return true;
}

/// Walks a list that its own effects may change, and drops those that have completed.
template <class Visit>
void Walk(HitEffects& effects, Visit&& visit) {
    for (size_t i = 0; i < effects.size();) {
        CCharacter::HitEffect effect = effects[i];
        if (effect->IsCompleted()) {
            effects.erase(effects.begin() + i);
            continue;
        }
        visit(effect);
        ++i;
    }
}

}  // namespace

void CCharacter::AddUpgradePowerSpell(const Ref<Object>& source,
                                      const std::shared_ptr<UpgradePowerSpell>& upgrade) {
    if (source.GetIdentity() == kNobody) return;
    std::shared_ptr<UpgradePowerSpell>& stored = MappingUpgradePowerSpell[source];
    if (!stored || stored->CompareTo(upgrade.get()) >= 0) stored = upgrade;
    RebuildPowerModifiers();
}

void CCharacter::RemoveUPgradePowerSpell(const Ref<Object>& source,
                                         const std::shared_ptr<UpgradePowerSpell>& upgrade) {
    std::shared_ptr<UpgradePowerSpell>* stored = MappingUpgradePowerSpell.Find(source);
    if (!stored || *stored != upgrade) return;
    MappingUpgradePowerSpell.Remove(source);
    RebuildPowerModifiers();
}

void CCharacter::AddAnotherModifier(const Ref<IVisitor>& modifier) {
    anotherModifier_.push_back(modifier);
    RebuildPowerModifiers();
}

void CCharacter::ClearPowerModifiers() {
    MappingUpgradePowerSpell.clear();
    anotherModifier_.clear();
    RebuildPowerModifiers();
}

std::vector<std::shared_ptr<UpgradePowerSpell>> CCharacter::PowerSpells() const {
    std::vector<std::shared_ptr<UpgradePowerSpell>> upgrades;
    for (const auto& [source, upgrade] : MappingUpgradePowerSpell) upgrades.push_back(upgrade);
    return upgrades;
}

void CCharacter::RebuildPowerModifiers() {
    static uint32_t last = 1;
    powerVersion_ = ++last;
    powerSpellFactor_ = anotherModifier_;
    for (const auto& [source, upgrade] : MappingUpgradePowerSpell) {
        const Visitors& modifier = upgrade->Modifier();
        powerSpellFactor_.insert(powerSpellFactor_.end(), modifier.begin(), modifier.end());
    }
}

bool CCharacter::RemoveAffectWhenTakeDamge(const HitEffect& effect) {
    return RemoveFrom(AffectWhenTakeDamge, effect);
}
bool CCharacter::EffectOnCasterWhenAttack_RemoveEffect(const HitEffect& effect) {
    return RemoveFrom(EffectOnCasterWhenAttack, effect);
}
bool CCharacter::RemoveEffect(const HitEffect& effect) { return RemoveFrom(EffectsOnNormalAttack, effect); }

void CCharacter::DoAffectWhenTakeDamge(const Ref<ICharacter>& caster, const Ref<ICharacter>& attacker) {
    Walk(AffectWhenTakeDamge, [&](const HitEffect& effect) {
        if (effect->IsTrigger()) effect->DoAct(caster, {attacker}, {});
    });
}

void CCharacter::EffectOnCasterWhenAttack_DoEffectOnNormalAttack(const Ref<ICharacter>& caster,
                                                                 const Ref<ICharacter>& target) {
    Walk(EffectOnCasterWhenAttack, [&](const HitEffect& effect) {
        if (!effect->IsTrigger()) return;
        effect->DoAct(caster, {target}, {});
        effect->IncreaseAmountCounter();
    });
}

void CCharacter::DoIncreaseCounterOnCasterAttack() {
    Walk(EffectOnCasterWhenAttack, [](const HitEffect& effect) { effect->DoIncreaseCounter(); });
}

void CCharacter::GetEffectOnNormalAttack(PooledList<HitEffect>& carried) {
    Walk(EffectsOnNormalAttack, [&](const HitEffect& effect) {
        if (!effect->IsTrigger()) return;
        carried.push_back(effect);
        effect->IncreaseAmountCounter();
    });
}

void CCharacter::DoIncreaseCounterOnNormalAttack() {
    Walk(EffectsOnNormalAttack, [](const HitEffect& effect) { effect->DoIncreaseCounter(); });
}

/// The stats that both cleanses reset. Others, such as maximum HP, movement speed and defence, keep their
/// changes.
static constexpr Stat kCleansed[] = {Stat::AttackDamage, Stat::AttackSpeed,     Stat::CriticalRate,
                                     Stat::PhysicResist, Stat::MagicResist,     Stat::LifeLeech,
                                     Stat::Evasion,      Stat::DamageReduction, Stat::Recovery,
                                     Stat::DamageDealt,  Stat::Healing,         Stat::Shielding};

void CCharacter::RemovePositiveEffect() {
    for (const Stat stat : kCleansed) Changes(stat).RemovePositive();
    Immortal.RemovePositive();
}

void CCharacter::RemoveNegativeEffect() {
    RemoveNegativeStates();
    for (const Stat stat : kCleansed) Changes(stat).RemoveNegative();
}

float CCharacter::ReceiveHp(const Ref<ICharacter>& caster, float amount, float percentToShield) {
    healer_ = caster;
    const float offered = ReceiveBuffHP(amount, percentToShield);
    healer_ = nullptr;
    return offered;
}

float CCharacter::ReceiveBuffHP(float amount, float percentToShield) {
    if (IsDied()) return 0;
    float offered =
        Filtered(PreReceiveHp, static_cast<float>(FloorToInt(amount)), Ref<ICharacter>(this), amount);
    if (!(offered > 0)) return offered;

    float before = CurrentHp();
    float gain = std::min(offered, static_cast<float>(MaxHP()) - before);
    SetCurrentHp(before + gain);
    float after = CurrentHp();
    OnAbsorbHP(after - before, offered);

    if (float overflow = offered - gain; overflow > 0) {
        OnConvertHpToShield(this, this, overflow);
        if (percentToShield > 0) {
            float base = overflow * percentToShield / 100;
            ShieldManager::AddInstanceShield(
                this, this, FloorToInt(base * (PercentShieldingIsAmplified() / 100 + 1)), DamageType::All);
            if (FloorToInt(base) >= 1)
                HUDTextManager::SpawnHUDText(HUDTextType::ABSORB, std::to_string(FloorToInt(base)),
                                             Position());
        }
    }
    // Some skills also heal machines that are hidden inside a great one.
    if (gain > 0 && Owner().IsShown())
        HUDTextManager::SpawnHUDText(HUDTextType::HEAL, std::to_string(FloorToInt(after - before)),
                                     Position());
    return offered;
}

void CCharacter::ClearAllCallback() {
    auto clear = [](auto&... events) { (events.Clear(), ...); };
    clear(OnKill, OnKilled, OnSleep, OnSilent, OnRoot, OnStun, OnTaunt, OnMesmer, OnHex, OnTauntVictim,
          OnHPChange, OnPrevCalculateHp, OnRealDead, OnPrevDead, OnUseSkill, WhenAttackHit, OnReborn,
          OnSwitchTarget, OnResurrect, OnTakeDameByMeleeAttack, PreReceiveHp, PrevExecuteManaChange,
          OnReceiveNormalAttack, OnPrevCalculateTakeDamge, OnTakeDameFromSkill, OnCriticalNormalAttack,
          OnDodgeNormalAttack, OnStone, OnStasis, OnEndStone, OnEndStasis, OnConvertHpToShield,
          OnBlockCCByImmune, FBlockCC, OnAfterReceiveCC);
}

}  // namespace talvenor
