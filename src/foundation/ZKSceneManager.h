#pragma once

#include <string_view>

#include "engine/core/Messages.h"
#include "engine/scene/Scenes.h"
#include "engine/values/Text.h"

namespace talvenor {

/// Tells the whole game of every scene that has been loaded: see OnSceneLoaded below.
struct ZKSceneManager {
    /// Calling it again changes nothing.
    static void Init();

    static bool IsCurrentScene(std::string_view scene) { return Scenes::Active() == scene; }
    static void LoadLevel(std::string_view scene) { Scenes::Load(scene); }
    static void ReloadCurrentScene() { Scenes::Load(Scenes::Active()); }
};

namespace MessageType {
constexpr Signal<Text> OnSceneLoaded{"OnSceneLoaded"};  // its name
}

}  // namespace talvenor
