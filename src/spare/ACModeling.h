#pragma once

#include <functional>
#include <memory>
#include <string_view>

#include "engine/scene/Templates.h"

namespace talvenor {

/// Creates scene objects from the content's templates, at once or a moment later. LoadObject and LoadPrefab
/// return null if there is no such template.
class ACModeling {
public:
    /// Returns a copy that is placed below `parent`.
    static Ref<SceneObject> LoadObject(std::string_view path, Vector3 localScale, Quaternion localRotation,
                                       Vector3 localPosition, const Ref<SceneObject>& parent,
                                       std::string_view tag);
    /// Returns such a copy with a component of type T.
    template <class T>
    static Ref<SceneObject> LoadObject(std::string_view path, Vector3 localScale, Quaternion localRotation,
                                       Vector3 localPosition, const Ref<SceneObject>& parent,
                                       std::string_view tag) {
        Ref<SceneObject> object = LoadObject(path, localScale, localRotation, localPosition, parent, tag);
        if (object) object->GetOrAdd<T>();
        return object;
    }
    template <class T>
    static Ref<SceneObject> LoadObject(std::string_view path, std::string_view tag,
                                       const Ref<SceneObject>& parent) {
        return LoadObject<T>(path, Vector3(1), kNoRotation, kOrigin, parent, tag);
    }
    template <class T>
    static Ref<SceneObject> LoadObject(std::string_view path, Quaternion localRotation, std::string_view tag,
                                       const Ref<SceneObject>& parent) {
        return LoadObject<T>(path, Vector3(1), localRotation, kOrigin, parent, tag);
    }
    /// Returns the component of type U of such a copy.
    template <class T, class U>
    static Ref<U> LoadObject(std::string_view path, Vector3 localScale, Quaternion localRotation,
                             Vector3 localPosition, const Ref<SceneObject>& parent, std::string_view tag) {
        Ref<SceneObject> object = LoadObject<T>(path, localScale, localRotation, localPosition, parent, tag);
        return object ? object->Get<U>() : nullptr;
    }

    /// Returns a copy from the pool, which the caller has to put in its place.
    static Ref<SceneObject> Instantiate(const Ref<SceneObject>& obj, Vector3 localScale,
                                        std::string_view tag);
    /// Returns a copy of a template from the pool. Logs an error if there is no such template.
    static Ref<SceneObject> LoadPrefab(std::string_view path, Vector3 localScale, Quaternion localRotation,
                                       Vector3 localPosition, std::string_view tag,
                                       const Ref<SceneObject>& parent);
    static Ref<SceneObject> LoadPrefab(const Ref<SceneObject>& original, const Ref<SceneObject>& parent,
                                       bool resetScale = true);

    /// Moves an object far away.
    static void GotoBeach(const Ref<SceneObject>& Target);
    static void ResetTransfrom(const Ref<SceneObject>& Target);

    // --- A moment later. The callbacks run even if there is no such resource

    template <class T>
    using Request = std::shared_ptr<LoadRequest<T>>;
    template <class T>
    using Resource = typename ResourceOf<T>::Handle;
    using Created = std::function<void(const Ref<SceneObject>&)>;

    /// Loads a resource, and passes it to `callback`.
    template <class T>
    static Request<T> LoadAsync(std::string_view path,
                                std::function<void(const Resource<T>&)> callback = {}) {
        Request<T> request = Resources::LoadAsync<T>(path);
        if (callback) request->Then(std::move(callback));
        return request;
    }
    /// Passes a new copy of a template to `callback`.
    static Request<SceneObject> LoadAsyncObject(std::string_view path, Created callback);
    /// Passes the resource to `doJob`, which makes an object of it and calls `callback` with this object.
    template <class T>
    static Request<T> LoadAsyncObject(std::string_view path,
                                      std::function<void(const Resource<T>&, const Created&)> doJob,
                                      Created callback) {
        return LoadAsync<T>(path, [doJob = std::move(doJob), callback = std::move(callback)](auto& loaded) {
            if (doJob) doJob(loaded, callback);
        });
    }
    /// Puts a copy of a template below `parent`, then calls back.
    static Request<SceneObject> LoadAsyncObject(std::string_view path, std::string_view tag,
                                                const Ref<SceneObject>& parent,
                                                std::function<void()> callback = {});
    /// Adds a callback to a load. If the load is over already, the callback runs at once.
    template <class T>
    static Request<T> AddCallBack(Request<T> target, std::function<void()> callback) {
        if (callback) target->Then([callback = std::move(callback)](auto&) { callback(); });
        return target;
    }
};

}  // namespace talvenor
