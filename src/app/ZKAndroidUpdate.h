#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

/// Follows an update that the store has for the game, in the scenes of the login and of the menu.
class ZKAndroidUpdate : public Component {
public:
    /// There is one that nobody has started yet.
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
