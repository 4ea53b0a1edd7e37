#pragma once

#include "engine/scene/SceneObject.h"

namespace talvenor {

/// A manager that a scene may hold, and that goes with the scene. A second one removes itself.
template <class T>
class ManualSingletonMono : public Component {
public:
    /// Empty between scenes, and in those without one.
    static Ref<T> Instance() { return instance_; }
    static bool IsInstanceValid() { return static_cast<bool>(instance_); }

    /// Overrides have to call this first.
    void OnCreated() override {
        if (instance_) return DestroyNow(this);
        instance_ = static_cast<T*>(this);
    }
    void OnDestroyed() override {
        if (instance_.Get() == this) instance_ = nullptr;
    }

private:
    static inline Ref<T> instance_;
};

}  // namespace talvenor
