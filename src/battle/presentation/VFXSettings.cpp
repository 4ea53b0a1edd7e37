#include "battle/presentation/VFXSettings.h"

#include "battle/GameManager.h"
#include "battle/presentation/EffectBehaviour.h"
#include "battle/presentation/EffectFollow.h"
#include "battle/presentation/PlainEffect.h"
#include "battle/replay/ReplayManager.h"
#include "battle/values/IEntity.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Pool.h"
#include "engine/scene/SceneObject.h"
#include "model/config/ConfigEvent.h"
#include "model/events/GameEventType.h"
#include "platform/PlatformUtils.h"

namespace talvenor {

DESCRIBE(VFXSettings, MEMBERS(VfxName, Scale, Rotation, Offset, Duration, IsDirection));
DESCRIBE(VFxSettingBasedOnEvent, Extends<VFXSettings>(), MEMBERS(VfxInHalloween));

const std::string& VFxSettingBasedOnEvent::GetVFx() const {
    const bool isDressedUp = !VfxInHalloween.empty() && GameManager::instance &&
                             GameManager::instance->setup.gameMode != GameMode::DUNGEON &&
                             ConfigEvent::IsEventActive(GameEventType::Halloween);
    return isDressedUp ? VfxInHalloween : VfxName;
}

Ref<SceneObject> VFXSettings::Create(Vector3 position, SceneObject* parent, int skinId, float duration) {
    if (PlatformUtils::IsHeadless() || GetVFx().empty()) return nullptr;
    const std::string name = skinId > 0 ? "Skin" + std::to_string(skinId) + "_" + GetVFx() : GetVFx();
    Ref<SceneObject> effect = Pool::Of("QEV").Spawn(name, position + Offset, FromEuler(Rotation), parent);
    if (!effect) return nullptr;
    EffectBehaviour::DisableOn(*effect);
    effect->transform.SetLocalScale(Scale);
    EffectBehaviour& life = effect->GetOrAdd<EffectBehaviour>();
    life.duration = duration > 0 ? duration : Duration;
    life.Reset();
    life.SetEnabled(true);
    std::erase_if(spawned_, [](const Ref<SceneObject>& old) { return !old; });
    spawned_.push_back(effect);
    ReplayManager::RegisterRelayTransformObject(effect, name, true, true);
    return effect;
}

Ref<SceneObject> VFXSettings::SpawnOn(Transform& parent, bool follows, int skinId, float duration) {
    Ref<SceneObject> effect =
        Create(parent.Position(), follows ? nullptr : &parent.Owner(), skinId, duration);
    if (!effect) return nullptr;
    // Replays know the rotation of a wave, but not which unit it follows. So the wave is turned here.
    const auto* look = effect->Get<PlainEffect>();
    if (IsDirection || (follows && look && look->kind == PlainEffectKind::Wave))
        effect->transform.SetRotation(parent.Rotation());
    if (!follows) return effect;
    EffectFollow& follow = effect->GetOrAdd<EffectFollow>();
    follow.target = &parent.Owner();
    follow.SetEnabled(true);
    return effect;
}

Ref<SceneObject> VFXSettings::SpawnAt(Vector3 position, int skinId) {
    return Create({position.x, 0.01f, position.z}, nullptr, skinId, -1);
}

Ref<SceneObject> VFXSettings::SpawnAt(Vector3 position, Vector3 direction) {
    Ref<SceneObject> effect = SpawnAt(position);
    if (effect && IsDirection) effect->transform.SetRotation(LookRotation(direction));
    return effect;
}

void VFXSettings::Stretch(const Ref<SceneObject>& line, Vector3 from, Vector3 to) {
    if (!line) return;
    line->transform.SetPosition(from);
    line->transform.SetRotation(LookRotation(to - from));
    line->transform.SetScale({1, 1, Distance(from, to)});
}

namespace {
void Stop(const Ref<SceneObject>& effect) {
    if (effect)
        if (EffectBehaviour* life = effect->Get<EffectBehaviour>()) life->StopEffect();
}
}  // namespace

void VFXSettings::RemoveAll() {
    for (const Ref<SceneObject>& effect : std::exchange(spawned_, {})) Stop(effect);
}

void VFXSettings::RemoveFrom(const Transform& parent) {
    std::vector<Ref<SceneObject>> meant;
    std::erase_if(spawned_, [&](const Ref<SceneObject>& effect) {
        if (!effect) return true;
        EffectFollow* follow = effect->Get<EffectFollow>();
        const bool isOnIt = effect->IsPartOf(parent.Owner()) ||
                            (follow && follow->target && &follow->target->transform == &parent);
        if (isOnIt) meant.push_back(effect);
        return isOnIt;
    });
    for (const Ref<SceneObject>& effect : meant) Stop(effect);
}

Ref<SceneObject> SpawnOn(const std::shared_ptr<VFXSettings>& effect, const Ref<IEntity>& unit, bool follows,
                         int skinId, float duration) {
    return effect && unit ? effect->SpawnOn(unit->GetTransform(), follows, skinId, duration) : nullptr;
}
Ref<SceneObject> SpawnAt(const std::shared_ptr<VFXSettings>& effect, Vector3 place, int skinId) {
    return effect ? effect->SpawnAt(place, skinId) : nullptr;
}
Ref<SceneObject> SpawnAt(const std::shared_ptr<VFXSettings>& effect, Vector3 place, Vector3 direction) {
    return effect ? effect->SpawnAt(place, direction) : nullptr;
}

}  // namespace talvenor
