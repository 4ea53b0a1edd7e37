#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class Label;

/// Invites others by a link of the player's own, and rewards those whose friends have followed it.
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
