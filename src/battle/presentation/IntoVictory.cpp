#include "battle/presentation/IntoVictory.h"

#include "battle/units/BaseCharacter.h"
#include "engine/describe/Describe.h"
#include "engine/draw/FlatFigure.h"
#include "engine/scene/SceneObject.h"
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
    const FlatFigure* figure = Owner().Get<FlatFigure>();  // the figure of a hero in a skin is named after it
    const ConfigHeroSkinRecord* skin =
        figure ? GameConfigManager::configHeroSkin->Find(&ConfigHeroSkinRecord::name, figure->title)
               : nullptr;
    return skin ? skin->id : 0;
}

void IntoVictory::ShowVictoryEffect(AnimatorName state, int) {
    if (state != AnimatorName("Victory")) return;
    _EffectVictory.RemoveAll();  // it starts anew
    const Ref<SceneObject> effect = _EffectVictory.SpawnInUI(GetTransform(), true, SkinId());
    if (!effect) return;
    effect->SetLayerOfAll(Owner().layer);  // the model may be on a screen
    FlatFigure* figure = Owner().Get<FlatFigure>();
    if (figure && Owner().GetInParents<BaseCharacter>())  // on the battlefield, heads would hide it
        effect->transform.SetPosition(GetTransform().Position() + figure->HeightOfTop() * kUp);
}

void IntoVictory::Left(AnimatorName state, int) {
    if (state == AnimatorName("Victory")) _EffectVictory.RemoveAll();
}

DESCRIBE(IntoVictory, MEMBERS(_EffectVictory));

}  // namespace talvenor
