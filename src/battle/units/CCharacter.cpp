#include "battle/units/CCharacter.h"

#include <algorithm>
#include <bit>

#include "battle/skills/EffectOnNormalAttack.h"
#include "battle/units/CharacterAttribute.h"
#include "engine/math/Numbers.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

CCharacter::CCharacter() = default;
CCharacter::~CCharacter() = default;

void CCharacter::SetPosition(Vector3 position) { GetTransform().SetPosition(position); }
Vector3 CCharacter::Position() const { return GetTransform().Position(); }
float CCharacter::Speed() const { return AttributeRef->movSpeed; }
float CCharacter::AttackRange() const { return AttributeRef->atkRange + AttackRangeExtra; }
void CCharacter::SetAttackRange(float range) {
    AttackRangeExtra = std::max(0.0f, range - AttributeRef->atkRange);
}

float CCharacter::CurrentHp() const { return static_cast<float>(AttributeRef->currentHP); }
void CCharacter::SetCurrentHp(float hp) { OnHpChanged(AttributeRef->currentHP, CeilToInt(hp)); }

int CCharacter::MaxHP() const {
    return SaturatedSum(AttributeRef->baseAttr.maxHP, TruncToInt(ExtraMaxHp.Calculate()));
}

void CCharacter::SetMaxHP(int hp) {
    int previous = AttributeRef->baseAttr.maxHP;
    AttributeRef->baseAttr.maxHP = hp;
    OnMaxHpChanged(previous, hp);
}

void CCharacter::OnMaxHpChanged(int previous, int current) {
    OnBaseMaxHpChanged(previous, current);
    OnMaxHPChanged(previous, current);
}

void CCharacter::OnBaseMaxHpChanged(int previous, int) {
    UpdateHpWhenMaxHpChanged(previous, AttributeRef->baseAttr.maxHP);
}

void CCharacter::UpdateHpWhenMaxHpChanged(int previous, int current) {
    if (previous < current) {
        SetCurrentHp(CurrentHp() + static_cast<float>(current - previous));
    } else if (CurrentHp() > static_cast<float>(current)) {
        SetCurrentHp(static_cast<float>(current));
    }
}

float CCharacter::CurrentHpPercent() const {
    int max = MaxHP();
    return max == 0 ? 0 : CurrentHp() / static_cast<float>(max) * 100;
}

void CCharacter::OnHpChanged(int previous, int current) {
    float percentBefore = CurrentHpPercent();
    AttributeRef->currentHP = std::min(MaxHP(), current);
    OnHPChange(this, previous, current);
    OnChangeHPPercent(this, percentBefore, CurrentHpPercent());
}

void CCharacter::JustReceiveHP(float amount) {
    AttributeRef->currentHP = SaturatedSum(AttributeRef->currentHP, CeilToInt(amount));
}

int CCharacter::PreprocessHP(float amount) { return TruncToInt(amount); }

float CCharacter::Fury() const { return static_cast<float>(AttributeRef->currentMana); }
void CCharacter::SetFury(float fury) {
    AttributeRef->currentMana = TruncToInt(fury);
    OnFuryChange();
}
int CCharacter::MaxFury() const { return AttributeRef->mana; }

bool CCharacter::IsTargetable() {
    return !IsDied() && !IsResurrectting() && !IsCantBeChosen() && !IsStasis();
}
bool CCharacter::BeTargetedByNormalAttack() { return !IsDied() && !IsResurrectting() && !IsStasis(); }

void CCharacter::DoUpdateCCTimer(float deltaTime) {
    if (!isInStates_) return;
    // Immunity to burns and damage over time is not counted down: it lasts until it is taken back.
    static constexpr CCValueType CCharacter::*kStates[] = {&CCharacter::Hex,
                                                           &CCharacter::Terrify,
                                                           &CCharacter::Immortal,
                                                           &CCharacter::Immune,
                                                           &CCharacter::Silent,
                                                           &CCharacter::Stun,
                                                           &CCharacter::Root,
                                                           &CCharacter::Taunt,
                                                           &CCharacter::Disarm,
                                                           &CCharacter::Ignored,
                                                           &CCharacter::Ghost,
                                                           &CCharacter::Mesmerize,
                                                           &CCharacter::AirBone,
                                                           &CCharacter::CantBeChosen,
                                                           &CCharacter::CantChangedPosition,
                                                           &CCharacter::ForceAttackTarget,
                                                           &CCharacter::Sleep,
                                                           &CCharacter::IgnoreAllDamage,
                                                           &CCharacter::IgnoreMagicDamage,
                                                           &CCharacter::Stasis};
    for (const auto state : kStates) (this->*state).DoUpdate(deltaTime);
    Stone.DoUpdate(deltaTime);
    isInStates_ = Stone.IsTrue() ||
                  std::ranges::any_of(kStates, [this](auto state) { return (this->*state).IsTrue(); });
}

static constexpr SoftCCValueType CCharacter::*kStacks[] = {&CCharacter::ExtraMovementSpeed,
                                                           &CCharacter::ExtraAttackDamge,
                                                           &CCharacter::ExtraCriticalRate,
                                                           &CCharacter::ExtraEvasion,
                                                           &CCharacter::ExtraLifeLeech,
                                                           &CCharacter::ExtraMagicRegsist,
                                                           &CCharacter::ExtraPhysicResist,
                                                           &CCharacter::ExtraDefense,
                                                           &CCharacter::ExtraRecovery,
                                                           &CCharacter::ExtraRecoveryBasedOnMissingHealth,
                                                           &CCharacter::ExtraRecoveryBasedOnMaxHp,
                                                           &CCharacter::ExtraPercentManaRecover,
                                                           &CCharacter::ExtraPercentDecreaseDamge,
                                                           &CCharacter::ExtraMaxHp,
                                                           &CCharacter::ExtraPercentHealingIsAmplified,
                                                           &CCharacter::ExtraPercentShieldingIsAmplified,
                                                           &CCharacter::ExtraPercentExtraCriticalDamage,
                                                           &CCharacter::ExtraPercentDamageDeal,
                                                           &CCharacter::ExtraResistDebuff,
                                                           &CCharacter::ExtraResistNegativeSoft,
                                                           &CCharacter::ExtraPercentDecreaseSkillDamage};

float CCharacter::File(SoftCCValueType& stat, const SoftToken& token, const Ref<Object>& source) {
    for (size_t i = 0; i < std::size(kStacks); ++i)
        if (&(this->*kStacks[i]) == &stat) changed_ |= 1u << i;
    const SoftToken filed = stat.AddSoft(token, source, this);
    OnModifySoft(stat, filed, source, this);
    return filed->Extra(stat.OriginValue);
}

void CCharacter::DoUpdateExtraAttribute(float deltaTime) {
    ExtraAttackSpeed.DoUpdate(deltaTime);
    if (ExtraAttackSpeed.Extra != OldAttackSpeed) {
        UpdateAttacking();
        OldAttackSpeed = ExtraAttackSpeed.Extra;
    }
    for (uint32_t left = changed_; left; left &= left - 1)
        (this->*kStacks[std::countr_zero(left)]).DoUpdate(deltaTime);
}

}  // namespace talvenor
