// The stats of the battle unit. A change for the worse can be refused by the debuff resistance, or be over as
// soon as it arrives by the resistance to negative changes; which stat asks which resistance is a rule of the
// game.

#include <algorithm>

#include "battle/units/CCharacter.h"
#include "battle/units/CharacterAttribute.h"
#include "engine/math/Numbers.h"
#include "engine/math/Random.h"

namespace talvenor {
namespace {

using Source = const Ref<Object>&;

float AtLeastZero(float x) { return std::max(0.0f, x); }

/// Over on arrival when the resistance to negative changes holds.
float FileResisted(CCharacter& unit, SoftCCValueType& stack, const SoftToken& token, Source source) {
    if (unit.IsBlockNegativeSoft(*token)) token->ForceEnd();
    return unit.File(stack, token, source);
}
/// The same, but filed first: what it answers is the full change.
float FileThenResist(CCharacter& unit, SoftCCValueType& stack, const SoftToken& token, Source source) {
    float change = unit.File(stack, token, source);
    if (unit.IsBlockNegativeSoft(*token)) token->ForceEnd();
    return change;
}
/// Refused altogether when the debuff resistance holds.
float FileUnlessBlocked(CCharacter& unit, SoftCCValueType& stack, const SoftToken& token, Source source) {
    return unit.IsBlockDebuff(*token) ? 0 : FileResisted(unit, stack, token, source);
}
float TakeBack(SoftCCValueType& stack, const SoftToken& token, Source source) {
    return stack ? stack.RemoveSoft(token, source) : 0;
}

}  // namespace

bool CCharacter::IsBlockNegativeSoft(const SoftCCValueTimer& token) const {
    if (Random::Battle().Float(0, 100) >= ResistNegativeSoft()) return false;
    if (token.IsConst()) return false;
    return token.percent < 0 || token.flatValue < 0 || token.kind == SoftCCValueTimer::Kind::Debuff;
}

bool CCharacter::IsBlockDebuff(const SoftCCValueTimer& token) const {
    if (token.kind == SoftCCValueTimer::Kind::DebuffConst || token.IsBuff()) return false;
    return Random::Battle().Float(0, 100) < ResistDebuff();
}

float CCharacter::AttackDamage() const {
    if (!ExtraAttackDamge) return static_cast<float>(AttributeRef->baseAttr.atkDamage);
    return AtLeastZero(OriginAttackDamge + ExtraAttackDamge.Calculate());
}
void CCharacter::SetAttackDamage(float value) {
    AttributeRef->baseAttr.atkDamage = TruncToInt(AtLeastZero(value));
}
float CCharacter::DoModifyAttackDamage(const SoftToken& token, Source source) {
    return FileUnlessBlocked(*this, ExtraAttackDamge, token, source);
}
float CCharacter::RemoveModifyAttackDamage(const SoftToken& token, Source source) {
    return TakeBack(ExtraAttackDamge, token, source);
}

float CCharacter::AttackSpeed() const {
    float speed = ExtraAttackSpeed ? OriginAttackSpeed + ExtraAttackSpeed.Calculate()
                                   : AttributeRef->WorkingAttackSpeed();
    return std::clamp(speed, 0.1f, 4.0f);
}
void CCharacter::SetAttackSpeed(float value) {
    value = AtLeastZero(value);
    OnAttackSpeedChanged(AttributeRef->baseAttr.atkSpeed, value);
    AttributeRef->baseAttr.atkSpeed = value;
}
float CCharacter::DoModifyAttackSpeed(const SoftToken& token, Source source) {
    return FileUnlessBlocked(*this, ExtraAttackSpeed, token, source);
}
float CCharacter::RemoveModifyAttackSpeed(const SoftToken& token, Source source) {
    UpdateAttacking();
    return TakeBack(ExtraAttackSpeed, token, source);
}
float CCharacter::PercentExtraAttackSpeed() const {
    return OriginAttackSpeed == 0 ? 1 : std::clamp(AttackSpeed() / OriginAttackSpeed, 0.0f, 1.0f);
}

float CCharacter::CriticalRate() const {
    return ExtraCriticalRate ? OriginCirticalRate + ExtraCriticalRate.Calculate()
                             : AttributeRef->baseAttr.criticalRate;
}
void CCharacter::SetCriticalRate(float value) {
    value = AtLeastZero(value);
    OnCriticalRateChanged(AttributeRef->baseAttr.criticalRate, value);
    AttributeRef->baseAttr.criticalRate = value;
}
float CCharacter::DoModifyCriticalRate(const SoftToken& token, Source source) {
    return FileThenResist(*this, ExtraCriticalRate, token, source);
}
float CCharacter::RemoveModifyCriticalRate(const SoftToken& token, Source source) {
    return TakeBack(ExtraCriticalRate, token, source);
}

float CCharacter::PercentExtraCriticalDamage() const {
    return percentExtraCriticalDamage + ExtraPercentExtraCriticalDamage.Calculate();
}
void CCharacter::SetPercentExtraCriticalDamage(float value) {
    percentExtraCriticalDamage = AtLeastZero(value);
}
float CCharacter::DoModifyPercentExtraCriticalDamage(const SoftToken& token, Source source) {
    return FileResisted(*this, ExtraPercentExtraCriticalDamage, token, source);
}
float CCharacter::RemovePercentExtraCriticalDamage(const SoftToken& token, Source source) {
    return TakeBack(ExtraPercentExtraCriticalDamage, token, source);
}

float CCharacter::Evasion() const { return std::min(60.0f, OriginEvasion + ExtraEvasion.Calculate()); }
void CCharacter::SetEvasion(float value) { AttributeRef->baseAttr.evasion = AtLeastZero(value); }
float CCharacter::DoModifyEvasion(const SoftToken& token, Source source) {
    return FileThenResist(*this, ExtraEvasion, token, source);
}
float CCharacter::RemoveModifyEvasion(const SoftToken& token, Source source) {
    TakeBack(ExtraEvasion, token, source);
    return 0;
}

float CCharacter::Defense() const {
    if (!ExtraDefense) return static_cast<float>(AttributeRef->baseAttr.defense);
    return OriginDefense + DeltaOriginDefense + ExtraDefense.Calculate();
}
void CCharacter::SetDefense(float value) { AttributeRef->baseAttr.defense = CeilToInt(AtLeastZero(value)); }
float CCharacter::DoModifyDefense(const SoftToken& token, Source source) {
    return FileThenResist(*this, ExtraDefense, token, source);
}
float CCharacter::RemoveModifyDefense(const SoftToken& token, Source source) {
    return TakeBack(ExtraDefense, token, source);
}

float CCharacter::PhysicResist() const {
    return ExtraPhysicResist ? OriginPhysicResist + ExtraPhysicResist.Calculate()
                             : AttributeRef->baseAttr.physicResist;
}
void CCharacter::SetPhysicResist(float value) { AttributeRef->baseAttr.physicResist = AtLeastZero(value); }
float CCharacter::DoModifyPhysicResist(const SoftToken& token, Source source) {
    return FileResisted(*this, ExtraPhysicResist, token, source);
}
float CCharacter::RemoveModifyPhysicResist(const SoftToken& token, Source source) {
    return TakeBack(ExtraPhysicResist, token, source);
}

float CCharacter::MagicResist() const {
    return ExtraMagicRegsist ? OriginMagicResist + ExtraMagicRegsist.Calculate()
                             : AttributeRef->baseAttr.magicResist;
}
void CCharacter::SetMagicResist(float value) { AttributeRef->baseAttr.magicResist = value; }
float CCharacter::DoModifyMagicResist(const SoftToken& token, Source source) {
    return FileUnlessBlocked(*this, ExtraMagicRegsist, token, source);
}
float CCharacter::RemoveModifyMagicResist(const SoftToken& token, Source source) {
    return TakeBack(ExtraMagicRegsist, token, source);
}

float CCharacter::LifeLeech() const {
    return ExtraLifeLeech ? AtLeastZero(OriginLifeLeech + ExtraLifeLeech.Calculate())
                          : AttributeRef->baseAttr.lifeLeech;
}
void CCharacter::SetLifeLeech(float value) { AttributeRef->baseAttr.lifeLeech = OriginLifeLeech = value; }
float CCharacter::DoModifyLifeLeech(const SoftToken& token, Source source) {
    return FileThenResist(*this, ExtraLifeLeech, token, source);
}
float CCharacter::RemoveModifyLifeLeech(const SoftToken& token, Source source) {
    return TakeBack(ExtraLifeLeech, token, source);
}

float CCharacter::Recovery() const {
    float maxHP = static_cast<float>(MaxHP());
    return OriginRecovery + ExtraRecovery.Calculate() +
           PercentRecoveryBasedOnMissingHealth() * AtLeastZero(maxHP - CurrentHp()) +
           PercentRecoveryBasedOnMaxHP() * maxHP;
}
void CCharacter::SetRecovery(float value) {
    AttributeRef->baseAttr.recovery = TruncToInt(value);
    OriginRecovery = value;
}
float CCharacter::DoModifyRecovery(const SoftToken& token, Source source) {
    return File(ExtraRecovery, token, source);
}
float CCharacter::RemoveModifyRecovery(const SoftToken& token, Source source) {
    return TakeBack(ExtraRecovery, token, source);
}

float CCharacter::PercentRecoveryBasedOnMissingHealth() const {
    return percentRecoveryBasedOnMissingHealth + ExtraRecoveryBasedOnMissingHealth.Calculate();
}
float CCharacter::DoModifyRecoveryBasedOnMissingHealth(const SoftToken& token, Source source) {
    return FileResisted(*this, ExtraRecoveryBasedOnMissingHealth, token, source);
}
float CCharacter::RemoveModifyRecoveryBasedOnMissingHealth(const SoftToken& token, Source source) {
    return TakeBack(ExtraRecoveryBasedOnMissingHealth, token, source);
}
float CCharacter::PercentRecoveryBasedOnMaxHP() const { return ExtraRecoveryBasedOnMaxHp.Calculate(); }
float CCharacter::DoModifyRecoveryBasedOnMaxHp(const SoftToken& token, Source source) {
    return FileResisted(*this, ExtraRecoveryBasedOnMaxHp, token, source);
}
float CCharacter::RemoveModifyRecoveryBasedOnMaxHp(const SoftToken& token, Source source) {
    return TakeBack(ExtraRecoveryBasedOnMaxHp, token, source);
}

float CCharacter::MovementSpeed() const { return AttributeRef->movSpeed + extraOnFoot_; }
void CCharacter::SetMovementSpeed(float value) {
    AttributeRef->movSpeed = AtLeastZero(value);
    OnMovementSpeed();
}
float CCharacter::DoModifyMovementSpeed(const SoftToken& token, Source source) {
    return File(ExtraMovementSpeed, token, source);
}
float CCharacter::RemoveModifyMovementSpeed(const SoftToken& token, Source source) {
    return TakeBack(ExtraMovementSpeed, token, source);
}
float CCharacter::PercentExtraMovementSpeed() const {
    return OriginMovement == 0 ? 1 : std::clamp(MovementSpeed() / OriginMovement, 0.0f, 1.0f);
}

float CCharacter::PercentManaRecover() const {
    return percentManaRecover + ExtraPercentManaRecover.Calculate();
}
void CCharacter::SetPercentManaRecover(float value) { percentManaRecover = AtLeastZero(value); }
float CCharacter::DoModifyPercentManaRegen(const SoftToken& token, Source source) {
    return File(ExtraPercentManaRecover, token, source);
}
float CCharacter::RemoveModifyPercentManaRegen(const SoftToken& token, Source source) {
    return TakeBack(ExtraPercentManaRecover, token, source);
}

float CCharacter::DoModifyExtraMaxHp(const SoftToken& token, Source source) {
    return File(ExtraMaxHp, token, source);
}
float CCharacter::RemoveModifyExtraMaxHp(const SoftToken& token, Source source) {
    return TakeBack(ExtraMaxHp, token, source);
}

float CCharacter::PercentDamageDeal() const {
    return OriginPercentDamageDeal + ExtraPercentDamageDeal.Calculate();
}
void CCharacter::SetPercentDamageDeal(float value) {  // tells its listeners; the stat itself keeps its origin
    value = AtLeastZero(value);
    OnPercentDamageDealChange(prevPercentDamageDeal, value);
    prevPercentDamageDeal = value;
}
float CCharacter::DoModifyPercentDamageDeal(const SoftToken& token, Source source) {
    return FileUnlessBlocked(*this, ExtraPercentDamageDeal, token, source);
}
float CCharacter::RemoveModifyPercentDamageDeal(const SoftToken& token, Source source) {
    return TakeBack(ExtraPercentDamageDeal, token, source);
}

float CCharacter::PercentDecreaseDamge() const {
    return OriginPercentDecreaseDamge + ExtraPercentDecreaseDamge.Calculate();
}
void CCharacter::SetPercentDecreaseDamge(float value) { OriginPercentDecreaseDamge = AtLeastZero(value); }
float CCharacter::DoModifyPercentDecreaseDamge(const SoftToken& token, Source source) {
    return FileUnlessBlocked(*this, ExtraPercentDecreaseDamge, token, source);
}
float CCharacter::RemoveModifyPercentDecreaseDamge(const SoftToken& token, Source source) {
    return TakeBack(ExtraPercentDecreaseDamge, token, source);
}

float CCharacter::PercentDecreaseSkillDamage() const {
    return OriginPercentDecreaseSkillDamage + ExtraPercentDecreaseSkillDamage.Calculate();
}
void CCharacter::SetPercentDecreaseSkillDamage(float value) {
    OriginPercentDecreaseSkillDamage = AtLeastZero(value);
}
float CCharacter::DoModifyPercentDecreaseSkillDamage(const SoftToken& token, Source source) {
    return File(ExtraPercentDecreaseSkillDamage, token, source);
}
float CCharacter::RemoveModifyPercentDecreaseSkillDamage(const SoftToken& token, Source source) {
    return TakeBack(ExtraPercentDecreaseSkillDamage, token, source);
}

float CCharacter::PercentHealingIsAmplified() const {
    return percentHealingIsAmplified + ExtraPercentHealingIsAmplified.Calculate();
}
float CCharacter::DoModifyPercentHealingIsAmplified(const SoftToken& token, Source source) {
    return FileResisted(*this, ExtraPercentHealingIsAmplified, token, source);
}
float CCharacter::RemoveModifyPercentHealingIsAmplified(const SoftToken& token, Source source) {
    return TakeBack(ExtraPercentHealingIsAmplified, token, source);
}

float CCharacter::PercentShieldingIsAmplified() const {
    return percentShieldingIsAmplified + ExtraPercentShieldingIsAmplified.Calculate();
}
float CCharacter::DoModifyPercentShieldingIsAmplified(const SoftToken& token, Source source) {
    return FileResisted(*this, ExtraPercentShieldingIsAmplified, token, source);
}
float CCharacter::RemoveModifyPercentShieldingIsAmplified(const SoftToken& token, Source source) {
    return TakeBack(ExtraPercentShieldingIsAmplified, token, source);
}

float CCharacter::DoModifyResistDebuff(const SoftToken& token, Source source) {
    return FileResisted(*this, ExtraResistDebuff, token, source);
}
float CCharacter::RemoveModifyResistDebuff(const SoftToken& token, Source source) {
    return TakeBack(ExtraResistDebuff, token, source);
}
float CCharacter::DoModifyResistNegativeSoft(const SoftToken& token, Source source) {
    return File(ExtraResistNegativeSoft, token, source);
}
float CCharacter::RemoveModifyResistNegativeSoft(const SoftToken& token, Source source) {
    return TakeBack(ExtraResistNegativeSoft, token, source);
}

bool CCharacter::IsExistModifyPercentMana(const SoftToken& token, Source source) const {
    return ExtraPercentManaRecover && ExtraPercentManaRecover.IsExists(token, source);
}
bool CCharacter::IsExisModifyAttackSpeed(const SoftToken& token, Source source) const {
    return ExtraAttackSpeed && ExtraAttackSpeed.IsExists(token, source);
}
bool CCharacter::IsExistModifyPercentDamageDeal(const SoftToken& token, Source source) const {
    return ExtraPercentDamageDeal && ExtraPercentDamageDeal.IsExists(token, source);
}

}  // namespace talvenor
