#include "social/chat/WhisperTo.h"

#include "engine/core/Messages.h"
#include "model/social/WhisperData.h"
#include "social/SocialSignals.h"
#include "social/chat/ClientWhisperManager.h"
#include "social/friends/PFFriendManager.h"
#include "ui/UIManager.h"
#include "ui/menu/UIRemote.h"

namespace talvenor {

void WhisperTo::Open(const PublicPlayer& player) {
    if (player.IsMe()) return;
    if (PFFriendManager::IsBlocked(player.id)) return ShowFloatingText("UI_PLAYER_SENT_TO_BLOCKED_PLAYER");
    const auto before = ClientWhisperManager::Instance().GetWhisperData(player.id);
    if (before && before->isBlockedByReceiver) return ShowFloatingText("UI_BLOCKED_PLAYER_SENT_TO_PLAYER");

    wanted = player;
    UIRemote::Show({UIDirection::TAB_SOCIAL, UIDirection::CHAT});
    Messages::Send(MessageType::OnMoveToWhisper);
}

}  // namespace talvenor
