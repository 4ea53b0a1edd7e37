#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

/// Lends out copies of templates and takes them back, for what comes and goes all the time: projectiles,
/// effects, sounds. There is a pool for each name, such as "QEV".
///
/// Objects that come back are hidden and lent again later. Their components keep the values they have by
/// then: OnCreated runs only once, OnEnabled each time. References to a returned object and its parts become
/// empty, so that nobody disturbs its next user. Only those in described members of the template's components
/// stay.
class Pool {
public:
    static Pool& Of(std::string_view name);
    explicit Pool(std::string_view name);
    ~Pool();
    Pool(const Pool&) = delete;

    /// Adds a template, which code can then spawn by its name.
    void Add(Ref<SceneObject> original);
    /// Raised for an unknown name. A handler can return the template for it.
    Event<Ref<SceneObject>(std::string_view name)> OnMissing;

    /// Lends an object, at a place in the world, or relative to its parent as the template is. Returns an
    /// empty reference for an unknown name.
    Ref<SceneObject> Spawn(std::string_view name, Ref<SceneObject> parent = nullptr);
    Ref<SceneObject> Spawn(std::string_view name, Vector3 position, Quaternion rotation = kNoRotation,
                           Ref<SceneObject> parent = nullptr);
    Ref<SceneObject> Spawn(Ref<SceneObject> original, Ref<SceneObject> parent = nullptr);
    Ref<SceneObject> Spawn(Ref<SceneObject> original, Vector3 position, Quaternion rotation = kNoRotation,
                           Ref<SceneObject> parent = nullptr);

    /// Returns true if this pool has lent the object and not taken it back yet.
    bool IsSpawned(Ref<SceneObject> object) const;
    std::vector<Ref<SceneObject>> Spawned() const;
    /// Takes an object back, at once or after some scaled seconds. Does nothing if it is back already.
    void Return(Ref<SceneObject> object, float afterSeconds = 0);
    void ReturnAll();

private:
    class Lent;
    struct TemplatePool;

    TemplatePool* Find(std::string_view name);
    TemplatePool* Find(const Ref<SceneObject>& original);
    Ref<SceneObject> Spawn(TemplatePool* templatePool, const Vector3* position, Quaternion rotation,
                           Ref<SceneObject> parent);
    SceneObject& Make(TemplatePool& templatePool);
    SceneObject& Home();

    std::string name_;
    std::vector<std::unique_ptr<TemplatePool>> templatePools_;
    std::vector<Lent*> lent_;
    Ref<SceneObject> home_;  // parent of the objects that have no other
};

}  // namespace talvenor
