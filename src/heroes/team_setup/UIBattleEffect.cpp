#include "heroes/team_setup/UIBattleEffect.h"

#include "engine/describe/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Graphic.h"

namespace talvenor {

DESCRIBE(UIBattleEffect,
         MEMBERS(buffFlyEffects, buffHits, goldEffect, goldHit, goldMovePos, goldFlyTime, buffFlyTime));

/// Shows a free effect at a place on the screen, at its own depth. Returns null if all are in use.
static Ref<SceneObject> ShowFree(const Ref<SceneObject>& holder, Vector3 place) {
    for (int i = 0; holder && i < holder->ChildCount(); ++i) {
        const Ref<SceneObject> effect = holder->Child(i);
        if (effect->IsActive()) continue;
        effect->SetActive(true);
        effect->transform.SetPosition({place.x, place.y, effect->transform.Position().z});
        return effect;
    }
    return nullptr;
}

void UIBattleEffect::ShowBuffEffect(Vector3 worldPos, Vector3 posDes) {
    const Ref<Camera> camera = Camera::Main();
    const Ref<SceneObject> flies =
        camera ? ShowFree(buffFlyEffects, camera->WorldToScreen(worldPos)) : nullptr;
    if (!flies) return;
    Tween::MoveTo(flies, Axis::Y, posDes.y, buffFlyTime).Eased(Ease::OutQuad);
    Tween::MoveTo(flies, Axis::X, posDes.x, buffFlyTime).Eased(Ease::InQuad).OnComplete([=, this] {
        ShowBuffHitEff(posDes);
        flies->SetActive(false);
    });
}

void UIBattleEffect::ShowBuffHitEff(Vector3 pos) {
    const Ref<SceneObject> hit = ShowFree(buffHits, pos);
    if (!hit) return;
    constexpr float kSeen = 0.5f;
    const Ref<GroupAlpha> light = &hit->GetOrAdd<GroupAlpha>();
    light->alpha = 1;
    hit->transform.SetLocalScale(Vector3(0.5f));
    Tween::ScaleTo(hit, 1.2f, kSeen);
    Tween::FadeTo(light, 0, kSeen).OnComplete([hit] { hit->SetActive(false); });
}

void UIBattleEffect::ShowGoldEffect(std::function<void()> callback) {
    goldSq_.Stop();
    const Vector3 end = goldMovePos->transform.Position();
    goldEffect->transform.SetLocalPosition(Vector3(0));
    goldEffect->SetActive(true);
    goldHit->SetActive(false);
    goldHit->transform.SetPosition({end.x, end.y, goldHit->transform.Position().z});
    goldSq_ = Tween::Sequence(goldEffect)
                  .Append(Tween::MoveTo(goldEffect, Axis::X, end.x, goldFlyTime / 2))
                  .Join(Tween::MoveTo(goldEffect, Axis::Y, end.y, goldFlyTime))
                  .OnComplete([this, callback = std::move(callback)] {
                      goldEffect->SetActive(false);
                      if (callback) callback();
                      goldHit->SetActive(true);
                  });
}

}  // namespace talvenor
