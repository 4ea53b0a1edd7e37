#include "battle/services/BurnedDamagedManager.h"

#include "battle/hud/HUDTextManager.h"
#include "battle/presentation/EffectBehaviour.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/synergies/RaceCounter.h"
#include "battle/units/BaseCharacter.h"
#include "battle/values/BetweenBattles.h"
#include "battle/values/ResultDamaged.h"
#include "engine/math/Numbers.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

static const ClearedBetweenBattles<&BurnedDamagedManager::Clear, OnAbilitiesEnded> clearedBurns;

DESCRIBE(BurnDamaged, Member<&Self::Duration_>("Duration"), Member<&Self::Interval_>("Interval"));
DESCRIBE(BaseBurned, Extends<BurnDamaged>(), MEMBERS(damageType, EffectOnVictim));

float BurnDamaged::CompareTo(BurnDamaged& other) {
    return CalculateDamagedValue({}) - other.CalculateDamagedValue({});
}

void BaseBurned::ShowEffect() {
    if (!EffectOnVictim || !victim) return;
    const Ref<BaseCharacter> hero = owner.As<BaseCharacter>();
    Ref<SceneObject> effect = SpawnOn(EffectOnVictim, victim, false, hero ? hero->skinId : 0);
    if (effect) effectInGame = effect->Get<EffectBehaviour>();
}

void BaseBurned::DoApply() {
    ShowEffect();
    Reset();
}

void BaseBurned::Reset() {
    CurrentTime = 0;
    amount = 0;
    if (effectInGame) effectInGame->Reset();
}

void BaseBurned::TurnOffVFX() {
    if (effectInGame) effectInGame->StopEffect();
}

void BaseBurned::Release() {
    TurnOffVFX();
    Completed();
}

float BaseBurned::CachedAttackDamage(const FlatValue& factor, const Visitors& extra) {
    if (DamagedCalculated == 0)
        if (Ref<ICharacter> caster = owner.As<ICharacter>())
            DamagedCalculated = caster->AttackDamage() * factor.Accept(extra);
    return DamagedCalculated;
}

void BaseBurned::DoUpdate(float deltaTime) {
    if (IsCompleted()) return;
    if (CurrentTime >= 0.1f + Interval() * static_cast<float>(amount)) {
        Act({});
        ++amount;
    }
    CurrentTime += deltaTime;
    if (IsCompleted()) Completed();
}

void BaseBurned::Act(const Visitors& extra) {
    const float value = CalculateDamagedValue(extra);
    const Ref<BaseCharacter> unit = victim.As<BaseCharacter>(), caster = owner.As<BaseCharacter>();
    if (!unit || TruncToInt(value) < 1 || !unit->IsAlive()) return;
    const float factor = caster ? RaceCounter::CalculateFactor(caster, unit) : 1;
    const auto damage = static_cast<float>(RoundHalfEven(value * factor));
    const ResultDamaged result =
        unit->OnTakeDamageOverTime({.amount = damage, .type = damageType, .attacker = caster}, true);
    HUDTextManager::SpawnHUD(result, unit->Position());
}

void BurnedDamagedManager::DoUpate(float deltaTime) {
    Each([&](BurnDamaged& burn) {
        if (!burn.victim || !burn.victim->IsAlive() || !burn.owner) return true;
        burn.DoUpdate(deltaTime);
        return !burn.IsCompleted();
    });
}

}  // namespace talvenor
