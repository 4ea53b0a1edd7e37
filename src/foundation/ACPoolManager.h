#pragma once

#include <deque>
#include <string_view>

#include "engine/core/Event.h"
#include "engine/scene/SceneObject.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"

namespace talvenor {

/// A template that code can ask for by its name.
struct ObjectPoolItem {
    Text name;
    Ref<SceneObject> objectToPool;
};

/// Reuses copies of scene objects. Waiting copies are switched off and lie far below the scene. A new scene
/// begins with an empty pool.
class ACPoolManager : public Component {
public:
    List<ObjectPoolItem> itemsToPool;
    Event<void()> OnCheckActiveObjInPool;

    static ACPoolManager& instance();
    static bool IsInstanceExist();

    /// Returns a waiting copy of the template. If none waits, returns a new copy, or an empty reference
    /// without `instantiateIfNone`. With `forceInstantiate` the copy is always new and has no parent.
    Ref<SceneObject> PopFromPool(const Ref<SceneObject>& prefab, const Ref<SceneObject>& container = nullptr,
                                 bool instantiateIfNone = true, bool forceInstantiate = false);
    /// Takes an object back and empties the caller's reference. Without `retainObject`, the object is
    /// destroyed. So is an object that isn't a copy from this pool, unless `addToPoolIfNew` makes it a
    /// template with one waiting copy.
    void PushToPool(Ref<SceneObject>& obj, bool retainObject, const Ref<SceneObject>& newParent = nullptr,
                    bool addToPoolIfNew = false);
    void PushToPool(const Ref<SceneObject>& obj);

    /// Makes `count` waiting copies in advance. Returns false if it made none.
    bool AddToPool(const Ref<SceneObject>& prefab, int count);
    bool AddToPool(std::string_view id, int count);
    Ref<SceneObject> GetPooledObject(std::string_view id);

    /// Removes the waiting copies of a template from the pool, and destroys them if `destroyObject` is set.
    void ReleaseItems(const Ref<SceneObject>& prefab, bool destroyObject);
    void ReleasePool();
    /// Takes back all copies that are in use.
    void CheckActiveObjInPool() { OnCheckActiveObjInPool(); }
    /// Takes a copy back after `delay` seconds, or at once if `delay` is 0.
    void InactiveAfterFunc(Ref<SceneObject> obj, float delay);

    void OnCreated() override;
    void OnFirstFrame() override;

private:
    Ref<SceneObject> CreateCopy(const Ref<SceneObject>& prefab, const Ref<SceneObject>& parent);
    void Park(const Ref<SceneObject>& obj, const Ref<SceneObject>& prefab);
    Ref<SceneObject> FindTemplate(std::string_view id) const;
    void OnSceneChanged(std::string_view, std::string_view) { ReleasePool(); }

    Map<Ref<SceneObject>, std::deque<Ref<SceneObject>>> container_;
};

/// Remembers which template a copy was made from. Every copy has this component.
class SimplePoolItem : public Component {
public:
    Ref<SceneObject> Prefab;

    void Hide();

    void OnFirstFrame() override;

private:
    void OnSceneChanged(std::string_view, std::string_view) { Destroy(&Owner()); }
};

}  // namespace talvenor
