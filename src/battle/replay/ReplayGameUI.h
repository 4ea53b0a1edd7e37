#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class TextInput;

/// A panel for developers: fetches a replay by its number, and plays it. It stands on a battlefield of its
/// own, "scene_replay": ./play --dialog ReplayGameUI
class ReplayGameUI : public Component {
public:
    Ref<TextInput> inputReplayId;
    Ref<SceneObject> contentUI;

    void OnClickedReplayGame();
    void OnClickedReloadScene();
};

}  // namespace talvenor
