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
    given_.TakeBackAll();
    Owner_ = holder;
    for (const auto& each : given) given_.Add(holder, each.value, each.token, this);
    Follow(true);
}

SoftToken BaseArtifact::Give(Stat stat, float percent, float flat) {
    const SoftToken token = MakePooled<BuffConst_>(AbilityManager::TIME_BATTLE, percent, flat);
    given_.Add(Owner_, stat, token, this);
    return token;
}

SoftToken BaseArtifact::GiveFor(float seconds, Stat stat, float percent, float flat) {
    const SoftToken token = MakePooled<BuffTimer_>(seconds, percent, flat);
    given_.Add(Owner_, stat, token, this);
    return token;
}

}  // namespace talvenor
