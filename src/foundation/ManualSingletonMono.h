#pragma once

#include "engine/scene/SceneObject.h"

namespace talvenor {

/// A manager that exists only if other code or a scene creates it. If there is already one, a second one
/// destroys itself.
template <class T>
class ManualSingletonMono : public Component {
public:
    /// Returns the manager, or an empty reference if there is none.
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
