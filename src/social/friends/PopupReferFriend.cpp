#include "social/friends/PopupReferFriend.h"

#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "model/config/ConfigReferralReward.h"
#include "model/config/GameConfigManager.h"
#include "model/social/FriendRecords.h"
#include "net/NetSignals.h"
#include "platform/ShareSheet.h"
#include "platform/ZKFirebaseAPI.h"
#include "social/friends/UIReferFriendComp.h"

namespace talvenor {

DESCRIBE(PopupReferFriend, Extends<UIDialog>(), MEMBERS(invitedFriendNum),
         Member<&Self::PanelReward>().Rows<UIReferFriendComp>(),
         Operation<&Self::onInviteClick>().Button().Caption("UI_INVITE_FRIENDS"));

void PopupReferFriend::Shown() {
    Messages::ListenWhileShown<&PopupReferFriend::UpdateUI>(MessageType::OnReceiveFFUpdateMessage, this);
    UpdateUI();
}
void PopupReferFriend::UpdateUI() {
    FriendReferral referral;
    if (useMockupData)
        referral = {.numInvited = 12, .dictClaimReward = {{0, true}}};
    else if (Me().Data.KeyFriend.friendReferral)
        referral = *Me().Data.KeyFriend.friendReferral;
    std::vector<const ConfigReferralRewardRecord*> milestones;
    for (const auto* record : GameConfigManager::configReferralReward->Records())
        if (record->rewardId.starts_with("milestone")) milestones.push_back(record);
    Rows(PanelReward, milestones.size(),
         [&](int i, UIReferFriendComp& row) { row.LoadUI(*milestones[i], referral); });
    invitedFriendNum->SetText(std::to_string(referral.numInvited));
}

void PopupReferFriend::onInviteClick() {
    ZKFirebaseAPI::GetShortLink("/?invitedby=" + std::string(Me().PlayerId), [](const std::string& link) {
        ShareSheet::Instance().ShareText("Play", link);
    });
}

}  // namespace talvenor
