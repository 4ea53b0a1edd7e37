#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

/// Installs an update that the store has for the game.
class ZKAndroidUpdate : public Component {
public:
    static bool IsShowUpdate() { return hasUpdateAvailable && !hasStartUpdate; }
    static void ChangeUpdateTypeImmediate();
    static void StartUpdate();

    void OnCreated() override;

private:
    void OnUpdateAvailable();
    void OnUpdateDownloaded();

    static inline bool hasUpdateAvailable = false, hasStartUpdate = false;
};

}  // namespace talvenor
