#include "spare/SceneExtensions.h"

#include "engine/io/Preferences.h"

namespace talvenor {

void GameObjectExtension::RotateToPosition(const Ref<SceneObject>& go, Vector3 position) {
    Vector3 way = position - go->transform.Position();
    way.y = 0;
    if (Normalized(way) != kOrigin) go->transform.SetRotation(LookRotation(way));
}

void SceneExtensions::ResetLocal(const Ref<SceneObject>& target) {
    target->transform.SetLocalPosition(kOrigin);
    target->transform.SetLocalRotation(kNoRotation);
    target->transform.SetLocalScale(Vector3(1));
}

void SceneExtensions::SetLossyScale(const Ref<SceneObject>& go, Vector3 lossyScale) {
    go->transform.SetScale(lossyScale);
}

void SceneExtensions::IncrPlayerPref(std::string_view key, int quantity) {
    Preferences::SetInt(key, Preferences::GetInt(key) + quantity);
    Preferences::Save();
}

}  // namespace talvenor
