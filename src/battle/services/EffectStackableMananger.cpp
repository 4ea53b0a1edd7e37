#include "battle/services/EffectStackableMananger.h"

#include "battle/presentation/EffectBehaviour.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/CCharacter.h"
#include "battle/values/BetweenBattles.h"
#include "engine/math/Numbers.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

static const ClearedBetweenBattles<&EffectStackableMananger::Clear> clearedStacks;

void EffectStackable_::DoUpdate(float deltaTime) {
    if (IsOverTime()) return;
    CurrentTime_ += deltaTime;
    if (IsOverTime()) OverTimeExecute();
}

void EffectStackable_::ReApply() {
    CurrentTime_ = 0;
    IncreaseStack();
}

int DecreaseDefenseStackable::ValueInstead() const {
    return RoundHalfEven(PercentPerStack * static_cast<float>(CurrentAmount_));
}

void DecreaseDefenseStackable::DoApply() {
    CurrentAmount_ = 0;
    CurrentTime_ = 0;
    DecreaseDefense_ = MakePooled<SoftCCValueTimer>(TimeExist, 0.0f, 0.0f);
    victim->Give(Stat::Defense, DecreaseDefense_, owner.As<Object>());
    if (Ref<SceneObject> effect = SpawnOn(Vfx, victim)) VfxIngame_ = effect->Get<EffectBehaviour>();
    IncreaseStack();
}

void DecreaseDefenseStackable::IncreaseStack() {
    if (!DecreaseDefense_) return;
    if (CurrentAmount_ < Amount) {
        ++CurrentAmount_;
        DecreaseDefense_->percent = -(PercentPerStack * static_cast<float>(CurrentAmount_));
    }
    CurrentTime_ = 0;
    DecreaseDefense_->ResetTimer();
    if (VfxIngame_) VfxIngame_->Reset();
}

void DecreaseDefenseStackable::OverTimeExecute() {
    if (!victim) return;
    victim->TakeBack(Stat::Defense, DecreaseDefense_, owner.As<Object>());
    if (Vfx) Vfx->RemoveFrom(victim->GetTransform());
}

void EffectStackableMananger::DoUpate(float deltaTime) {
    Each([&](EffectStackable_& effect) {
        if (effect.victim && effect.victim->IsAlive()) effect.DoUpdate(deltaTime);
        return !effect.IsOverTime();
    });
}

DESCRIBE(EffectStackable_, MEMBERS(TimeExist, Amount));
DESCRIBE(DecreaseDefenseStackable, Extends<EffectStackable_>(), MEMBERS(Vfx, PercentPerStack));

}  // namespace talvenor
