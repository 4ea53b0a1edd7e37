#include "social/friends/ProfileFriendActions.h"

#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "foundation/QEVGameConst.h"
#include "social/SocialSignals.h"
#include "social/chat/WhisperTo.h"
#include "social/friends/PFFriendManager.h"
#include "ui/Confirm.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(ProfileFriendActions,
         Member<&Self::ButtonFriendAddFriend, &Self::OnButtonAddFriend>().Caption("UI_ADD_FRIEND"),
         Member<&Self::ButtonFriendAcceptRequest, &Self::OnButtonAcceptFriend>().Caption("UI_ACCEPT_FRIEND"),
         MEMBERS(ButtonFriendSentRequest),
         Member<&Self::ButtonFriendChat, &Self::OnButtonChat>().Caption("UI_WHISPER"),
         Member<&Self::ButtonFriendDelete, &Self::OnButtonDeleteFriendClick>().Caption("UI_END_FRIENDSHIP"),
         Member<&Self::ButtonFriendBlock, &Self::OnButtonFriendBlock>().Caption("UI_BLOCK"),
         Member<&Self::ButtonFriendUnblock, &Self::OnButtonFriendUnblock>().Caption("UI_UNBLOCK"));

/// Shows the buttons for a player. They are hidden on the player's own profile, even where he sees it as
/// others do.
void ProfileFriendActions::Setup(const PublicPlayer& player) {
    player_ = player;
    Owner().SetActive(!player.IsMe());
    RenderFriendButtons(PFFriendManager::FriendInfos.GetFriendStatus(player.id));
}

void ProfileFriendActions::RenderFriendButtons(FriendStatus status) {
    using enum FriendStatus;
    const bool isBlocked = status == BLOCKED, isFriend = status == FRIEND;
    const bool isAsked = status == REQUESTED, hasAsked = status == RESPONSE;
    ButtonFriendAddFriend->Owner().SetActive(!isFriend && !isAsked && !hasAsked);
    ButtonFriendAcceptRequest->Owner().SetActive(hasAsked);
    ButtonFriendSentRequest->SetActive(isAsked);
    ButtonFriendChat->Owner().SetActive(!isBlocked && Description::Of("UIChatTab"));
    ButtonFriendDelete->Owner().SetActive(isFriend);
    ButtonFriendBlock->Owner().SetActive(!isBlocked);
    ButtonFriendUnblock->Owner().SetActive(isBlocked);
}

void ProfileFriendActions::OnEnabled() {
    Messages::ListenWhileShown<&ProfileFriendActions::OnDownloadFriendCompleted>(
        MessageType::OnDownloadFriendCompleted, this);
}
void ProfileFriendActions::OnDownloadFriendCompleted() {
    RenderFriendButtons(PFFriendManager::FriendInfos.GetFriendStatus(player_.id));
}

std::function<void()> ProfileFriendActions::Then(FriendStatus status, Signal<Text> change) {
    return [this, id = player_.id, status, change] {
        if (player_.id == id) RenderFriendButtons(status);
        Messages::Send(change, id);
    };
}

void ProfileFriendActions::OnButtonAddFriend() {
    if (PFFriendManager::IsBlocked(player_.id)) return ShowFloatingText("UI_PLAYER_HAS_BEEN_BLOCK");
    const auto then = Then(FriendStatus::REQUESTED, MessageType::OnSendFriendRequest);
    PFFriendManager::RequestAddFriend(ask_, player_.id, [then] {
        ShowFloatingText("UI_REQUEST_SENT", FloatingType::OK);
        then();
    });
}

void ProfileFriendActions::OnButtonAcceptFriend() {
    PFFriendManager::RequestApproveFriends(ask_, {player_.id}, true,
                                           Then(FriendStatus::FRIEND, MessageType::OnApproveFriendRequest));
}

/// Asks a question, and calls `then` if the player says yes.
void ProfileFriendActions::Ask(const char* question, const char* caption, void (Self::*then)()) {
    const auto yes = [this, id = player_.id, then] {
        if (player_.id == id) (this->*then)();
    };
    Confirm(question, this, yes, caption);
}

void ProfileFriendActions::OnButtonDeleteFriendClick() {
    Ask("UI_FRIEND_REMOVE_CONFIRM", "UI_NOTICE", &Self::Remove);
}
void ProfileFriendActions::Remove() {
    PFFriendManager::RequestDeleteFriend(ask_, player_.id,
                                         Then(FriendStatus::NOT_EXIST, MessageType::OnUnfriendRequest));
}

void ProfileFriendActions::OnButtonFriendBlock() {
    if (PFFriendManager::IsBlocked(player_.id)) return;
    if (std::ssize(PFFriendManager::GetBlockedList()) >= QEVGameConst::MAX_BLOCK_PLAYER_COUNT)
        return ShowFloatingText("UI_FULL_BLOCKED_LIST");
    Ask("UI_BLOCK_PLAYER_MSG", "UI_BLOCK_PLAYER_NOTICE", &Self::Block);
}
void ProfileFriendActions::Block() {
    PFFriendManager::RequestBlockFriend(ask_, player_.id, player_.server,
                                        Then(FriendStatus::BLOCKED, MessageType::OnBlockFriendRequest));
}
void ProfileFriendActions::OnButtonFriendUnblock() {
    if (!PFFriendManager::IsBlocked(player_.id)) return;
    PFFriendManager::RequestUnBlockFriend(ask_, player_.id, player_.server,
                                          Then(FriendStatus::NOT_EXIST, MessageType::OnBlockFriendRequest));
}

void ProfileFriendActions::OnButtonChat() { WhisperTo::Open(player_); }

}  // namespace talvenor
