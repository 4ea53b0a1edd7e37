// How a hero unit lives through a battle: heals, regeneration, death and the way back from it.

#include <algorithm>
#include <utility>

#include "battle/Death.h"
#include "battle/GameManager.h"
#include "battle/presentation/Shaker.h"
#include "battle/services/RecoverySystem.h"
#include "battle/units/BaseCharacter.h"
#include "engine/draw/FlatFigure.h"
#include "engine/math/Numbers.h"
#include "engine/math/Random.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

void BaseCharacter::DoUpdate(float deltaTime) {
    DoUpdateCCTimer();
    AdvanceClock();
    if (!IsDied() && !IsGhosted() && !IsIntoStone() && !IsResurrectting()) DoRecoveryHp(deltaTime);
}

void BaseCharacter::DoRecoveryHp(float deltaTime) {
    if (recoverTimer >= 1) {
        RecoverySystem::Recover(this);
        recoverTimer = 0;
    }
    recoverTimer += deltaTime;
}

/// Returns the HP that amplified healing adds to a heal, or takes away. Grievous wounds may cancel a heal,
/// but never turn it into damage.
int BaseCharacter::PreprocessHP(float amount) {
    return CeilToInt(std::max(-100.0f, PercentHealingIsAmplified()) * amount / 100);
}

bool BaseCharacter::IsBattleDecided() const { return GameManager && GameManager->IsDecided(); }

void BaseCharacter::OnHpChanged(int previous, int current) {
    if (IsBattleDecided()) return;
    int extra = 0;
    if (int64_t heal = int64_t{current} - previous; heal >= 1 && !IsDied()) {
        const Ref<BaseCharacter> healer = std::exchange(healer_, nullptr).As<BaseCharacter>();
        (healer ? *healer : *this).Count(&BaseCharacter::totalHeal, heal);
        extra = PreprocessHP(static_cast<float>(heal));
    }
    current = SaturatedSum(current, extra);
    CCharacter::OnHpChanged(previous, current);
    if (current < 1) ImDead();
}

void BaseCharacter::BeginWithHealth(float share) {
    CCharacter::OnHpChanged(AttributeRef->currentHP, CeilToInt(share * static_cast<float>(MaxHP())));
}

void BaseCharacter::Count(int BaseCharacter::*total, int64_t amount) {
    this->*total = SaturatedSum(this->*total, amount);
    if (Maker) Maker->Count(total, amount);
}

void BaseCharacter::ImDead() {
    if (IsDied() || IsResurrectting()) return;
    if (OnResurrect) {  // a resurrection is pending: its effect owns the unit from here on
        SetIsResurrectting(true);
        OnResurrect(this);
        return;
    }
    Ghost.ClearCurrentStats();  // a ghost state from before the death, such as after a comeback, ends now
    OnPrevDead(this);
    SetIsDied(true);
    Death::Died(this);
}

void BaseCharacter::JustReceiveHP(float amount) {
    if (IsDied() || IsBattleDecided()) return;
    int before = AttributeRef->currentHP;
    AttributeRef->currentHP = SaturatedSum(before, CeilToInt(amount));
    OnHPChange(this, before, AttributeRef->currentHP);
    float max = static_cast<float>(std::max(1, MaxHP()));
    OnChangeHPPercent(this, static_cast<float>(before) * 100 / max, CurrentHp() * 100 / max);
}

void BaseCharacter::LocalShake() {
    const Ref<SceneObject> model = characterModel();
    if (!model || !model->IsShown()) return;
    shake_.Stop();
    shake_ = Run(Shake(model));
}

Routine BaseCharacter::Shake(Ref<SceneObject> model) {
    const Ref<FlatFigure> figure = model->Get<FlatFigure>();
    const float decay = DataShakeManger::Instance().Shake_Decay;
    static Random random;  // only for looks: it must not use up random numbers of the battle
    for (float intensity = DataShakeManger::Instance().Shake_Intensity; intensity > 0 && figure;
         intensity -= decay) {
        const Vector2 aside = random.InUnitCircle() * (0.3f * intensity);
        figure->tremble = {aside.x, 0, aside.y};
        co_await NextFrame();
    }
    if (figure) figure->tremble = kOrigin;
}

}  // namespace talvenor
