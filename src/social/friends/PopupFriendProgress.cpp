#include "social/friends/PopupFriendProgress.h"

#include "assets/audio/SfxManager.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Rows.h"
#include "social/SocialSignals.h"
#include "social/friends/PFFriendManager.h"
#include "ui/widgets/PlayerRow.h"

namespace talvenor {

DESCRIBE(PopupFriendProgress, Extends<UIDialog>(), Member<&Self::contents>().Rows<PlayerRow>());

void PopupFriendProgress::Shown() {
    SfxManager::Play2D("SFX_OpenPopup");
    Messages::ListenWhileShown<&PopupFriendProgress::RemoveFormerFriends>(
        MessageType::OnDownloadFriendCompleted, this);
    ShowFriends();
}

void PopupFriendProgress::RemoveFormerFriends() {
    std::erase_if(param_.friendList, [](const FriendInfo& player) {
        return !PFFriendManager::IsFriend(player.FriendPlayFabId);
    });
    if (param_.friendList.empty()) return CloseDialog();
    ShowFriends();
}

void PopupFriendProgress::ShowFriends() {
    Rows(contents, param_.friendList.size(),
         [&](int i, PlayerRow& row) { row.Show(PublicPlayer::Of(param_.friendList[i])); });
}

}  // namespace talvenor
