#include "assets/ParticleQuality.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "foundation/ACPoolManager.h"

namespace talvenor {

DESCRIBE(ParticleQuality, MEMBERS(Prefabs));

void ParticleQuality::SetQualityLevel(int level) {
    const int previous = std::exchange(_qualityLevel, level);
    if (previous != level) OnQualityChanged(previous, level);
}
void ParticleQuality::SetQualityLevel(QualityLevel level) {
    if (level != QualityLevel::Auto) SetQualityLevel(static_cast<int>(level));
}

void ParticleQuality::OnCreated() {
    if (!Prefabs.empty()) Prefabs.RemoveAt(0);
    std::erase_if(Prefabs, [](const auto& layer) { return !layer; });
    OnQualityChanged.Add<&ParticleQuality::OnChanged>(this);
}
void ParticleQuality::OnEnabled() {
    for (int layer = std::min(_qualityLevel, Prefabs.Count() - 1); layer >= 0; --layer) {
        Ref<SceneObject> copy = ACPoolManager::instance().PopFromPool(Prefabs[layer], &Owner());
        copy->transform.SetLocalPosition(kOrigin);
        copy->transform.SetLocalRotation(kNoRotation);
        copy->transform.SetLocalScale(Vector3(1));
        shown_.push_back(copy);
    }
}
void ParticleQuality::OnDisabled() {
    for (Ref<SceneObject>& copy : shown_)
        if (copy) ACPoolManager::instance().PushToPool(copy, true, nullptr, true);
    shown_.clear();
}

/// Leaves the layers that are on the screen until their effect ends. Destroys waiting copies of layers that
/// the new quality doesn't use.
void ParticleQuality::OnChanged(int previous, int current) {
    const int last = Prefabs.Count() - 1;
    for (int layer = std::min(previous, last); layer > std::max(current, -1); --layer)
        ACPoolManager::instance().ReleaseItems(Prefabs[layer], true);
}

}  // namespace talvenor
