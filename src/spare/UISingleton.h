#pragma once

#include "engine/scene/Scenes.h"

namespace talvenor {

/// A manager of the screens. The first one stays until the program ends, with the whole tree it belongs to;
/// those that come with later scenes remove themselves.
template <class T>
class UISingleton : public Component {
public:
    /// Returns the instance, or null if there is none. Searches the scenes if it isn't known yet.
    static Ref<T> Instance() {
        if (!instance_) instance_ = Scenes::Find<T>();
        return instance_;
    }
    static bool IsInstanceValid() { return static_cast<bool>(instance_); }

    /// Overrides have to call the base first.
    void OnCreated() override {
        if (instance_ && instance_.Get() != this) return DestroyNow(this);
        instance_ = static_cast<T*>(this);
        Owner().Root()->KeepBetweenScenes();
    }

private:
    static inline Ref<T> instance_;
};

}  // namespace talvenor
