#pragma once

#include "ui/widgets/OverPanel.h"

namespace talvenor {

class Label;
class Toggle;

/// The players who call for help on the trail, and the help that the player has received and given.
class UITrailAscensionHelpComp : public OverPanel {
public:
    Ref<Label> txtTitle, txtFriendHelpInfo;
    Ref<Toggle> toggleRequests, toggleReceived, toggleGiven;
    Ref<SceneObject> helpContent;

    void LoadUI();
    void OnChangeToggle();

    void OnEnabled() override { LoadUI(); }
};

}  // namespace talvenor
