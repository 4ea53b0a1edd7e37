#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/scene/Component.h"
#include "engine/scene/Transform.h"

namespace talvenor {

class Description;

/// A thing in a scene: a name, a place, children, and the components that give it behaviour.
/// It belongs to its parent, or else to the engine. All other code holds a Ref.
class SceneObject final : public Object {
public:
    std::string name;
    std::string tag;
    int layer = 0;
    Transform transform{*this};

    /// Creates an active object. It becomes the last child of its parent, or the scene's last root.
    static Ref<SceneObject> Create(std::string_view name, Ref<SceneObject> parent = nullptr);
    /// Copies an object with everything below it. The copy has the same values in its described members, but
    /// none of the listeners that code has added. References inside the tree point into the copy. Works on
    /// templates and on objects in the scene.
    static Ref<SceneObject> Copy(Ref<SceneObject> original, Ref<SceneObject> parent = nullptr);

    /// Creates an object that serves as a template for copies. It stands outside the scene, so it is never
    /// shown, and no search of the scene finds it.
    static Ref<SceneObject> CreateTemplate(std::string_view name);
    bool IsTemplate() const { return template_; }

    bool IsActive() const { return active_; }
    /// Returns true if the object is active in the scene, and all its parents are, too.
    bool IsShown() const { return shown_; }
    void SetActive(bool active);

    Ref<SceneObject> Parent() const;
    Ref<SceneObject> Root() const;
    /// Returns true if this is the other object or stands somewhere below it.
    bool IsPartOf(const SceneObject& other) const;
    /// Moves the object to another parent. It keeps its place in the world, or else its place relative to the
    /// parent.
    void SetParent(Ref<SceneObject> parent, bool keepWorldPlace = true);
    int ChildCount() const { return static_cast<int>(children_.size()); }
    Ref<SceneObject> Child(int index) const;  // empty when there is none
    int SiblingIndex() const;
    void SetSiblingIndex(int index);  // the last place when the index is beyond it
    void MoveToFront() { SetSiblingIndex(0); }
    void MoveToBack() { SetSiblingIndex(1 << 30); }
    /// Finds a direct child by its name, or an object further down by a path with "/". Finds hidden ones,
    /// too.
    Ref<SceneObject> FindChild(std::string_view path) const;
    void SetLayerOfAll(int layer);

    /// Adds a component. `prepare` sets the designer's values before any hook runs.
    template <class T>
    T& Add(const std::function<void(T&)>& prepare = {}) {
        auto component = std::make_unique<T>();
        T& added = *component;
        if (prepare) prepare(added);
        Attach(std::move(component), Component::kClass<T>);
        return added;
    }
    /// Adds a component by the name of its described class. Returns an empty reference for an unknown name.
    Ref<Component> Add(std::string_view className);

    /// Returns the first component of a class or interface on this object, or null.
    template <class T>
    T* Get() const {
        for (const auto& component : components_) {
            if constexpr (std::is_final_v<T>) {  // nothing derives from it: no cast needed
                if (component->class_ == &Component::kClass<T>) return static_cast<T*>(component.get());
            } else {
                if (T* found = dynamic_cast<T*>(component.get())) return found;
            }
        }
        return nullptr;
    }
    template <class T>
    std::vector<Ref<T>> GetAll() const {
        std::vector<Ref<T>> all;
        for (const auto& component : components_)
            if (T* found = dynamic_cast<T*>(component.get())) all.push_back(found);
        return all;
    }
    /// Returns the first component whose described class, or one of its base classes, has this name.
    Ref<Component> Get(std::string_view className) const;
    template <class T>
    T& GetOrAdd() {
        T* found = Get<T>();
        return found ? *found : Add<T>();
    }
    /// Returns the first component of a class on this object or below it, depth first, or null.
    template <class T>
    T* GetInChildren(bool hiddenToo = false) const {
        if (!shown_ && !hiddenToo) return nullptr;
        if (T* found = Get<T>()) return found;
        for (const auto& child : children_)
            if (T* found = child->template GetInChildren<T>(hiddenToo)) return found;
        return nullptr;
    }
    template <class T>
    std::vector<Ref<T>> GetAllInChildren(bool hiddenToo = false) const {
        std::vector<Ref<T>> all;
        Collect(all, hiddenToo);
        return all;
    }
    /// Returns the first component of a class on this object or above it, or null.
    template <class T>
    T* GetInParents() const {
        for (const SceneObject* at = this; at; at = at->parent_)
            if (T* found = at->Get<T>()) return found;
        return nullptr;
    }
    std::vector<Ref<Component>> Components() const;

    /// Calls an operation by name on every component that has it.
    void Call(std::string_view operation);
    void Call(std::string_view operation, int argument);
    void Call(std::string_view operation, std::string_view argument);

    /// Keeps the object when another scene is loaded. Only works for objects without a parent.
    void KeepBetweenScenes();
    /// Returns a number that grows whenever an object in the scene is added, removed, shown or hidden, or
    /// gets another place in the tree. Code that caches what is there can compare it.
    static uint32_t Changes() { return changes; }
    /// Returns true if Destroy was called for this object.
    bool IsDying() const { return dying_; }

    SceneObject(const SceneObject&) = delete;
    ~SceneObject() override;

private:
    friend class Component;
    friend class Pool;
    friend class SceneLoop;
    friend class Transform;

    explicit SceneObject(std::string_view name);
    static std::unique_ptr<SceneObject> CopyTree(const SceneObject& original);
    using Copies = std::unordered_map<const Object*, Object*>;
    static std::unique_ptr<SceneObject> CopyTree(const SceneObject& original, Copies& copies);
    static SceneObject* Place(std::unique_ptr<SceneObject> object, SceneObject* parent);
    std::unique_ptr<SceneObject> TakeOut();
    std::vector<std::unique_ptr<SceneObject>>& Siblings() const;
    void Attach(std::unique_ptr<Component> component, const ComponentClass& type);
    void UpdateShown();
    template <class Gather>
    void SetShown(bool shown, const Gather& gather);
    template <class Gather>
    void GatherAll(const Gather& gather) const;
    template <class F>
    void CallEach(std::string_view operation, const F& call);
    void MakeTemplate(bool isTemplate);
    void NotifyMovedInTree(bool keptWorldPlace);
    void End();
    void EndLives();

    template <class T>
    void Collect(std::vector<Ref<T>>& all, bool hiddenToo) const {
        if (!shown_ && !hiddenToo) return;
        for (const auto& component : components_)
            if (T* found = dynamic_cast<T*>(component.get())) all.push_back(found);
        for (const auto& child : children_) child->Collect(all, hiddenToo);
    }

    static inline uint32_t changes = 1;

    SceneObject* parent_ = nullptr;
    std::vector<std::unique_ptr<SceneObject>> children_;
    std::vector<std::unique_ptr<Component>> components_;
    bool active_ = true;
    bool shown_ = false;
    bool template_ = false;
    bool kept_ = false;    // between scenes; only matters for roots
    bool dying_ = false;   // goes at the end of the frame
    bool ending_ = false;  // its last hooks are running
};

/// Destroy an object with everything below it, or one component, at the end of this frame.
void Destroy(Ref<SceneObject> object);
void Destroy(Ref<Component> component);
/// Destroy it at once. Code of the destroyed object that is running may go on to its end.
void DestroyNow(Ref<SceneObject> object);
void DestroyNow(Ref<Component> component);

}  // namespace talvenor
