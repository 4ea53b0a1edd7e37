#include "social/friends/PopupApproveFriendComp.h"

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "social/friends/PFFriendManager.h"

namespace talvenor {

DESCRIBE(PopupApproveFriendComp, Extends<PlayerRow>(),
         MEMBERS(BtnApprove, BtnReject, BtnRemove, BtnAddFriend, BtnRequestSent, BtnAcceptFriend),
         Operation<&Self::OnApproveClick>(), Operation<&Self::OnRejectClick>(),
         Operation<&Self::OnRemoveButtonClick>(), Operation<&Self::OnAddFriendClick>());

void PopupApproveFriendComp::Render(const FriendInfo& player, PopupApproveFriend::SubTab subTab) {
    using SubTab = PopupApproveFriend::SubTab;
    Show(PublicPlayer::Of(player));
    const Text& id = Shown().id;
    Ref<SceneObject> shown;
    if (subTab == SubTab::BLOCKED)
        shown = BtnRemove;
    else if (subTab == SubTab::SEARCH && PFFriendManager::IsSentFriendRequest(id))
        shown = BtnRequestSent;
    else if (subTab == SubTab::SEARCH && PFFriendManager::CanApproveFriendRequest(id))
        shown = BtnAcceptFriend;
    else if (subTab == SubTab::SEARCH && !PFFriendManager::IsFriend(id) && !Shown().IsMe())
        shown = BtnAddFriend;
    for (const Ref<SceneObject>& one : {BtnRemove, BtnRequestSent, BtnAcceptFriend, BtnAddFriend})
        one->SetActive(one == shown);
    BtnApprove->SetActive(subTab == SubTab::REQUESTS);
    BtnReject->SetActive(subTab == SubTab::REQUESTS);
}

void PopupApproveFriendComp::OnApproveClick() {
    if (!PopupApproveFriend::IsFull()) PFFriendManager::RequestApproveFriends(ask_, {Shown().id}, true);
}
void PopupApproveFriendComp::OnRejectClick() {
    PFFriendManager::RequestApproveFriends(ask_, {Shown().id}, false);
}

void PopupApproveFriendComp::OnAddFriendClick() {
    PFFriendManager::RequestAddFriend(ask_, Shown().id, [this, id = Shown().id] {
        if (Shown().id != id) return;
        BtnAddFriend->SetActive(false);
        BtnRequestSent->SetActive(true);
    });
}

void PopupApproveFriendComp::OnRemoveButtonClick() {
    PFFriendManager::RequestUnBlockFriend(ask_, Shown().id, Shown().server);
}

}  // namespace talvenor
