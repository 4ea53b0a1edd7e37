#pragma once

#include "engine/core/Ref.h"

namespace talvenor {

class Routine;
class RoutineHandle;
class SceneObject;
class Transform;

/// What makes a scene object do something. Override the hooks you need; they have to be public.
///
/// OnCreated and OnEnabled run inside the call that adds, copies or activates the object, with the designer's
/// values in place. An object that was never active gets no hook at all.
class Component : public Object {
public:
    virtual void OnCreated() {}     // once, before any other hook
    virtual void OnEnabled() {}     // each time the component comes into action
    virtual void OnFirstFrame() {}  // once, before its first OnFrame
    virtual void OnFrame() {}
    virtual void OnLateFrame() {}  // after the OnFrame of all components
    virtual void OnFixedStep() {}  // every 0.02 s of scaled time
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}  // only after OnCreated
    virtual void OnQuit() {}       // the program ends; the scene still stands

    /// The scene object this component sits on.
    SceneObject& Owner() const;
    Transform& GetTransform() const;

    /// The component's own switch; it acts while this is on and its object is shown.
    bool IsEnabled() const { return enabled_; }
    void SetEnabled(bool enabled);
    bool IsActing() const { return acting_; }

    /// Runs the routine up to its first wait at once. It ends with this component, or when the object is
    /// switched off.
    RoutineHandle Run(Routine routine);
    void StopRoutines();

private:
    friend class SceneObject;
    friend class SceneLoop;
    SceneObject* owner_ = nullptr;
    bool enabled_ = true;
    bool created_ = false;
    bool acting_ = false;   // between OnEnabled and OnDisabled
    bool started_ = false;  // OnFirstFrame has run
};

}  // namespace talvenor
