#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/values/Utf16.h"
#include "foundation/UtcTime.h"
#include "model/net/Debugger.h"
#include "model/net/messages/ChatMessages.h"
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

/// For the clan and for whispers, where the server only passes the line on.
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

void UIChatTab::RequestChat(int server, ChatChanel chanel, const Text& roomName, const Text& text, int emote,
                            Sent sent) {
    const ClientChatPlayer* player = ServerChatNetwork::Instance().PlayerMe();
    if (!player || !player->IsValidConnection()) return Tell("UI_NETWORK_ERROR");
    if (emote < 1 && text.empty()) return LogError("Invalid chat content");
    ServerChatNetwork::Instance().SendRequest(
        ChatPlayerSendChatRequest{.server = server,
                                  .message = emote < 1 ? text : Text(),
                                  .emote = std::max(emote, 0),
                                  .chanel = chanel,
                                  .roomName = roomName},
        {.success =
             [sent = std::move(sent)](ChatPlayerSendChatResponse& answer, ClientChatPlayer&) {
                 if (answer.msg && sent) sent(answer.msg);
             },
         .error =
             [](ChatPlayerSendChatResponse&, int error) {
                 LogError("Receive error RequestChat, error={}",
                          Debugger::FindConstName<NetChatErrorCode>(error));
             }});
}

void UIChatTab::RequestClanChat(const Text& text, int emote, Sent sent) {
    if (!Me().IsJoinedClan()) return LogError("Not Joined Clan???");
    const Line line = MyLine(ChatChanel::CLAN, "", text, emote);
    ClientClanManager::RequestSendChat(line->textMessage, emote,
                                       [line, sent = std::move(sent)](const auto* answer) {
                                           if (answer && sent) sent(line);
                                       });
}

void UIChatTab::RequestWhisper(const Text& text, int emote, const PublicPlayer& receiver, Sent sent) {
    ClientWhisperManager& whispers = ClientWhisperManager::Instance();
    const auto known = whispers.GetWhisperData(receiver.id);
    if (known && known->isBlockedByReceiver) return Tell("UI_BLOCKED_PLAYER_SENT_TO_PLAYER");
    const Line line = MyLine(ChatChanel::WHISPER, receiver.id, text, emote);
    whispers.UpdateListMessage(
        receiver.id, receiver.server, line, receiver.name, receiver.avatar, receiver.frame, true,
        [line, sent = std::move(sent)] {
            if (sent) sent(line);
        },
        true);
}

// --- From the page

void UIChatTab::OnSend(const Text& text, int emote) {
    const Sent sent = [self = Ref(this)](const Line& line) {
        if (self) self->OnSent(line);
    };
    const ChannelName to = currentChatRoom_;
    if (Current() != to) return;  // it has just gone
    if (to.channel == ChatChanel::CLAN) return RequestClanChat(text, emote, sent);
    if (to.channel != ChatChanel::WHISPER)
        return RequestChat(Me().Statistic.Server, to.channel, to.roomName, text, emote, sent);
    PFDataManager::Instance().GetPlayerProfile(to.roomName, to.server, [=](const auto& partner) {
        if (!partner) return;
        if (PFFriendManager::IsBlocked(partner->PlayerId)) return Tell("UI_PLAYER_SENT_TO_BLOCKED_PLAYER");
        RequestWhisper(text, emote, PublicPlayer::Of(*partner), sent);
    });
}

/// Lines to the clan and whispers are kept by their owners already.
void UIChatTab::OnSent(const Line& line) {
    if (line->chanel == ChatChanel::GLOBAL || line->chanel == ChatChanel::LANGUAGE)
        LinesIn({line->chanel, line->roomName}).push_back(line);
    Messages::Send(MessageType::OnReceiveNewMessage, line);
    if (line->emote == 0) chat->EmptyInput();
    if (!IsActing()) return;
    line->chanel == ChatChanel::WHISPER ? Show() : ShowLines();
    chat->PinToBottom(0.2f);
}

}  // namespace talvenor
