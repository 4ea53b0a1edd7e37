#pragma once

#include <string_view>

#include "engine/core/Messages.h"
#include "engine/scene/Scenes.h"
#include "engine/values/Text.h"

namespace talvenor {

/// Sends the signal OnSceneLoaded whenever a scene has been loaded.
struct ZKSceneManager {
    /// Starts sending the signal. Further calls change nothing.
    static void Init();

    static bool IsCurrentScene(std::string_view scene) { return Scenes::Active() == scene; }
    static void LoadLevel(std::string_view scene) { Scenes::Load(scene); }
    static void ReloadCurrentScene() { Scenes::Load(Scenes::Active()); }
};

namespace MessageType {
constexpr Signal<Text> OnSceneLoaded{"OnSceneLoaded"};  // the scene's name
}

}  // namespace talvenor
