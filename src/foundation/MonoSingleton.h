#pragma once

#include <typeinfo>

#include "engine/Loop.h"
#include "engine/scene/Scenes.h"

namespace talvenor {

/// Creates the scene object for a manager that no scene contains. Throws if the program is quitting.
Ref<SceneObject> CreateTemporaryHolder(const std::type_info& manager);

/// A manager that always exists when code asks for it: the one in the scene, or else one that is created on
/// first use. Example: `class AbilityManager : public MonoSingleton<AbilityManager>`.
///
/// Init runs only once for each class, until Loop::Reset. If a manager is destroyed with its scene and a new
/// one replaces it, Init doesn't run again. So put what every instance needs into the constructor.
template <class T>
class MonoSingleton : public Component {
public:
    /// Returns the manager, and creates it if necessary. Throws if the program is quitting and there is no
    /// manager, so code that runs at that time has to call HasInstance first.
    static T& Instance() {
        if (T* instance = instance_.Get()) [[likely]]
            return *instance;
        return FindOrCreate();
    }
    /// Returns whether the manager exists, without creating it.
    static bool HasInstance() { return static_cast<bool>(instance_); }

    /// Called once, see above. Overrides of OnCreated and OnQuit have to call the base class first.
    virtual void Init() {}

    void OnCreated() override {
        if (!instance_) instance_ = static_cast<T*>(this);
        if (instance_.Get() != this) return DestroyNow(this);
        if (!InitOnce()) return;
        if (IsDontDestroyOnLoad_ && !Owner().Parent()) Owner().KeepBetweenScenes();
    }
    void OnQuit() override { instance_ = nullptr; }

protected:
    /// Set this to false in Init if the manager has to be destroyed with its scene.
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
