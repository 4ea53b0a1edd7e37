#include "spare/ACModeling.h"

#include "assets/ZKGameObjectUtils.h"
#include "foundation/ACPoolManager.h"

namespace talvenor {
namespace {

void Place(SceneObject& object, Vector3 localScale, Quaternion localRotation, Vector3 localPosition,
           std::string_view tag) {
    object.transform.SetLocalPosition(localPosition);
    object.transform.SetLocalScale(localScale);
    object.transform.SetLocalRotation(localRotation);
    object.tag = tag;
}

Ref<SceneObject> PlaceCopy(const Ref<SceneObject>& original, Vector3 localScale, Quaternion localRotation,
                           Vector3 localPosition, const Ref<SceneObject>& parent, std::string_view tag) {
    if (!original) return nullptr;
    Ref<SceneObject> object = SceneObject::Copy(original, parent);
    object->SetActive(true);
    Place(*object, localScale, localRotation, localPosition, tag);
    return object;
}

}  // namespace

Ref<SceneObject> ACModeling::LoadObject(std::string_view path, Vector3 localScale, Quaternion localRotation,
                                        Vector3 localPosition, const Ref<SceneObject>& parent,
                                        std::string_view tag) {
    return PlaceCopy(Resources::Load<SceneObject>(path), localScale, localRotation, localPosition, parent,
                     tag);
}

Ref<SceneObject> ACModeling::Instantiate(const Ref<SceneObject>& obj, Vector3 localScale,
                                         std::string_view tag) {
    Ref<SceneObject> copy = ACPoolManager::instance().PopFromPool(obj);
    copy->transform.SetLocalScale(localScale);
    copy->tag = tag;
    return copy;
}

Ref<SceneObject> ACModeling::LoadPrefab(std::string_view path, Vector3 localScale, Quaternion localRotation,
                                        Vector3 localPosition, std::string_view tag,
                                        const Ref<SceneObject>& parent) {
    const Ref<SceneObject> copy = LoadPrefab(ZKGameObjectUtils::LoadPrefab(path), parent);
    if (copy) Place(*copy, localScale, localRotation, localPosition, tag);
    return copy;
}

Ref<SceneObject> ACModeling::LoadPrefab(const Ref<SceneObject>& original, const Ref<SceneObject>& parent,
                                        bool resetScale) {
    const Ref<SceneObject> copy = original ? ACPoolManager::instance().PopFromPool(original) : nullptr;
    if (!copy) return nullptr;
    const Vector3 scale = resetScale ? Vector3(1) : copy->transform.LocalScale();
    copy->SetParent(parent);
    Place(*copy, scale, kNoRotation, kOrigin, std::string(copy->tag));
    return copy;
}

void ACModeling::GotoBeach(const Ref<SceneObject>& Target) { Target->transform.SetPosition(Vector3(-999)); }
void ACModeling::ResetTransfrom(const Ref<SceneObject>& Target) {
    Target->transform.SetLocalPosition(kOrigin);
    Target->transform.SetLocalScale(Vector3(1));
    Target->SetActive(true);
}

ACModeling::Request<SceneObject> ACModeling::LoadAsyncObject(std::string_view path, Created callback) {
    return LoadAsync<SceneObject>(path, [callback = std::move(callback)](const Ref<SceneObject>& loaded) {
        Ref<SceneObject> copy = loaded ? SceneObject::Copy(loaded) : nullptr;
        if (callback) callback(copy);
    });
}

ACModeling::Request<SceneObject> ACModeling::LoadAsyncObject(std::string_view path, std::string_view tag,
                                                             const Ref<SceneObject>& parent,
                                                             std::function<void()> callback) {
    auto place = [tag = std::string(tag), parent, callback = std::move(callback)](const auto& loaded) {
        PlaceCopy(loaded, Vector3(1), kNoRotation, kOrigin, parent, tag);
        if (callback) callback();
    };
    return LoadAsync<SceneObject>(path, std::move(place));
}

}  // namespace talvenor
