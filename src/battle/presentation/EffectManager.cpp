#include "battle/presentation/EffectManager.h"

#include <algorithm>
#include <utility>

#include "assets/audio/SfxManager.h"
#include "battle/presentation/EffectBehaviour.h"
#include "battle/replay/ReplayManager.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/describe/Json.h"
#include "engine/draw/Material.h"
#include "engine/io/Resources.h"
#include "engine/scene/Pool.h"
#include "platform/PlatformUtils.h"

namespace talvenor {

DESCRIBE(EffectData, MEMBERS(Id, AssetPath, Duration, ScaleSize, SFX, SFXDelay));

Ref<SceneObject> EffectManager::Show(std::string_view name, Vector3 position, float seconds,
                                     Quaternion rotation) {
    if (PlatformUtils::IsHeadless()) return nullptr;
    Pool& pool = Pool::Of("QEV");
    Ref<SceneObject> effect = pool.Spawn(name, position, rotation);
    if (!effect) return nullptr;
    EffectBehaviour::DisableOn(*effect);
    ReplayManager::RegisterRelayTransformObject(effect, name, rotation != kNoRotation, false);
    pool.Return(effect, seconds);
    return effect;
}

Ref<SceneObject> EffectManager::Attach(std::string_view name, SceneObject& parent) {
    if (PlatformUtils::IsHeadless()) return nullptr;
    Ref<SceneObject> effect = Pool::Of("QEV").Spawn(name, parent.transform.Position(), kNoRotation, &parent);
    if (!effect) return nullptr;
    EffectBehaviour::DisableOn(*effect);
    ReplayManager::RegisterRelayTransformObject(effect, name, true, true);
    return effect;
}

Ref<SceneObject> EffectManager::PlayParticle(const EffectData& data, Vector3 position) {
    if (data.AssetPath.empty()) {
        LogError("EffectData null or asset path null at id = {}", data.Id);
        return nullptr;
    }
    constexpr float kUsual = 4;
    const std::string name = data.AssetPath.substr(data.AssetPath.rfind('/') + 1);
    const Ref<SceneObject> effect = Show(name, position, data.Duration > 0 ? data.Duration : kUsual);
    if (!effect) return nullptr;
    effect->transform.SetLocalScale(Vector3(data.ScaleSize));
    if (!data.SFX.empty())
        SfxManager::Play3DSkill(data.SFX, effect, data.SFXDelay, data.Duration + data.SFXDelay);
    return effect;
}
void EffectManager::StopParticle(const Ref<SceneObject>& effect) { Pool::Of("QEV").Return(effect); }
void EffectManager::StopEffects(std::vector<Ref<SceneObject>>& effects) {
    for (const Ref<SceneObject>& effect : std::exchange(effects, {})) StopParticle(effect);
}

std::shared_ptr<Material> EffectManager::GetMaterials(std::string_view name) {
    static const auto inGameMaterials = [] {
        std::vector<std::shared_ptr<Material>> materials;
        for (const auto& file : Resources::LoadAll<TextAsset>("Materials"))
            if (Result<Material> read = FromJson<Material>(file->text))
                materials.push_back(std::make_shared<Material>(std::move(*read)));
        return materials;
    }();
    const auto at = std::ranges::find_if(inGameMaterials, [&](const auto& material) {
        return material->name.find(name) != std::string::npos;
    });
    return at == inGameMaterials.end() ? nullptr : *at;
}

void EffectManager::ClearAllSkillEffect() { Pool::Of("QEV").ReturnAll(); }

}  // namespace talvenor
