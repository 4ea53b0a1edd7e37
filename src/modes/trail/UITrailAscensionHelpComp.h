#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class Label;
class Toggle;

/// Who calls for help on the trail, and who has come to whose help.
class UITrailAscensionHelpComp : public Component {
public:
    Ref<Label> txtTitle, txtFriendHelpInfo;
    Ref<Toggle> toggleRequests, toggleReceived, toggleGiven;
    Ref<SceneObject> helpContent;

    void OnChangeToggle();
    void Hide();

    void OnEnabled() override { OnChangeToggle(); }
};

}  // namespace talvenor
