#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/values/Utf16.h"
#include "foundation/UtcTime.h"
#include "model/net/Debugger.h"
#include "model/net/messages/ChatMessages.h"
#include "model/net/messages/ClanMessages.h"
#include "model/social/ChatMessage.h"
#include "net/chat/ServerChatNetwork.h"
#include "social/SocialSignals.h"
#include "social/chat/ChatView.h"
#include "social/chat/ClientWhisperManager.h"
#include "social/chat/UIChatTab.h"
#include "social/clan/ClientClanManager.h"
#include "social/friends/PFFriendManager.h"
#include "ui/UIManager.h"
#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

/// Makes the player's line for the clan or a whisper, which the server only passes on.
static UIChatTab::Line MyLine(ChatChanel chanel, const Text& roomName, const Text& text, int emote) {
    return std::make_shared<ChatMessage>(
        ChatMessage{.playerId = Me().PlayerId,
                    .playerName = Me().Profile.DisplayName(),
                    .frame = Me().Statistic.Frame,
                    .avatar = Me().Statistic.Avatar,
                    .createAt = UtcTime::CurrentSeconds(),
                    .textMessage = std::string(Utf16Prefix(text, ChatMessage::kLongestLine)),
                    .emote = emote,
                    .chanel = chanel,
                    .roomName = roomName,
                    .playerServer = Me().Statistic.Server});
}

static void Refuse(const char* why, const UIChatTab::Sent& sent) {
    ShowFloatingText(why);
    sent(nullptr);
}

void UIChatTab::RequestChat(int server, ChatChanel chanel, const Text& roomName, const Text& text, int emote,
                            const Sent& sent) {
    const ClientChatPlayer* player = ServerChatNetwork::Instance().PlayerMe();
    if (!player || !player->IsValidConnection()) return Refuse("UI_NETWORK_ERROR", sent);
    if (emote < 1 && text.empty()) return LogError("Invalid chat content");
    ServerChatNetwork::Instance().SendRequest(
        ChatPlayerSendChatRequest{.server = server,
                                  .message = emote < 1 ? text : Text(),
                                  .emote = std::max(emote, 0),
                                  .chanel = chanel,
                                  .roomName = roomName},
        {.success = [sent](ChatPlayerSendChatResponse& answer, ClientChatPlayer&) { sent(answer.msg); },
         .error =
             [sent](ChatPlayerSendChatResponse&, int error) {
                 LogError("Receive error RequestChat, error={}",
                          Debugger::FindConstName<NetChatErrorCode>(error));
                 sent(nullptr);
             },
         .onTimeOut = [sent] { sent(nullptr); }});
}

void UIChatTab::RequestClanChat(const Text& text, int emote, const Sent& sent) {
    if (!Me().IsJoinedClan()) return LogError("Not Joined Clan???");
    const Line line = MyLine(ChatChanel::CLAN, "", text, emote);
    ClientClanManager::RequestSendChat(line->textMessage, emote,
                                       [line, sent](const auto* answer) { sent(answer ? line : nullptr); });
}

void UIChatTab::RequestWhisper(const Text& text, int emote, const PublicPlayer& receiver, const Sent& sent) {
    ClientWhisperManager& whispers = ClientWhisperManager::Instance();
    const auto known = whispers.GetWhisperData(receiver.id);
    if (known && known->isBlockedByReceiver) return Refuse("UI_BLOCKED_PLAYER_SENT_TO_PLAYER", sent);
    const Line line = MyLine(ChatChanel::WHISPER, receiver.id, text, emote);
    whispers.UpdateListMessage(
        receiver.id, receiver.server, line, receiver.name, receiver.avatar, receiver.frame, true,
        [line, sent](bool isSent) { sent(isSent ? line : nullptr); }, true);
}

// --- What the player has typed

void UIChatTab::OnSend(const Text& text, int emote, const ChatView::Outcome& outcome) {
    const Sent sent = [self = Ref(this), outcome](const Line& line) {
        outcome(line != nullptr);
        if (self && line) self->OnSent(line);
    };
    const ChannelName to = currentChatRoom_;
    if (Current() != to) return sent(nullptr);  // the channel has just gone
    if (to.channel == ChatChanel::CLAN) return RequestClanChat(text, emote, sent);
    if (to.channel != ChatChanel::WHISPER)
        return RequestChat(Me().Statistic.Server, to.channel, to.roomName, text, emote, sent);
    PFDataManager::Instance().GetPlayerProfile(
        to.roomName, to.server,
        [=](const auto& partner) {
            if (!partner) return sent(nullptr);
            if (PFFriendManager::IsBlocked(partner->PlayerId))
                return Refuse("UI_PLAYER_SENT_TO_BLOCKED_PLAYER", sent);
            RequestWhisper(text, emote, PublicPlayer::Of(*partner), sent);
        },
        {.showError = true});
}

/// Keeps only lines of the chat server; ClientClanManager and ClientWhisperManager keep the others.
void UIChatTab::OnSent(const Line& line) {
    if (line->chanel == ChatChanel::GLOBAL || line->chanel == ChatChanel::LANGUAGE)
        RoomLines({line->chanel, line->roomName}).push_back(line);
    Messages::Send(MessageType::OnReceiveNewMessage, line);
    if (!IsEnabledAndShown()) return;
    line->chanel == ChatChanel::WHISPER ? Show() : ShowLines();
    chat->PinToBottom(0.2f);
}

}  // namespace talvenor
