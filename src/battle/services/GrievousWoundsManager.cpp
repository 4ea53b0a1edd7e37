#include "battle/services/GrievousWoundsManager.h"

#include <algorithm>

#include "battle/presentation/EffectBehaviour.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/CCharacter.h"
#include "battle/values/BetweenBattles.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

static const ClearedBetweenBattles<&GrievousWoundsManager::Clear> clearedWounds;

DESCRIBE(GrievousWounds, Member<&Self::Duration_>("Duration"),
         MEMBERS(PercentDecreaseHealing, EffectOnVictim));

float GrievousWounds::RecalculateHP(const Ref<ICharacter>&, float hp) {
    return std::max(0.0f, (1 - PercentDecreaseHealing) * hp);
}

void GrievousWounds::DoApply() {
    if (Ref<SceneObject> effect = SpawnOn(EffectOnVictim, victim, true))
        effectInGame = effect->Get<EffectBehaviour>();
    CurrentTime = 0;
    victim->PreReceiveHp.Add<&GrievousWounds::RecalculateHP>(this);
}

void GrievousWounds::ReApply() {
    CurrentTime = 0;
    if (effectInGame) effectInGame->Reset();
}

void GrievousWounds::Release() {
    if (!victim) return;
    victim->PreReceiveHp.Remove<&GrievousWounds::RecalculateHP>(this);
    if (EffectOnVictim) EffectOnVictim->RemoveFrom(victim->GetTransform());
}

void GrievousWoundsManager::DoUpdate(float deltaTime) {
    Each([&](GrievousWounds& wound) {
        if (!wound.victim || !wound.victim->IsAlive()) return true;
        wound.DoUpdate(deltaTime);
        if (!wound.IsCompleted()) return true;
        wound.Release();
        return false;
    });
}

void GrievousWoundsManager::Clear() {
    for (const Record& wound : All()) wound->Release();
    Forget();
}

}  // namespace talvenor
