#include "battle/presentation/IntoVictory.h"

#include "battle/units/BaseCharacter.h"
#include "engine/describe/Describe.h"
#include "model/config/ConfigHeroSkin.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

void IntoVictory::OnEnabled() {
    Animator* animator = Owner().Get<Animator>();
    if (!animator) return;
    animator->OnStateEntered.Add<&IntoVictory::ShowVictoryEffect>(this);
    animator->OnStateLeft.Add<&IntoVictory::Left>(this);
}

void IntoVictory::OnDisabled() {
    _EffectVictory.RemoveAll();
    Animator* animator = Owner().Get<Animator>();
    if (!animator) return;
    animator->OnStateEntered.Remove<&IntoVictory::ShowVictoryEffect>(this);
    animator->OnStateLeft.Remove<&IntoVictory::Left>(this);
}

int IntoVictory::SkinId() const {
    if (const BaseCharacter* unit = Owner().GetInParents<BaseCharacter>()) return unit->skinId;
    int skinId = 0;  // the skin of a model in a screen is only known from its name
    for (const ConfigHeroSkinRecord* skin : GameConfigManager::configHeroSkin->Records())
        if (skin->name.find(Owner().name) != std::string::npos) skinId = skin->id;
    return skinId;
}

void IntoVictory::ShowVictoryEffect(AnimatorName state, int) {
    if (state != AnimatorName("Victory")) return;
    _EffectVictory.RemoveAll();  // it starts anew
    _EffectVictory.SpawnOn(GetTransform(), true, SkinId());
}

void IntoVictory::Left(AnimatorName state, int) {
    if (state == AnimatorName("Victory")) _EffectVictory.RemoveAll();
}

DESCRIBE(IntoVictory, MEMBERS(_EffectVictory));

}  // namespace talvenor
