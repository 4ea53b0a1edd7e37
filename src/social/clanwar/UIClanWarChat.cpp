#include "social/clanwar/UIClanWarChat.h"

#include <algorithm>

#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/io/Preferences.h"
#include "foundation/PlayerPrefKeys.h"
#include "model/net/messages/ClanWarMessages.h"
#include "model/social/ChatMessage.h"
#include "model/social/ClanChat.h"
#include "social/SocialSignals.h"
#include "social/chat/ChatView.h"
#include "social/clan/ClientClanManager.h"
#include "social/friends/PFFriendManager.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(UIClanWarChat, Extends<OverPanel>(), MEMBERS(chat));

using Manager = ClientClanManager;
using News = List<std::shared_ptr<ClanCommonMessage>>;

int64_t UIClanWarChat::SeenUntil() { return Preferences::GetInt(PlayerPrefKeys::ClanWarNotiChat); }

void UIClanWarChat::RememberSeen() const {
    int64_t newest = 0;
    for (const auto& line : listChatMessage) newest = std::max(newest, line->createAt);
    if (newest > 0) Preferences::SetInt(PlayerPrefKeys::ClanWarNotiChat, static_cast<int>(newest));
}

static void Append(List<std::shared_ptr<ChatMessage>>& lines, const std::shared_ptr<ClanCommonMessage>& one) {
    const auto line = one && !PFFriendManager::IsBlocked(one->senderId) ? one->ToChatMessage() : nullptr;
    if (!line) return;
    line->chanel = ChatChanel::CLAN;
    lines.push_back(line);
}

void UIClanWarChat::OnCreated() { chat->onSend.Add<&UIClanWarChat::OnSend>(this); }

void UIClanWarChat::OnEnabled() {
    Messages::ListenWhileShown<&UIClanWarChat::OnReceived>(MessageType::OnClanWarChatReceived, this);
    listChatMessage = kEmpty;
    for (const auto& one : Manager::listWarChat) Append(listChatMessage, one);
    chat->Show(listChatMessage);
    chat->PinToBottom();
    RememberSeen();
}
void UIClanWarChat::OnReceived(const List<std::shared_ptr<ClanCommonMessage>>& news) {
    for (const auto& one : news) Append(listChatMessage, one);
    chat->Show(listChatMessage);
    chat->PinToBottom();
    RememberSeen();
}

/// Only sends the line, which appears when the server pushes it back.
void UIClanWarChat::OnSend(const Text& text, int emote, const ChatView::Outcome& outcome) {
    Manager::RequestSendChatClanWar(text, emote, [outcome](const auto* answer) { outcome(answer); });
}

}  // namespace talvenor
