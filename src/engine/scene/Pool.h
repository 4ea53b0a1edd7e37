#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

/// Lends out copies of templates and takes them back, for what comes and goes all the time: projectiles,
/// effects, floating texts. There is a pool for each name, such as "QEV".
///
/// What comes back is hidden and lent again later, with the values that its components have by then:
/// OnCreated runs once in all, OnEnabled each time. After its return, references to it and to anything on it
/// are empty, so that nobody disturbs its next user. Only its own parts still find each other, where the
/// reference is a member of a component or described.
class Pool {
public:
    static Pool& Of(std::string_view name);
    explicit Pool(std::string_view name);
    ~Pool();
    Pool(const Pool&) = delete;

    /// A template that can be asked for by its name.
    void Add(Ref<SceneObject> original);
    /// Is asked for the template of an unknown name.
    Event<Ref<SceneObject>(std::string_view name)> OnMissing;

    /// Shows an object at a place in the world, or as the template stands to its parent. Empty for an unknown
    /// name.
    Ref<SceneObject> Spawn(std::string_view name, Ref<SceneObject> parent = nullptr);
    Ref<SceneObject> Spawn(std::string_view name, Vector3 position, Quaternion rotation = kNoRotation,
                           Ref<SceneObject> parent = nullptr);
    Ref<SceneObject> Spawn(Ref<SceneObject> original, Ref<SceneObject> parent = nullptr);
    Ref<SceneObject> Spawn(Ref<SceneObject> original, Vector3 position, Quaternion rotation = kNoRotation,
                           Ref<SceneObject> parent = nullptr);

    /// Whether it has been lent by this pool and is not back yet.
    bool IsSpawned(Ref<SceneObject> object) const;
    std::vector<Ref<SceneObject>> Spawned() const;
    /// Takes it back, at once or after some scaled seconds. Harmless for what is back already.
    void Return(Ref<SceneObject> object, float afterSeconds = 0);
    void ReturnAll();

private:
    class Lent;
    struct Shelf;

    Shelf* Find(std::string_view name);
    Shelf* Find(const Ref<SceneObject>& original);
    Ref<SceneObject> Spawn(Shelf* shelf, const Vector3* position, Quaternion rotation,
                           Ref<SceneObject> parent);
    SceneObject& Make(Shelf& shelf);
    SceneObject& Home();

    std::string name_;
    std::vector<std::unique_ptr<Shelf>> shelves_;
    std::vector<Lent*> lent_;
    Ref<SceneObject> home_;  // an object of the scene, which holds what waits
};

}  // namespace talvenor
