// What a hit does to a hero unit: reductions, shields, defence and resistances, the block, the HP, and who is
// told.

#include <algorithm>

#include "battle/presentation/Shaker.h"
#include "battle/services/DamageListeners.h"
#include "battle/services/KeppyMarkedManager.h"
#include "battle/services/LifeLeechSystem.h"
#include "battle/services/ShieldManager.h"
#include "battle/units/BaseCharacter.h"
#include "engine/math/Numbers.h"
#include "engine/math/Random.h"

namespace talvenor {
namespace {

using Attacker = const Ref<BaseCharacter>&;

int HpPercent(float hp, int maxHP) {
    return maxHP == 0 ? 0 : RoundHalfEven(hp / static_cast<float>(maxHP) * 100);
}

/// Returns false while a unit comes back to life, and for all units once the battle is decided.
bool IsVulnerable(const BaseCharacter& unit) { return !unit.IsResurrectting() && !unit.IsBattleDecided(); }

/// Returns what the victim's listeners, shields, defence and resistances leave of a hit.
int MitigateDamage(Attacker attacker, BaseCharacter& victim, DamagedHasVistior& damage,
                   IgnoreResistant ignore) {
    if (!IsVulnerable(victim)) return 0;
    if (attacker) damage.value_ = damage * attacker->PercentDamageDeal() / 100;
    victim.OnPrevCalculateTakeDamge(attacker, &victim, damage);
    float amount = static_cast<float>(
        victim.PreProcessTakeDamage(damage, damage.TypeOfDamaged, damage.IsCritical, attacker));
    damage.value_ = amount;
    if (amount <= 0) return 0;
    DamagedHasVistior left = ShieldManager::Instance().ShieldSystem.Calculated(attacker, &victim, damage);
    float absorbed = static_cast<float>(RoundHalfEven(amount - left));
    return victim.CalculateThroughResistance(amount - absorbed, damage.TypeOfDamaged, ignore);
}

bool IsBlockedDamaged(Attacker attacker, BaseCharacter& victim, const DamagedHasVistior& damage) {
    if (BaseCharacter::CantDodgeSkill(attacker, &victim)) return false;
    if (victim.IsIgnoreAllDamage()) return true;
    if (damage.TypeOfDamaged == DamageType::Magical && victim.IsIgnoreMagicDamage()) return true;
    int roll = Random::Battle().Int(1, 101);
    return victim.ChanceIgnoreCriticalDamaged > static_cast<float>(roll) && damage.IsCritical;
}

/// What a hit did to a unit.
struct Outcome {
    ResultDamaged result;
    int dealt = 0;       // also set if the hit was blocked, because the attacker gains as much from it
    bool kills = false;  // this hit killed the unit, not a handler before it
};

void LoseHp(Attacker attacker, BaseCharacter& victim, int before, Outcome& hit) {
    const bool hasLived = !victim.IsDied();
    victim.CalculateHpRest(attacker, hit.dealt);
    hit.kills = hasLived && victim.IsDied();
    victim.OnCurrentHPChange(&victim, before, TruncToInt(victim.CurrentHp()));
    victim.Count(&BaseCharacter::totalTakeDamage, hit.dealt);
    hit.result.Damaged = static_cast<float>(hit.dealt);
    hit.result.Status = EResultDamaged::Hit;
}

/// Takes a hit through the victim's protection to its HP, and raises the victim's events. The README tells
/// what handlers of each event may change.
Outcome Receive(Attacker attacker, BaseCharacter& victim, DamagedHasVistior damage, IgnoreResistant ignore) {
    Outcome hit{{0, damage.IsCritical, damage.TypeOfDamaged, EResultDamaged::Block}};
    hit.dealt = MitigateDamage(attacker, victim, damage, ignore);
    if (IsBlockedDamaged(attacker, victim, damage)) return hit;
    const int before = TruncToInt(victim.CurrentHp());
    damage.value_ = static_cast<float>(hit.dealt);
    if (damage.IsCritical) ListenCriticalDamageAble::Notify(attacker, &victim, hit.dealt);
    ModifyDamageBeforMinusHp().Notify(attacker, &victim, damage);
    NotifyDamage().Notify(attacker, &victim, damage);
    hit.dealt = TruncToInt(damage);
    victim.OnPrevCalculateHp(&victim, HpPercent(victim.CurrentHp(), victim.MaxHP()),
                             HpPercent(victim.CurrentHp() - damage, victim.MaxHP()));
    LoseHp(attacker, victim, before, hit);
    return hit;
}

/// Credits a hit to the attacker: its damage total, the effects that the victim answers with, and life leech.
void CreditHit(Attacker attacker, BaseCharacter& victim, int damage) {
    attacker->Count(&BaseCharacter::totalDealDamage, damage);
    victim.DoAffectWhenTakeDamge(&victim, attacker);
    LifeLeechSystem::BasicLeech(attacker, &victim, static_cast<float>(damage));
}

/// Credits damage over time and hits without events to the attacker: only a kill and the damage total.
void CreditHitWithoutEvents(Attacker attacker, BaseCharacter& victim, const Outcome& hit) {
    if (!attacker || hit.result.Status != EResultDamaged::Hit) return;
    if (hit.kills) attacker->OnKill(attacker, &victim);
    attacker->Count(&BaseCharacter::totalDealDamage, hit.dealt);
}

DamagedHasVistior Damage(float amount, DamageType type, bool isCritical) {
    DamagedHasVistior damage(amount, type);
    damage.IsCritical = isCritical;
    return damage;
}

}  // namespace

int BaseCharacter::PreProcessTakeDamage(float amount, DamageType type, bool critical, Attacker attacker) {
    int damage = CeilToInt(amount);
    OnCharacterReceiveDamage.Each([&](const auto& reduces) {
        damage = SaturatedSum(damage, -int64_t{reduces(amount, type, critical, attacker, this)});
        return true;
    });
    OnCharacterReceiveDamageAfter.Each([&](const auto& reduces) {
        damage = SaturatedSum(damage,
                              -int64_t{reduces(static_cast<float>(damage), type, critical, attacker, this)});
        return true;
    });
    OnRecalculateDamaged.Each([&](const auto& adds) {
        damage = SaturatedSum(damage, adds(amount, type, critical, attacker, this));
        return true;
    });
    OnCalculateDamageBeforeDecrease(attacker, damage);
    return SaturatedSum(damage,
                        -int64_t{FloorToInt(PercentDecreaseDamge() * static_cast<float>(damage) / 100)});
}

int BaseCharacter::CalculateThroughResistance(float amount, DamageType type, IgnoreResistant ignore) const {
    if (amount == 0) return 0;
    float factor = 1;
    if (type != DamageType::Pure && (ignore & IgnoreResistant::Defense) == IgnoreResistant::None) {
        float defense = Defense();
        float weighed = static_cast<float>(0.9 * static_cast<double>(amount));
        factor = defense >= 0 ? weighed / (amount + 3 * defense) : 2 - weighed / (amount - 3 * defense);
    }
    float resist = 0;
    if (type == DamageType::Physical && (ignore & IgnoreResistant::Physical) == IgnoreResistant::None)
        resist = PhysicResist() / 100;
    if (type == DamageType::Magical && (ignore & IgnoreResistant::Magical) == IgnoreResistant::None)
        resist = MagicResist() / 100;
    return std::max(0, CeilToInt(factor * amount * (1 - resist)));
}

int BaseCharacter::CalculateHpRest(Attacker attacker, int damage) {
    bool survives = IsImmortal() && !CantDodgeSkill(attacker, this);
    SetCurrentHp(std::clamp(CurrentHp() - static_cast<float>(damage), survives ? 1.0f : 0.0f,
                            static_cast<float>(std::max(1, MaxHP()))));
    return CeilToInt(CurrentHp());
}

int BaseCharacter::GetAbsorbDamaged(float amount) {
    SetCurrentHp(std::clamp(CurrentHp() - amount, IsImmortal() ? 1.0f : 0.0f,
                            static_cast<float>(std::max(1, MaxHP()))));
    return TruncToInt(amount);
}

ResultDamaged BaseCharacter::OnTakeDamage(float amount, float preMitigated, DamageType type, bool critical,
                                          Attacker attacker, float percentFury, IgnoreResistant ignore) {
    const Outcome hit = Receive(attacker, *this, Damage(amount, type, critical), ignore);
    if (hit.result.Status == EResultDamaged::Hit) Shaker::Shake(this);
    CalculateManaReceive(preMitigated);
    if (attacker) {
        attacker->OnManaReceiveWhenNormalAttackCompleted(hit.kills, percentFury);
        if (hit.kills) attacker->OnKill(attacker, this);
        CreditHit(attacker, *this, hit.dealt);
    }
    return hit.result;
}

ResultDamaged BaseCharacter::TakedBasicAttack_(const BasicAttackData& attack) {
    return OnTakeNormalAttackDamage(attack.dmgDealt, attack.dmgDealt, attack.dmgType, attack.isCritDmg,
                                    attack.attacker, attack.ManaReceivePercent, attack.ignoreResist);
}

ResultDamaged BaseCharacter::OnTakeNormalAttackDamage(float amount, float preMitigated, DamageType type,
                                                      bool critical, Attacker attacker, float percentFury,
                                                      IgnoreResistant ignore) {
    int reduced = std::max(0, CeilToInt((1 - PercentDecreaseDamageNormalAttack()) * amount));
    return OnTakeDamage(static_cast<float>(reduced), preMitigated, type, critical, attacker, percentFury,
                        ignore);
}

ResultDamaged BaseCharacter::OnTakeSkillDamage(float amount, float preMitigated, DamageType type,
                                               bool critical, Attacker attacker) {
    DamagedHasVistior told = Damage(amount, type, critical);
    OnTakeDameFromSkill(attacker, this, told);
    float reduced = amount * (1 - PercentDecreaseDamageFromSkill) * (1 - PercentDecreaseSkillDamage() / 100);
    return OnTakeDamage(reduced, preMitigated, type, critical, attacker, 0, IgnoreResistant::None);
}

ResultDamaged BaseCharacter::OnTakeDamageOverTime(float amount, float preMitigated, DamageType type,
                                                  Attacker attacker, bool isBurn) {
    DamagedHasVistior told(amount, type);
    OnTakeDameFromBurn(attacker, this, told);
    if (IsDontReceiveDameOverTime() || (isBurn && IsDontReceiveDameBurn()))
        return {amount, false, type, EResultDamaged::Block};
    float reduced =
        (amount - PercentDecreaseDameOverTime * amount) * (1 - PercentDecreaseSkillDamage() / 100);
    return OnTakeDamageBurn(reduced, preMitigated, type, false, attacker, IgnoreResistant::None);
}

ResultDamaged BaseCharacter::OnTakeDamageBurn(float amount, float preMitigated, DamageType type,
                                              bool critical, Attacker attacker, IgnoreResistant ignore) {
    const Outcome hit = Receive(attacker, *this, Damage(amount, type, critical), ignore);
    CalculateManaReceive(preMitigated);
    CreditHitWithoutEvents(attacker, *this, hit);
    return hit.result;
}

ResultDamaged BaseCharacter::OnTakeDamageLeoricSignatureCurse(float amount, DamageType type, bool critical,
                                                              Attacker attacker) {
    DamagedHasVistior told = Damage(amount, type, critical);
    OnTakeDameFromSkill(attacker, this, told);
    // The second decrease counts twice, because OnTakeDamagedIgnoreNotify applies it again.
    float reduced = (1 - PercentDecreaseDamageFromSkill) * (1 - PercentDecreaseSkillDamage() / 100) * amount;
    return OnTakeDamagedIgnoreNotify(reduced, type, critical, attacker, IgnoreResistant::None);
}

ResultDamaged BaseCharacter::OnTakeDamagedIgnoreNotify(float amount, DamageType type, bool critical,
                                                       Attacker attacker, IgnoreResistant ignore) {
    Outcome hit{{0, critical, type, EResultDamaged::Block}};
    if (!IsVulnerable(*this)) return hit.result;
    // Skips listeners and shields: only this decrease, defence and resistances lower the damage.
    const DamagedHasVistior damage =
        Damage((1 - PercentDecreaseSkillDamage() / 100) * amount, type, critical);
    hit.dealt = CalculateThroughResistance(static_cast<float>(TruncToInt(damage)), type, ignore);
    const int before = TruncToInt(CurrentHp());
    const int percentNow = TruncToInt(CurrentHpPercent());
    const int percentAfter = HpPercent(CurrentHp() - static_cast<float>(hit.dealt), MaxHP());
    OnPrevCalculateHp(this, percentNow, percentAfter);
    if (!IsBlockedDamaged(attacker, *this, damage)) {
        OnPrevCalculateHp(this, percentNow, percentAfter);
        LoseHp(attacker, *this, before, hit);
    }
    CreditHitWithoutEvents(attacker, *this, hit);
    return hit.result;
}

ResultDamaged BaseCharacter::TakeKeppyDamaged(float amount, DamageType type, bool critical,
                                              Attacker attacker) {
    DamagedHasVistior damage =
        Damage((1 - PercentDecreaseDamageFromSkill) * amount * (1 - PercentDecreaseSkillDamage() / 100), type,
               critical);
    OnTakeDameFromSkill(attacker, this, damage);  // unlike elsewhere, listeners may change the damage
    const Outcome hit = Receive(attacker, *this, damage, IgnoreResistant::None);
    if (attacker) {  // unlike other hits, it gives no fury
        if (hit.kills) attacker->OnKill(attacker, this);
        CreditHit(attacker, *this, hit.dealt);
    }
    return hit.result;
}

bool BaseCharacter::CantDodgeSkill(Attacker attacker, Attacker victim) {
    return KeppyMarkedManager::IsHitted(attacker, victim);
}

}  // namespace talvenor
