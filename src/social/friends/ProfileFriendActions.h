#pragma once

#include <functional>

#include "engine/core/Messages.h"
#include "engine/scene/Component.h"
#include "model/social/FriendStatus.h"
#include "net/api/RequestSender.h"
#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

class Button;

/// What a player can do with another one whose profile he looks at.
class ProfileFriendActions : public Component {
public:
    Ref<Button> ButtonFriendAddFriend, ButtonFriendAcceptRequest, ButtonFriendDelete, ButtonFriendBlock,
        ButtonFriendUnblock, ButtonFriendChat;
    Ref<SceneObject> ButtonFriendSentRequest;  // shows that a request was sent

    void Setup(const PublicPlayer& player);

    void OnButtonAddFriend();
    void OnButtonAcceptFriend();
    void OnButtonDeleteFriendClick();
    void OnButtonFriendBlock();
    void OnButtonFriendUnblock();
    void OnButtonChat();

    void OnEnabled() override;

private:
    using Self = ProfileFriendActions;

    void RenderFriendButtons(FriendStatus status);
    void OnDownloadFriendCompleted();
    void Ask(const char* question, const char* caption, void (Self::*then)());
    void Remove();
    void Block();
    /// Returns the callback of a request: it shows the buttons for the new `status`, and sends `change`.
    std::function<void()> Then(FriendStatus status, Signal<Text> change);

    PublicPlayer player_;
    RequestSender ask_{this};
};

}  // namespace talvenor
