#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class Label;

/// Invites others by a link. The more players have accepted an invitation or a friend request, the more
/// rewards can be claimed.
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
