#include <algorithm>

#include "battle/units/CCharacter.h"
#include "battle/units/CharacterAttribute.h"
#include "engine/math/Numbers.h"
#include "engine/math/Random.h"

namespace talvenor {
namespace {

using Source = const Ref<Object>&;

float AtLeastZero(float x) { return std::max(0.0f, x); }

/// Which resistances can stop a negative change of a stat. The debuff resistance refuses the change. The
/// resistance to negative changes ends it as it arrives.
enum class Stopped : uint8_t {
    kNever,
    kOnArrival,
    kOnceFiled,  // on arrival as well, but Give returns the full change
    kByBoth,
};

constexpr struct {
    Stat stat;
    std::string_view name;  // in skill assets
    Stopped stopped;
} kRules[] = {
    {Stat::AttackDamage, "ModifyAttackDamage", Stopped::kByBoth},
    {Stat::AttackSpeed, "ModifyAttackSpeed", Stopped::kByBoth},
    {Stat::CriticalRate, "ModifyCriticalRate", Stopped::kOnceFiled},
    {Stat::CriticalDamage, "ModifyPercentExtraCriticalDamage", Stopped::kOnArrival},
    {Stat::Evasion, "ModifyEvasion", Stopped::kOnceFiled},
    {Stat::Defense, "ModifyDefense", Stopped::kOnceFiled},
    {Stat::PhysicResist, "ModifyPhysicResist", Stopped::kOnArrival},
    {Stat::MagicResist, "ModifyMagicResist", Stopped::kByBoth},
    {Stat::LifeLeech, "ModifyLifeLeech", Stopped::kOnceFiled},
    {Stat::Recovery, "ModifyRecovery", Stopped::kNever},
    {Stat::RecoveryOfMissingHP, "ModifyRecoveryBasedOnMissingHealth", Stopped::kOnArrival},
    {Stat::RecoveryOfMaxHP, "ModifyRecoveryBasedOnMaxHp", Stopped::kOnArrival},
    {Stat::MovementSpeed, "ModifyMovementSpeed", Stopped::kNever},
    {Stat::FuryGain, "ModifyPercentManaRegen", Stopped::kNever},
    {Stat::MaxHP, "ModifyExtraMaxHp", Stopped::kNever},
    {Stat::DamageDealt, "ModifyPercentDamageDeal", Stopped::kByBoth},
    {Stat::DamageReduction, "ModifyPercentDecreaseDamge", Stopped::kByBoth},
    {Stat::SkillDamageReduction, "ModifyPercentDecreaseSkillDamage", Stopped::kNever},
    {Stat::Healing, "ModifyPercentHealingIsAmplified", Stopped::kOnArrival},
    {Stat::Shielding, "ModifyPercentShieldingIsAmplified", Stopped::kOnArrival},
    {Stat::DebuffResistance, "ModifyResistDebuff", Stopped::kOnArrival},
    {Stat::NegativeResistance, "ModifyResistNegativeSoft", Stopped::kNever},
};
using Rule = std::remove_cvref_t<decltype(kRules[0])>;
static_assert(std::size(kRules) == kStats && std::ranges::is_sorted(kRules, {}, &Rule::stat));

}  // namespace

std::optional<Stat> FindStat(std::string_view name) {
    const Rule* rule = std::ranges::find(kRules, name, &Rule::name);
    return rule == std::end(kRules) ? std::nullopt : std::optional(rule->stat);
}

float CCharacter::Give(Stat stat, const SoftToken& token, Source source) {
    const Stopped stopped = kRules[static_cast<size_t>(stat)].stopped;
    const auto resist = [&] {
        if (IsBlockNegativeSoft(*token)) token->ForceEnd();
    };
    if (stopped == Stopped::kByBoth && IsBlockDebuff(*token)) return 0;
    if (stopped == Stopped::kByBoth || stopped == Stopped::kOnArrival) resist();
    SoftCCValueType& changes = Changes(stat);
    const SoftToken filed = changes.AddSoft(token, source, this, clock_, stat);
    OnModifySoft(filed);
    const float by = filed->Extra(changes.OriginValue);
    if (stopped == Stopped::kOnceFiled) resist();
    return by;
}

void CCharacter::TakeBack(Stat stat, const SoftToken& token, Source source) {
    if (stat == Stat::AttackSpeed) UpdateAttacking();
    Changes(stat).RemoveSoft(token, source);
}

void CCharacter::Restart(SoftToken token, Source source) {
    token->ResetTimer();
    OnResetSoft(token, source, this);
}

bool CCharacter::IsBlockNegativeSoft(const SoftCCValueTimer& token) const {
    if (!Random::Battle().Chance(ResistNegativeSoft())) return false;
    if (token.IsConst()) return false;
    return token.percent < 0 || token.flatValue < 0 || token.kind == SoftCCValueTimer::Kind::Debuff;
}

bool CCharacter::IsBlockDebuff(const SoftCCValueTimer& token) const {
    if (token.kind == SoftCCValueTimer::Kind::DebuffConst || token.IsBuff()) return false;
    return Random::Battle().Chance(ResistDebuff());
}

float CCharacter::AttackDamage() const {
    if (!Changes(Stat::AttackDamage)) return static_cast<float>(AttributeRef->baseAttr.atkDamage);
    return AtLeastZero(OriginAttackDamge + Extra(Stat::AttackDamage));
}
void CCharacter::SetAttackDamage(float value) {
    AttributeRef->baseAttr.atkDamage = TruncToInt(AtLeastZero(value));
}

void CCharacter::SetAttackSpeed(float value) {
    value = AtLeastZero(value);
    OnAttackSpeedChanged(AttributeRef->baseAttr.atkSpeed, value);
    AttributeRef->baseAttr.atkSpeed = value;
}
float CCharacter::PercentExtraAttackSpeed() const {
    return OriginAttackSpeed == 0 ? 1 : std::clamp(AttackSpeed() / OriginAttackSpeed, 0.0f, 1.0f);
}

float CCharacter::CriticalRate() const {
    return Changes(Stat::CriticalRate) ? OriginCirticalRate + Extra(Stat::CriticalRate)
                                       : AttributeRef->baseAttr.criticalRate;
}
void CCharacter::SetCriticalRate(float value) {
    value = AtLeastZero(value);
    OnCriticalRateChanged(AttributeRef->baseAttr.criticalRate, value);
    AttributeRef->baseAttr.criticalRate = value;
}

float CCharacter::PercentExtraCriticalDamage() const {
    return percentExtraCriticalDamage + Extra(Stat::CriticalDamage);
}
void CCharacter::SetPercentExtraCriticalDamage(float value) {
    percentExtraCriticalDamage = AtLeastZero(value);
}

float CCharacter::Evasion() const {
    return std::min(BaseAttribute::kMaxEvasion, OriginEvasion + Extra(Stat::Evasion));
}
void CCharacter::SetEvasion(float value) { AttributeRef->baseAttr.evasion = AtLeastZero(value); }

float CCharacter::Defense() const {
    if (!Changes(Stat::Defense)) return static_cast<float>(AttributeRef->baseAttr.defense);
    return OriginDefense + DeltaOriginDefense + Extra(Stat::Defense);
}
void CCharacter::SetDefense(float value) { AttributeRef->baseAttr.defense = CeilToInt(AtLeastZero(value)); }

float CCharacter::PhysicResist() const {
    return Changes(Stat::PhysicResist) ? OriginPhysicResist + Extra(Stat::PhysicResist)
                                       : AttributeRef->baseAttr.physicResist;
}
void CCharacter::SetPhysicResist(float value) { AttributeRef->baseAttr.physicResist = AtLeastZero(value); }

float CCharacter::MagicResist() const {
    return Changes(Stat::MagicResist) ? OriginMagicResist + Extra(Stat::MagicResist)
                                      : AttributeRef->baseAttr.magicResist;
}
void CCharacter::SetMagicResist(float value) { AttributeRef->baseAttr.magicResist = value; }

float CCharacter::LifeLeech() const {
    return Changes(Stat::LifeLeech) ? AtLeastZero(OriginLifeLeech + Extra(Stat::LifeLeech))
                                    : AttributeRef->baseAttr.lifeLeech;
}
void CCharacter::SetLifeLeech(float value) { AttributeRef->baseAttr.lifeLeech = OriginLifeLeech = value; }

float CCharacter::Recovery() const {
    float maxHP = static_cast<float>(MaxHP());
    return OriginRecovery + Extra(Stat::Recovery) +
           PercentRecoveryBasedOnMissingHealth() * AtLeastZero(maxHP - CurrentHp()) +
           PercentRecoveryBasedOnMaxHP() * maxHP;
}
void CCharacter::SetRecovery(float value) {
    AttributeRef->baseAttr.recovery = TruncToInt(value);
    OriginRecovery = value;
}

float CCharacter::PercentRecoveryBasedOnMissingHealth() const {
    return percentRecoveryBasedOnMissingHealth + Extra(Stat::RecoveryOfMissingHP);
}
float CCharacter::PercentRecoveryBasedOnMaxHP() const { return Extra(Stat::RecoveryOfMaxHP); }

float CCharacter::MovementSpeed() const { return AttributeRef->movSpeed + extraSpeedLastStep_; }
void CCharacter::SetMovementSpeed(float value) {
    AttributeRef->movSpeed = AtLeastZero(value);
    OnMovementSpeed();
}
float CCharacter::PercentExtraMovementSpeed() const {
    return OriginMovement == 0 ? 1 : std::clamp(MovementSpeed() / OriginMovement, 0.0f, 1.0f);
}

float CCharacter::PercentManaRecover() const { return percentManaRecover + Extra(Stat::FuryGain); }
void CCharacter::SetPercentManaRecover(float value) { percentManaRecover = AtLeastZero(value); }

float CCharacter::PercentDamageDeal() const { return OriginPercentDamageDeal + Extra(Stat::DamageDealt); }
void CCharacter::SetPercentDamageDeal(float value) {  // only tells listeners: the stat itself doesn't change
    value = AtLeastZero(value);
    OnPercentDamageDealChange(prevPercentDamageDeal, value);
    prevPercentDamageDeal = value;
}

float CCharacter::PercentDecreaseDamge() const {
    return OriginPercentDecreaseDamge + Extra(Stat::DamageReduction);
}
void CCharacter::SetPercentDecreaseDamge(float value) { OriginPercentDecreaseDamge = AtLeastZero(value); }

float CCharacter::PercentDecreaseSkillDamage() const {
    return OriginPercentDecreaseSkillDamage + Extra(Stat::SkillDamageReduction);
}
void CCharacter::SetPercentDecreaseSkillDamage(float value) {
    OriginPercentDecreaseSkillDamage = AtLeastZero(value);
}

float CCharacter::PercentHealingIsAmplified() const {
    return percentHealingIsAmplified + Extra(Stat::Healing);
}

float CCharacter::PercentShieldingIsAmplified() const {
    return percentShieldingIsAmplified + Extra(Stat::Shielding);
}

}  // namespace talvenor
