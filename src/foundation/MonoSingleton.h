#pragma once

#include <typeinfo>

#include "engine/Loop.h"
#include "engine/scene/Scenes.h"

namespace talvenor {

/// The scene object for a manager that no scene holds. Throws when the program is quitting.
Ref<SceneObject> CreateTemporaryHolder(const std::type_info& manager);

/// A manager that is there whenever somebody asks for it: the one that a scene holds, or else one made on
/// first use. `class AbilityManager : public MonoSingleton<AbilityManager>`.
///
/// Init runs once for each class while the program runs, not once for each instance: when the manager went
/// with its scene and a new one takes over, Init does not run again. What every instance needs belongs in the
/// constructor.
template <class T>
class MonoSingleton : public Component {
public:
    /// Throws when the program is quitting and the manager has gone already: ask HasInstance there.
    static T& Instance() {
        if (T* instance = instance_.Get()) [[likely]]
            return *instance;
        return FindOrCreate();
    }
    /// Never makes one.
    static bool HasInstance() { return static_cast<bool>(instance_); }

    /// Overrides of this and of the hooks below have to call the base first.
    virtual void Init() {}

    void OnCreated() override {
        if (!instance_) instance_ = static_cast<T*>(this);
        if (instance_.Get() != this) return DestroyNow(this);
        if (!InitOnce()) return;
        if (IsDontDestroyOnLoad_ && !Owner().Parent()) Owner().KeepBetweenScenes();
    }
    void OnQuit() override { instance_ = nullptr; }

protected:
    /// Set this to false in Init if the manager has to go with its scene.
    static inline bool IsDontDestroyOnLoad_ = true;

private:
    static T& FindOrCreate() {
        instance_ = Scenes::Find<T>();
        if (!instance_) {
            T& made = CreateTemporaryHolder(typeid(T))->template Add<T>();
            if (!instance_) instance_ = &made;
        }
        InitOnce();
        return *instance_;
    }
    static bool InitOnce() {
        if (isInitialized_) return false;
        isInitialized_ = true;
        Loop::OnReset().Add<&Forget>();
        instance_->Init();
        return true;
    }
    static void Forget() {
        Loop::OnReset().Remove<&Forget>();
        instance_ = nullptr;
        isInitialized_ = false;
        IsDontDestroyOnLoad_ = true;
    }

    static inline Ref<T> instance_;
    static inline bool isInitialized_ = false;
};

}  // namespace talvenor
