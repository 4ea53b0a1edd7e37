#include "battle/services/FrostManager.h"

#include "battle/actions/FrostAction.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/CCharacter.h"
#include "battle/values/BetweenBattles.h"
#include "engine/core/Pooled.h"

namespace talvenor {

DESCRIBE(FrostEffect, MEMBERS(Amount, IsMeleeIncreaseStack, effectInCaster, TimeExist));

static Map<Ref<ICharacter>, std::shared_ptr<FrostEffect>> frosts;
static const ClearedBetweenBattles<&FrostManager::Clear, OnAbilitiesEnded> clearedFrost;

Event<void(const FrostEffect&)>& FrostManager::OnTargetAfterSubAction() {
    static Event<void(const FrostEffect&)> event;
    return event;
}

void FrostEffect::Setup(const Ref<ICharacter>& unit) {
    target = unit;
    CurrentTime_ = 0;
    current = 1;
    if (IsMeleeIncreaseStack) unit->OnTakeDameByMeleeAttack.Add<&FrostEffect::onTakeMele>(this);
    SpawnOn(effectInCaster, unit, true);
}

void FrostEffect::Release() {
    if (!target) return;
    target->OnTakeDameByMeleeAttack.Remove<&FrostEffect::onTakeMele>(this);
    if (effectInCaster) effectInCaster->RemoveFrom(target->GetTransform());  // others may still carry frost
}

void FrostEffect::onTakeMele(const Ref<ICharacter>&, const Ref<ICharacter>& beAttack) {
    ++current;
    if (!IsTrigger()) return;
    const Ref<ICharacter> caster = Owner ? Owner->casterCaching.As<ICharacter>() : nullptr;
    if (caster) Owner->Apply(caster, beAttack, caster->GetPowerSpellFactor());
    FrostManager::InvokeAfterActToTarget(beAttack);
    FrostManager::RemoveFrost(beAttack);
}

bool FrostManager::ApplyFrost(Unit target, const FrostEffect& frost) {
    if (const std::shared_ptr<FrostEffect> live = frosts.Get(target)) {
        ++live->current;
        live->CurrentTime_ = 0;
        return live->IsTrigger();
    }
    std::shared_ptr<FrostEffect> record = MakePooled<FrostEffect>(frost);
    frosts[target] = record;
    record->Setup(target);
    return false;
}

void FrostManager::InvokeAfterActToTarget(Unit target) {
    if (const std::shared_ptr<FrostEffect> record = frosts.Get(target)) OnTargetAfterSubAction()(*record);
}

void FrostManager::RemoveFrost(Unit target) {
    const std::shared_ptr<FrostEffect> record = frosts.Get(target);
    if (!record) return;
    frosts.Remove(target);
    record->Release();
}

bool FrostManager::HasFrozenUnits(const KSkill::FrostAction& action) {
    for (const auto& [unit, record] : frosts)
        if (record->Owner.Get() == &action) return true;
    return false;
}

void FrostManager::DoUpdate(float deltaTime) {
    for (size_t i = 0; i < frosts.size();) {
        const auto [unit, record] = frosts.At(i);
        if (unit) record->CurrentTime_ += deltaTime;
        if (unit && record->CurrentTime_ >= record->TimeExist) {
            RemoveFrost(unit);
        } else {
            ++i;
        }
    }
}

void FrostManager::Clear() {
    for (const auto& [unit, record] : frosts) record->Release();
    frosts.clear();
}

}  // namespace talvenor
