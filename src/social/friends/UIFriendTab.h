#pragma once

#include "engine/scene/SceneObject.h"
#include "model/social/PFFriend.h"
#include "net/api/RequestSender.h"

namespace talvenor {

class Button;
class Label;

/// The player's friends, those online first, with buttons for the day's gifts.
class UIFriendTab : public Component {
public:
    Ref<SceneObject> contents;  // rows
    Ref<Label> txtFriendListCount, txtFriendPoint, txtDailySendStatus;
    Ref<Button> BtnAddFriend, BtnReferFriend, BtnAddSendAndReceiveAll, BtnActivity;
    Ref<SceneObject> notifyRequest, notifySendAndReceive, notifyMercenary;  // red dots

    void OnAddFriendClick();
    void OnReferFriendClick();
    void OnSendAndReceiveAllClick();
    void OnActivityButtonClick();

    /// Sorts friends: first those online, then those whose status isn't known, then the others, the last seen
    /// first.
    static PFFriend::List InOrder(PFFriend::List friends);

    void OnEnabled() override;

private:
    void Refresh();
    void RenderRows(const PFFriend::List& friends);
    void CheckMercenaryNotice();
    void FollowFriendPoints();
    void ShowFriendPoints(int points);
    void OnDownloadFriendCompleted();

    RequestSender ask_{this};
};

}  // namespace talvenor
