#include "spare/ACModeling.h"

#include "foundation/ACPoolManager.h"

namespace talvenor {
namespace {

Ref<SceneObject> PlaceCopy(const Ref<SceneObject>& original, Vector3 localScale, Quaternion localRotation,
                           Vector3 localPosition, const Ref<SceneObject>& parent, std::string_view tag) {
    if (!original) return nullptr;
    Ref<SceneObject> object = SceneObject::Copy(original, parent);
    object->SetActive(true);
    object->transform.SetLocalPosition(localPosition);
    object->transform.SetLocalScale(localScale);
    object->transform.SetLocalRotation(localRotation);
    object->tag = tag;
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
