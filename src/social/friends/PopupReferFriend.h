#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class Label;

/// Invites others by a link, and rewards the player for each one who has followed it.
class PopupReferFriend : public UIDialog {
public:
    enum class RewardStatus { Unreceivable, Receivable, Received };

    Ref<Label> invitedFriendNum;
    Ref<SceneObject> PanelReward;

    void onInviteClick();

    void Shown() override;

private:
    void UpdateUI();
};

}  // namespace talvenor
