#pragma once

#include <deque>
#include <string_view>

#include "engine/core/Event.h"
#include "engine/scene/SceneObject.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"

namespace talvenor {

/// A template that a scene wants to get copies of by name.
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

    /// Returns a waiting copy of the template, or else a new one if `instantiateIfNone`. With
    /// `forceInstantiate` always a new one, outside the container.
    Ref<SceneObject> PopFromPool(const Ref<SceneObject>& prefab, const Ref<SceneObject>& container = nullptr,
                                 bool instantiateIfNone = true, bool forceInstantiate = false);
    /// Takes an object back and empties the caller's reference. One that did not come from here is destroyed
    /// or, with `addToPoolIfNew`, becomes a template with one copy waiting.
    void PushToPool(Ref<SceneObject>& obj, bool retainObject, const Ref<SceneObject>& newParent = nullptr,
                    bool addToPoolIfNew = false);
    void PushToPool(const Ref<SceneObject>& obj);

    /// Makes waiting copies in advance; returns whether there is at least one more.
    bool AddToPool(const Ref<SceneObject>& prefab, int count);
    bool AddToPool(std::string_view id, int count);
    Ref<SceneObject> GetPooledObject(std::string_view id);

    /// Forgets the waiting copies of a template, or destroys them as well.
    void ReleaseItems(const Ref<SceneObject>& prefab, bool destroyObject);
    void ReleasePool();
    /// Takes back all copies that are in use.
    void CheckActiveObjInPool() { OnCheckActiveObjInPool(); }
    /// Takes an object back after some seconds, or at once.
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

/// Sits on every copy and knows where it came from.
class SimplePoolItem : public Component {
public:
    Ref<SceneObject> Prefab;

    void Hide();

    void OnFirstFrame() override;

private:
    void OnSceneChanged(std::string_view, std::string_view) { Destroy(&Owner()); }
};

}  // namespace talvenor
