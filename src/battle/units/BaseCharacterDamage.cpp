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

/// How a hit differs from a mere loss of HP.
enum HitTrait : uint8_t {
    kMeetsShields = 1,   // listeners, damage reductions and shields can lower it
    kFeedsVictim = 2,    // gives the victim fury
    kFeedsAttacker = 4,  // gives the attacker fury, and shakes the victim
    kIsAnswered = 8,     // effects of the victim answer it, and the attacker leeches life
};
constexpr int kFull = kMeetsShields | kFeedsVictim | kFeedsAttacker | kIsAnswered;

DamagedHasVistior Record(const Hit& hit, float amount) {
    DamagedHasVistior damage(amount, hit.type);
    damage.IsCritical = hit.isCritical;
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

ResultDamaged BaseCharacter::Take(const Hit& hit, float amount, int traits) {
    const Ref<BaseCharacter>& attacker = hit.attacker;
    DamagedHasVistior damage = Record(hit, amount);
    ResultDamaged result{0, hit.isCritical, hit.type, EResultDamaged::Block};
    const auto warn = [&] {
        OnPrevCalculateHp(this, HpPercent(CurrentHp(), MaxHP()), HpPercent(CurrentHp() - damage, MaxHP()));
    };

    // 1. The victim's protection
    int dealt = 0;
    if (traits & kMeetsShields) {
        dealt = MitigateDamage(attacker, *this, damage, hit.ignored);
    } else {
        if (!IsVulnerable(*this)) return result;
        dealt = CalculateThroughResistance(static_cast<float>(TruncToInt(damage)), hit.type, hit.ignored);
        damage.value_ = static_cast<float>(dealt);
        warn();  // already now, so that the victim can still block it
    }

    // 2. Its HP
    const bool isBlocked = IsBlockedDamaged(attacker, *this, damage);
    bool kills = false;
    if (!isBlocked) {
        const int before = TruncToInt(CurrentHp());
        damage.value_ = static_cast<float>(dealt);
        if (traits & kMeetsShields) {
            if (damage.IsCritical) ListenCriticalDamageAble::Notify(attacker, this, dealt);
            ModifyDamageBeforMinusHp().Notify(attacker, this, damage);
            NotifyDamage().Notify(attacker, this, damage);
            dealt = TruncToInt(damage);
        }
        warn();
        const bool hasLived = !IsDied();
        CalculateHpRest(attacker, dealt);
        kills = hasLived && IsDied();  // and no handler before it
        OnCurrentHPChange(this, before, TruncToInt(CurrentHp()));
        Count(&BaseCharacter::totalTakeDamage, dealt);
        result.Damaged = static_cast<float>(dealt);
        result.Status = EResultDamaged::Hit;
        if (traits & kFeedsAttacker) Shaker::Shake(this);
    }

    // 3. What both gain. An attacker gains as much from an attack or a skill that was blocked.
    if (traits & kFeedsVictim) CalculateManaReceive(hit.amount);
    if (!attacker) return result;
    if (traits & kFeedsAttacker) attacker->OnManaReceiveWhenNormalAttackCompleted(kills, hit.percentFury);
    if (kills) attacker->OnKill(attacker, this);
    if (!isBlocked || traits & kIsAnswered) attacker->Count(&BaseCharacter::totalDealDamage, dealt);
    if (traits & kIsAnswered) {
        DoAffectWhenTakeDamge(this, attacker);
        LifeLeechSystem::BasicLeech(attacker, this, static_cast<float>(dealt));
    }
    return result;
}

ResultDamaged BaseCharacter::OnTakeDamage(const Hit& hit) { return Take(hit, hit.amount, kFull); }

ResultDamaged BaseCharacter::OnTakeNormalAttackDamage(const Hit& hit) {
    const int lowered = std::max(0, CeilToInt((1 - PercentDecreaseDamageNormalAttack()) * hit.amount));
    return Take(hit, static_cast<float>(lowered), kFull);
}

ResultDamaged BaseCharacter::TakedBasicAttack_(const BasicAttackData& attack) {
    return OnTakeNormalAttackDamage({.amount = attack.dmgDealt,
                                     .type = attack.dmgType,
                                     .isCritical = attack.isCritDmg,
                                     .attacker = attack.attacker,
                                     .percentFury = attack.ManaReceivePercent,
                                     .ignored = attack.ignoreResist});
}

float BaseCharacter::LowerSkillDamage(float amount) const {
    return amount * (1 - PercentDecreaseDamageFromSkill) * (1 - PercentDecreaseSkillDamage() / 100);
}

ResultDamaged BaseCharacter::OnTakeSkillDamage(const Hit& hit) {
    DamagedHasVistior told = Record(hit, hit.amount);
    OnTakeDameFromSkill(hit.attacker, this, told);
    return Take(hit, LowerSkillDamage(hit.amount), kFull);
}

ResultDamaged BaseCharacter::TakeKeppyDamaged(const Hit& hit) {
    DamagedHasVistior damage = Record(hit, LowerSkillDamage(hit.amount));
    OnTakeDameFromSkill(hit.attacker, this, damage);  // unlike elsewhere, listeners may change the damage
    return Take(hit, damage, kMeetsShields | kIsAnswered);
}

ResultDamaged BaseCharacter::OnTakeDamageOverTime(const Hit& hit, bool isBurn) {
    DamagedHasVistior told = Record(hit, hit.amount);
    OnTakeDameFromBurn(hit.attacker, this, told);
    if (IsDontReceiveDameOverTime() || (isBurn && IsDontReceiveDameBurn()))
        return {hit.amount, false, hit.type, EResultDamaged::Block};
    const float lowered =
        (hit.amount - PercentDecreaseDameOverTime * hit.amount) * (1 - PercentDecreaseSkillDamage() / 100);
    return Take(hit, lowered, kMeetsShields | kFeedsVictim);
}

ResultDamaged BaseCharacter::OnTakeDamagedIgnoreNotify(const Hit& hit) {
    return Take(hit, (1 - PercentDecreaseSkillDamage() / 100) * hit.amount, 0);
}

ResultDamaged BaseCharacter::OnTakeDamageLeoricSignatureCurse(Hit hit) {
    DamagedHasVistior told = Record(hit, hit.amount);
    OnTakeDameFromSkill(hit.attacker, this, told);
    hit.amount = LowerSkillDamage(hit.amount);
    return OnTakeDamagedIgnoreNotify(hit);  // applies PercentDecreaseSkillDamage a second time
}

bool BaseCharacter::CantDodgeSkill(Attacker attacker, Attacker victim) {
    return KeppyMarkedManager::IsHitted(attacker, victim);
}

}  // namespace talvenor
