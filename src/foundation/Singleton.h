#pragma once

#include "engine/Loop.h"

namespace talvenor {

/// A service that doesn't belong to a scene and is created on first use: `class GameSpeed : public
/// Singleton<GameSpeed>`.
template <class T>
class Singleton {
public:
    static T& Instance() {
        if (!instance_) {
            instance_ = new T();
            Loop::OnReset().Add<&Forget>();
        }
        return *instance_;
    }
    static bool IsInstanceValid() { return instance_; }

private:
    static void Forget() {
        Loop::OnReset().Remove<&Forget>();
        delete std::exchange(instance_, nullptr);
    }

    static inline T* instance_ = nullptr;
};

}  // namespace talvenor
