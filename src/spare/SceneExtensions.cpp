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

void SceneExtensions::ClearAllChild(const Ref<SceneObject>& parent) {
    while (Ref<SceneObject> child = parent->Child(0)) {
        child->SetParent(nullptr);
        Destroy(child);
    }
}

void SceneExtensions::SetActiveAllChild(const Ref<SceneObject>& parent, bool active) {
    for (int i = 0; i < parent->ChildCount(); ++i) parent->Child(i)->SetActive(active);
}

void SceneExtensions::IncrPlayerPref(std::string_view key, int quantity) {
    Preferences::SetInt(key, Preferences::GetInt(key) + quantity);
    Preferences::Save();
}

}  // namespace talvenor
