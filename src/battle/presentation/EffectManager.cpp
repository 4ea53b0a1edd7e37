#include "battle/presentation/EffectManager.h"

#include "battle/presentation/EffectBehaviour.h"
#include "engine/scene/Pool.h"
#include "platform/PlatformUtils.h"

namespace talvenor {

Ref<SceneObject> EffectManager::Show(std::string_view name, Vector3 position, float seconds,
                                     Quaternion rotation) {
    if (PlatformUtils::IsHeadless()) return nullptr;
    Pool& pool = Pool::Of("QEV");
    Ref<SceneObject> effect = pool.Spawn(name, position, rotation);
    if (!effect) return nullptr;
    EffectBehaviour::LetGo(*effect);
    pool.Return(effect, seconds);
    return effect;
}

Ref<SceneObject> EffectManager::Attach(std::string_view name, SceneObject& parent) {
    if (PlatformUtils::IsHeadless()) return nullptr;
    Ref<SceneObject> effect = Pool::Of("QEV").Spawn(name, parent.transform.Position(), kNoRotation, &parent);
    if (effect) EffectBehaviour::LetGo(*effect);
    return effect;
}

void EffectManager::ClearAllSkillEffect() { Pool::Of("QEV").ReturnAll(); }

}  // namespace talvenor
