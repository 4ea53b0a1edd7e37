/*
 * Keeps a queue of waiting copies for each template and hands them out again instead of making new
 * ones. PopFromPool takes from the queue or falls back on CreateCopy, which marks the copy with
 * its template; PushToPool reads that mark to find the queue to which the copy returns. One
 * manager, which outlives scenes, holds the queues. The copies don't outlive them: on a scene
 * change the manager destroys the waiting ones, and copies in use destroy themselves.
 */
#include "foundation/ACPoolManager.h"

#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Routine.h"

namespace talvenor {

DESCRIBE(ObjectPoolItem, MEMBERS(name, objectToPool));
DESCRIBE(ACPoolManager, MEMBERS(itemsToPool));
DESCRIBE(SimplePoolItem);

namespace {
constexpr Vector3 kFarBelow{0, -1000, 0};
Ref<ACPoolManager> manager;
}  // namespace

ACPoolManager& ACPoolManager::instance() {
    if (!manager) manager = Scenes::Find<ACPoolManager>();
    if (!manager) manager = &SceneObject::Create("##ACPoolManager")->Add<ACPoolManager>();
    return *manager;
}

bool ACPoolManager::IsInstanceExist() { return static_cast<bool>(manager); }

void ACPoolManager::OnCreated() {
    // instance() may have found this very manager before, so only a different one counts as a
    // duplicate; it goes with its whole object.
    if (manager && manager.Get() != this) return DestroyNow(&Owner());
    manager = this;
    Owner().Root()->KeepBetweenScenes();
}

void ACPoolManager::OnFirstFrame() { Scenes::OnChanged().Add<&ACPoolManager::OnSceneChanged>(this); }

Ref<SceneObject> ACPoolManager::CreateCopy(const Ref<SceneObject>& prefab, const Ref<SceneObject>& parent) {
    Ref<SceneObject> copy = SceneObject::Copy(prefab);
    SimplePoolItem& item = copy->GetOrAdd<SimplePoolItem>();
    copy->name = prefab->name;
    item.Prefab = prefab;
    copy->SetParent(parent, false);
    OnCheckActiveObjInPool.Add<&SimplePoolItem::Hide>(&item);
    return copy;
}

Ref<SceneObject> ACPoolManager::PopFromPool(const Ref<SceneObject>& prefab, const Ref<SceneObject>& container,
                                            bool instantiateIfNone, bool forceInstantiate) {
    if (forceInstantiate) return CreateCopy(prefab, nullptr);
    if (auto& waiting = container_[prefab]; !waiting.empty()) {
        Ref<SceneObject> copy = waiting.front();
        waiting.pop_front();
        if (copy) {
            copy->SetActive(true);
            copy->SetParent(container, false);
            return copy;
        }
    }
    return instantiateIfNone ? CreateCopy(prefab, container) : nullptr;
}

void ACPoolManager::PushToPool(Ref<SceneObject>& obj, bool retainObject, const Ref<SceneObject>& newParent,
                               bool addToPoolIfNew) {
    Ref<SceneObject> taken = std::exchange(obj, nullptr);
    if (!taken) return;
    if (!retainObject) return Destroy(taken);
    taken->SetParent(newParent ? newParent : &Owner(), !newParent);
    if (SimplePoolItem* item = taken->Get<SimplePoolItem>()) {
        Park(taken, item->Prefab);
    } else if (addToPoolIfNew) {
        // The object itself becomes the key, and its one copy waits. That copy has a
        // SimplePoolItem, so the nested PushToPool parks it and goes no deeper.
        AddToPool(taken, 1);
        taken->SetActive(false);
    } else {
        Destroy(taken);
    }
}

void ACPoolManager::PushToPool(const Ref<SceneObject>& obj) {
    // Works on its own reference, so the caller's stays filled. An object without SimplePoolItem
    // is destroyed here.
    Ref<SceneObject> taken = obj;
    PushToPool(taken, true);
}

void ACPoolManager::Park(const Ref<SceneObject>& obj, const Ref<SceneObject>& prefab) {
    auto& waiting = container_[prefab];
    // A waiting copy can come back a second time, because CheckActiveObjInPool calls Hide on
    // waiting copies too. Queued twice, it would be handed to two users.
    if (std::ranges::find(waiting, obj) == waiting.end()) waiting.push_back(obj);
    obj->SetActive(false);
    obj->transform.SetPosition(kFarBelow);
}

bool ACPoolManager::AddToPool(const Ref<SceneObject>& prefab, int count) {
    if (!prefab) return false;
    for (int i = 0; i < count; ++i) {
        Ref<SceneObject> copy = CreateCopy(prefab, nullptr);
        PushToPool(copy, true, &Owner(), true);
    }
    return count >= 1;
}

Ref<SceneObject> ACPoolManager::FindTemplate(std::string_view id) const {
    for (const ObjectPoolItem& item : itemsToPool)
        if (item.name == id) {
            if (item.objectToPool) return item.objectToPool;
            // The first entry with the name decides; a later one of the same name isn't tried.
            break;
        }
    LogError("Cannot find gameobject in pool setup");
    return nullptr;
}

bool ACPoolManager::AddToPool(std::string_view id, int count) { return AddToPool(FindTemplate(id), count); }

Ref<SceneObject> ACPoolManager::GetPooledObject(std::string_view id) {
    Ref<SceneObject> prefab = FindTemplate(id);
    return prefab ? PopFromPool(prefab, &Owner()) : nullptr;
}

void ACPoolManager::ReleaseItems(const Ref<SceneObject>& prefab, bool destroyObject) {
    auto* waiting = prefab ? container_.Find(prefab) : nullptr;
    if (!waiting) return;
    for (const Ref<SceneObject>& copy : std::exchange(*waiting, {}))
        if (destroyObject) Destroy(copy);
}

void ACPoolManager::ReleasePool() {
    // Empties the pool before destroying anything, so code that runs on destruction finds no dying
    // copies in it.
    auto all = std::move(container_);
    container_ = kEmpty;
    for (auto& [prefab, waiting] : all)
        for (const Ref<SceneObject>& copy : waiting) Destroy(copy);
}

void ACPoolManager::InactiveAfterFunc(Ref<SceneObject> obj, float delay) {
    if (delay <= 0) return PushToPool(obj, true, nullptr, true);
    SimplePoolItem* item = obj ? obj->Get<SimplePoolItem>() : nullptr;
    if (!item) return;
    // Passes its values as parameters, because a coroutine keeps those, while captures would
    // vanish with the temporary lambda.
    item->Run([](SimplePoolItem* self, float seconds) -> Routine {
        co_await Seconds(seconds);
        self->Hide();
    }(item, delay));
}

void SimplePoolItem::Hide() {
    // PushToPool empties the reference it gets, so it needs a variable.
    Ref<SceneObject> owner = &Owner();
    ACPoolManager::instance().PushToPool(owner, true, nullptr, true);
}

void SimplePoolItem::OnFirstFrame() { Scenes::OnChanged().Add<&SimplePoolItem::OnSceneChanged>(this); }

}  // namespace talvenor
