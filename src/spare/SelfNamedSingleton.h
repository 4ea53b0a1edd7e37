#pragma once

#include <typeinfo>

#include "engine/Loop.h"
#include "engine/core/Log.h"
#include "engine/scene/Scenes.h"

namespace talvenor {

/// Like MonoSingleton, but if no scene has one, it gets an object that is named after the class. One
/// that is created while another is in use is destroyed with its whole object.
template <class T>
class SelfNamedSingleton : public Component {
public:
    static T& Instance() {
        if (!instance_) instance_ = Scenes::Find<T>();
        if (!instance_) {
            T& made = SceneObject::Create(ReadableName(typeid(T).name()))->template Add<T>();
            instance_ = &made;
        }
        if (!std::exchange(instance_->isInitialized_, true)) instance_->Initialize();
        return *instance_;
    }

    /// Runs once for each instance, at its first use.
    virtual void Initialize() {}

    /// Overrides have to call the base first.
    void OnCreated() override {
        if (!Loop::IsQuitting() && !Owner().Parent()) Owner().KeepBetweenScenes();
        if (instance_ && instance_.Get() != this) DestroyNow(&Owner());
    }

private:
    static inline Ref<T> instance_;
    bool isInitialized_ = false;
};

}  // namespace talvenor
