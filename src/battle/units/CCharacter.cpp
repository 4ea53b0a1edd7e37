#include "battle/units/CCharacter.h"

#include <algorithm>

#include "battle/GameManager.h"
#include "battle/board/BoardGeometryHexagon.h"
#include "battle/skills/EffectOnNormalAttack.h"
#include "battle/units/CharacterAttribute.h"
#include "engine/math/Numbers.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

CCharacter::~CCharacter() = default;

void CCharacter::SetPosition(Vector3 position) { GetTransform().SetPosition(position); }
Vector2Int CCharacter::CellBelow() const {
    const Vector3 place = Position();
    if (place != seenAt_) cellBelow_ = BoardGeometryHexagon::KGridFromPoint(seenAt_ = place);
    return cellBelow_;
}
void CCharacter::SetAttackRange(float range) {
    AttackRangeExtra = std::max(0.0f, range - AttributeRef->atkRange);
}

void CCharacter::SetCurrentHp(float hp) { OnHpChanged(AttributeRef->currentHP, CeilToInt(hp)); }

int CCharacter::MaxHP() const {
    return SaturatedSum(AttributeRef->baseAttr.maxHP, TruncToInt(Extra(Stat::MaxHP)));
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
    if (previous < current) {  // a higher maximum doesn't count as healing
        CCharacter::OnHpChanged(AttributeRef->currentHP,
                                SaturatedSum(AttributeRef->currentHP, int64_t{current} - previous));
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
    if (const GameManager* battle = GameManager::instance.Get(); battle && battle->IsDecided()) return;
    AttributeRef->currentMana = TruncToInt(fury);
    OnFuryChange();
}
int CCharacter::MaxFury() const { return AttributeRef->mana; }

void CCharacter::SetIsDied(bool died) {
    isDead_ = died;
    // Moves of dead units aren't counted, because these units only sink into the ground.
    GetTransform().SetMoveCounter(died ? nullptr : &ChangeCounter::Total());
    changeCounter.Raise();
}

}  // namespace talvenor
