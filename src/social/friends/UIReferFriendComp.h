#pragma once

#include "items/Claim.h"
#include "social/friends/PopupReferFriend.h"

namespace talvenor {

class Button;
class ItemGrid;
class Label;
struct ConfigReferralRewardRecord;
struct FriendReferral;

/// The reward for a number of accepted invitations and friend requests.
class UIReferFriendComp : public Component {
public:
    Ref<Label> TextRequirement;
    Ref<ItemGrid> itemGrid;
    Ref<Button> ButtonAction;
    Ref<SceneObject> FxClaimable, pnlClaimed;

    void LoadUI(const ConfigReferralRewardRecord& config, const FriendReferral& model);
    void OnClickedClaimReward();

private:
    using State = PopupReferFriend::RewardStatus;
    void SetState(State state);

    const ConfigReferralRewardRecord* config_ = nullptr;
    State state_{};
    Claim claim_{this};
};

}  // namespace talvenor
