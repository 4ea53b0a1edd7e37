#pragma once

#include <memory>
#include <type_traits>

#include "engine/core/Ref.h"

namespace talvenor {

class Component;
class Routine;
class RoutineHandle;
class RunningRoutine;
class SceneObject;
class Transform;

/// What the engine knows about a class of components; there is one for each: Component::kClass<T>.
struct ComponentClass {
    enum Hook : uint8_t {
        kFrame = 1,
        kLateFrame = 2,
        kFixedStep = 4,
        kFirstFrame = 8,
        kQuit = 16,
        kMovedInTree = 32
    };

    Component* (*create)() = nullptr;  // null if the class is abstract or needs arguments
    uint32_t size = 0;
    uint8_t hooks = 0;  // which of these hooks it overrides; the others are not called

    template <class T>
    static constexpr ComponentClass Of() {
        using Plain = void (Component::*)();
        ComponentClass type;
        type.size = sizeof(T);
        if constexpr (std::is_default_constructible_v<T>) {
            type.create = []() -> Component* { return new T(); };
        }
        if (!std::is_same_v<decltype(&T::OnFrame), Plain>) type.hooks |= kFrame;
        if (!std::is_same_v<decltype(&T::OnLateFrame), Plain>) type.hooks |= kLateFrame;
        if (!std::is_same_v<decltype(&T::OnFixedStep), Plain>) type.hooks |= kFixedStep;
        if (!std::is_same_v<decltype(&T::OnFirstFrame), Plain>) type.hooks |= kFirstFrame;
        if (!std::is_same_v<decltype(&T::OnQuit), Plain>) type.hooks |= kQuit;
        if (!std::is_same_v<decltype(&T::OnMovedInTree), void (Component::*)(bool)>)
            type.hooks |= kMovedInTree;
        return type;
    }
};

/// A part of a scene object, which makes it do something. Override the hooks you need as public functions.
///
/// OnCreated and OnEnabled run inside the call that causes them, with the designer's values in place. In a
/// tree, the first OnEnabled comes after the last OnCreated. An object that was never shown only gets
/// OnMovedInTree and OnCopied.
class Component : public Object {
public:
    virtual void OnCreated() {}     // once, when it is first shown
    virtual void OnEnabled() {}     // each time the component starts to act
    virtual void OnFirstFrame() {}  // once, before its first OnFrame, OnLateFrame or OnFixedStep
    virtual void OnFrame() {}
    virtual void OnLateFrame() {}  // after the OnFrame of all components
    virtual void OnFixedStep() {}  // every 0.02 s of scaled time
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}  // only after OnCreated
    virtual void OnQuit() {}       // the program ends; the scene still stands
    /// Called when the object is moved to another parent, or to another place among its siblings. Hidden
    /// objects get this call, too. `keptWorldPlace` is true if the object has kept its place in the world.
    virtual void OnMovedInTree(bool /*keptWorldPlace*/) {}
    /// Called on a copy, which already has the original's described members. Override it to copy other
    /// values.
    virtual void OnCopied(const Component& /*original*/) {}

    /// Returns the scene object that this component belongs to.
    SceneObject& Owner() const {
        if (!owner_) [[unlikely]]
            ThrowNoOwner();
        return *owner_;
    }
    Transform& GetTransform() const;

    /// Returns whether the component itself is switched on. It only acts if its object is shown, too.
    bool IsEnabled() const { return enabled_; }
    void SetEnabled(bool enabled);
    bool IsEnabledAndShown() const { return enabledAndShown_; }

    /// Returns an object that lives until the component is hidden or switched off the next time. Handlers and
    /// callbacks that belong to it end with it, such as one for an answer that comes too late:
    ///
    ///     SendRequest(..., {.success = [this, visit = Visit()](auto&, auto&) { if (visit) Show(); }});
    Ref<Object> Visit();

    /// Runs the routine up to its first wait at once. It ends with this component, or when the object is
    /// hidden; on a hidden object it does not start.
    RoutineHandle Run(Routine routine);
    /// Runs a lambda as a routine: Run([=]() -> Routine { ... }). What it captures lives as long as the
    /// routine.
    template <class F>
    requires std::is_invocable_v<F&> RoutineHandle Run(F lambda);
    void StopRoutines();

    template <class T>
    static constexpr ComponentClass kClass = ComponentClass::Of<T>();

private:
    friend class Pool;
    friend class SceneObject;
    friend class SceneLoop;
    friend class RunningRoutine;

    [[noreturn]] static void ThrowNoOwner();
    void Create();
    void UpdateEnabledAndShown();
    void End();
    void RunLastHook();

    SceneObject* owner_ = nullptr;
    const ComponentClass* class_ = nullptr;
    RunningRoutine* routines_ = nullptr;
    std::unique_ptr<Object> visit_;
    uint32_t places_[3] = {};  // in the loop's lists for OnFrame, OnLateFrame and OnFixedStep
    bool enabled_ = true;
    bool created_ = false;
    bool enabledAndShown_ = false;  // between OnEnabled and OnDisabled
    bool started_ = false;          // OnFirstFrame has run
};

}  // namespace talvenor
