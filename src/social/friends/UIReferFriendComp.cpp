#include "social/friends/UIReferFriendComp.h"

#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "items/ItemGrid.h"
#include "model/config/ConfigReferralReward.h"
#include "model/net/messages/FriendMessages.h"
#include "model/social/FriendRecords.h"
#include "social/SocialSignals.h"

namespace talvenor {

DESCRIBE(UIReferFriendComp, MEMBERS(TextRequirement, itemGrid),
         Member<&Self::ButtonAction, &Self::OnClickedClaimReward>(), MEMBERS(FxClaimable, pnlClaimed));

void UIReferFriendComp::LoadUI(const ConfigReferralRewardRecord& config, const FriendReferral& model) {
    config_ = &config;
    TextRequirement->SetText(std::to_string(config.numInviteRequire));
    itemGrid->SetGiftPack(config.GenerateGiftPack());
    SetState(model.numInvited < config.numInviteRequire ? State::Unreceivable
             : model.dictClaimReward.Get(config.id)     ? State::Received
                                                        : State::Receivable);
}

void UIReferFriendComp::SetState(State state) {
    state_ = state;
    FxClaimable->SetActive(state == State::Receivable);
    pnlClaimed->SetActive(state == State::Received);
    ButtonAction->Owner().SetActive(state != State::Received);
    ButtonAction->SetInteractable(state == State::Receivable);
}

void UIReferFriendComp::OnClickedClaimReward() {
    if (state_ != State::Receivable) return;
    claim_.Send(ClaimRewardRequest{.rewardIndex = config_->id}, [this] {
        if (Me().Data.KeyFriend.friendReferral) LoadUI(*config_, *Me().Data.KeyFriend.friendReferral);
        Messages::Send(MessageType::OnClaimReferralReward);
    });
}

}  // namespace talvenor
