#include "items/artifacts/BaseArtifact.h"

#include "battle/skills/AbilityManager.h"

namespace talvenor {

void BaseArtifact::EnterState(AbilityController& controller) {
    HeroAbility::EnterState(controller);
    if (Owner_) Follow(true);
}

void BaseArtifact::Exit(AbilityController&) {
    if (Owner_) Follow(false);
}

void BaseArtifact::SwitchCaster(const Ref<CCharacter>& newHolder) {
    const Ref<BaseCharacter> holder = newHolder.As<BaseCharacter>();
    if (!holder || holder == Owner_) return;
    if (Owner_) Follow(false);
    const auto given = given_.Entries();
    TakeBackAll();
    Owner_ = holder;
    for (const auto& each : given) Give(holder, each.value, each.token);
    Follow(true);
}

}  // namespace talvenor
