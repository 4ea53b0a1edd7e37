#include "social/friends/PopupApproveFriendComp.h"

#include <utility>

#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "foundation/MessageType.h"
#include "heroes/mercenaries/MercenaryManager.h"
#include "social/friends/PFFriendManager.h"

namespace talvenor {

DESCRIBE(PopupApproveFriendComp, Extends<PlayerRow>(),
         MEMBERS(BtnApprove, BtnReject, BtnRemove, BtnAddFriend, BtnRequestSent, BtnAcceptFriend),
         Operation<&Self::OnApproveClick>(), Operation<&Self::OnRejectClick>(),
         Operation<&Self::OnRemoveButtonClick>(), Operation<&Self::OnAddFriendClick>());

void PopupApproveFriendComp::Render(const FriendInfo& player, PopupApproveFriend* parent,
                                    PopupApproveFriend::SubTab subTab) {
    using SubTab = PopupApproveFriend::SubTab;
    parent_ = parent;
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
    if (!sendLock_.IsLocked() && !PopupApproveFriend::IsFull()) Answer(true);
}
void PopupApproveFriendComp::OnRejectClick() {
    if (!sendLock_.IsLocked()) Answer(false);
}

void PopupApproveFriendComp::Answer(bool isApprove) {
    sendLock_.Lock();
    const Ref<PopupApproveFriendComp> self = this;
    const List<Text> ids = {Shown().id};
    PFFriendManager::RequestApproveFriends(ids, {isApprove}, [=](bool isDone, ClientDataPlayer*) {
        if (isDone && isApprove) MercenaryManager::ForceDownloadInNextFetch();
        if (!self) return;
        self->sendLock_.Unlock();
        if (!isDone || !self->parent_) return;
        isApprove ? self->parent_->OnApproveFriendRequests(ids) : self->parent_->OnRejectFriendRequests(ids);
    });
}

void PopupApproveFriendComp::OnAddFriendClick() {
    if (sendLock_.IsLocked()) return;
    sendLock_.Lock();
    const Ref<PopupApproveFriendComp> self = this;
    PFFriendManager::RequestAddFriend(Shown().id, [self, id = Shown().id](int error, ClientDataPlayer*) {
        if (!error) PFFriendManager::PullFriendInfos(true);
        if (!self) return;
        self->sendLock_.Unlock();
        if (error || self->Shown().id != id) return;
        self->BtnAddFriend->SetActive(false);
        self->BtnRequestSent->SetActive(true);
    });
}

/// The chat shows his lines again.
void PopupApproveFriendComp::OnRemoveButtonClick() {
    if (sendLock_.IsLocked()) return;
    sendLock_.Lock();
    const Ref<PopupApproveFriendComp> self = this;
    PFFriendManager::RequestUnBlockFriend(
        Shown().id, Shown().server, [self, id = Shown().id](int error, ClientDataPlayer*) {
            if (self) self->sendLock_.Unlock();
            if (error) return;
            PFFriendManager::FriendInfos.Remove(id);
            Messages::Send(MessageType::UpdateChannelChatMessage, std::pair(id, false));
            Messages::Send(MessageType::OnDownloadFriendCompleted);
        });
}

}  // namespace talvenor
