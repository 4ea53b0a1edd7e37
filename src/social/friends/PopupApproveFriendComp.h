#pragma once

#include "net/api/RequestSender.h"
#include "social/friends/PopupApproveFriend.h"
#include "ui/widgets/PlayerRow.h"

namespace talvenor {

/// A player who asks for friendship, was found by the search, or is blocked.
class PopupApproveFriendComp : public PlayerRow {
public:
    Ref<SceneObject> BtnApprove, BtnReject, BtnRemove, BtnAddFriend;
    Ref<SceneObject> BtnRequestSent, BtnAcceptFriend;  // only show the state of a request

    void Render(const FriendInfo& player, PopupApproveFriend::SubTab subTab);

    void OnApproveClick();
    void OnRejectClick();
    void OnRemoveButtonClick();
    void OnAddFriendClick();

private:
    RequestSender ask_{this};
};

}  // namespace talvenor
