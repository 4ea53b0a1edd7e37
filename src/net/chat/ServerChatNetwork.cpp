/*
 * Runs the chat service on top of one ChatNetworkHandler: StartService chooses a server and
 * connects, and OnFrame drives the connection. Incoming lines go straight to the subscribers of
 * OnReceiveBroadcastChat, or wait in unshownMessages_ under the key of their room until
 * GetNotShowMessages takes them. Each login empties that store and fills it again from the history
 * in the answer.
 */
#include "net/chat/ServerChatNetwork.h"

#include <random>

#include "engine/core/Log.h"
#include "engine/math/Random.h"
#include "engine/time/After.h"
#include "model/net/messages/ChatMessages.h"
#include "model/social/ChatMessage.h"
#include "net/NetSignals.h"
#include "net/accounts/GameServerSuggestion.h"
#include "net/chat/NetChatConfig.h"

namespace talvenor {

namespace {

// Limits what broadcasts add to a room; KeepHistory doesn't apply it.
constexpr int kMaxWaitingLines = 100;

// Joins channel and room, so that rooms of the same name in two channels keep separate lines.
Text RoomKey(ChatChanel chanel, const Text& roomName) {
    return std::string(ToString(chanel)) + "-" + roomName;
}

/// Reconnects the chat after the game server, because usually both connections are lost together.
const bool follows = [] {
    Messages::Of(MessageType::OnReLoginSuccessful).Add([] {
        if (ServerChatNetwork::HasInstance()) ServerChatNetwork::Instance().TryAgain();
    });
    return true;
}();

}  // namespace

void ServerChatNetwork::StartService(const Text& playerId, const Text& token, int serverId,
                                     const TitleDataServers* serverInfo) {
    StopService();
    isStarted_ = true;
    handler_ = std::make_shared<ChatNetworkHandler>();
    handler_->OnLoginSuccess.Add<&ServerChatNetwork::OnLoginSuccess>(this);
    handler_->OnReceiveBroadcastChat.Add<&ServerChatNetwork::OnBroadcast>(this);
    auto& config = NetChatConfig::Instance();
    config.OnApplicationFocusOrUnPause.Add<&ChatNetworkHandler::OnApplicationFocusOrUnPause>(handler_.get());

    // The host from the settings is the fallback: it is used outside LIVE mode, and also in LIVE
    // mode when the server list is missing or empty.
    std::vector<std::string> addresses{config.host};
    int port = config.port;
    if (config.serverType != NetChatConfig::ServerType::LIVE) {
        LogWarning("You are using DEV-MODE network, server info from internal");
    } else if (serverInfo && !serverInfo->Chat.empty()) {
        static Random random(std::random_device{}());
        const auto& [name, chat] = serverInfo->Chat.At(random.Int(0, serverInfo->Chat.Count()));
        addresses.clear();
        if (chat) addresses.assign(chat->ips.begin(), chat->ips.end());
        if (chat) port = chat->port;
    } else {
        LogError("server is not found, connect to embed server");
    }
    handler_->StartConnect(std::move(addresses), port, config.secret, playerId, token, serverId);
}

// May run repeatedly, as StartService calls it first. The stopped handler stays in handler_, so it
// is isStarted_ that keeps TryAgain from reviving it.
void ServerChatNetwork::StopService() {
    isStarted_ = false;
    if (!handler_) return;
    handler_->OnLoginSuccess.Remove<&ServerChatNetwork::OnLoginSuccess>(this);
    handler_->OnReceiveBroadcastChat.Remove<&ServerChatNetwork::OnBroadcast>(this);
    // When this runs from OnDestroyed, the config may already be gone.
    if (NetChatConfig::IsInstanceValid())
        NetChatConfig::Instance()
            .OnApplicationFocusOrUnPause.Remove<&ChatNetworkHandler::OnApplicationFocusOrUnPause>(
                handler_.get());
    handler_->Stop();
}

void ServerChatNetwork::OnFrame() {
    // Keeps the handler alive, because an answer may restart the service.
    if (std::shared_ptr<ChatNetworkHandler> handler = handler_) handler->Update();
}

void ServerChatNetwork::OnDestroyed() { StopService(); }

void ServerChatNetwork::SendUpdateProfileMessage(float delay) {
    if (delay <= 0)
        SendMessage(ChatPlayerUpdateProfileMessage{});
    else
        AfterUnscaled(delay, Ref(this), [this] { SendMessage(ChatPlayerUpdateProfileMessage{}); });
}

void ServerChatNetwork::OnLoginSuccess(ChatLoginResponse& response) {
    LogInfo("OnLoginServerChatSuccess");
    // The login asks for the history again, so lines left from an earlier session could otherwise
    // appear twice.
    unshownMessages_.clear();
    KeepHistory(response.history);
    KeepHistory(response.languageChanelHistory);
    // Raised last, so that a subscriber can already fetch the history with GetNotShowMessages.
    OnLoginServerChatSuccess();
}

void ServerChatNetwork::KeepHistory(Lines history) {
    // Null lines have to go first, because the first line is read below to find the room.
    std::erase_if(history, [](const auto& line) { return !line; });
    if (history.empty()) return;
    Lines& room = unshownMessages_[RoomKey(history[0]->chanel, history[0]->roomName)];
    room.insert(room.begin(), history.begin(), history.end());
}

void ServerChatNetwork::OnBroadcast(const std::shared_ptr<ChatMessage>& line) {
    if (OnReceiveBroadcastChat) return OnReceiveBroadcastChat(line);
    Lines& room = unshownMessages_[RoomKey(line->chanel, line->roomName)];
    // Drops the oldest line to make room for the new one: a room with 100 lines stays at 100. If
    // history has brought it to 130, it stays at 130.
    if (room.Count() >= kMaxWaitingLines) room.erase(room.begin());
    room.push_back(line);
}

ServerChatNetwork::Lines ServerChatNetwork::GetNotShowMessages(ChatChanel chanel, const Text& roomName) {
    Lines* room = unshownMessages_.Find(RoomKey(chanel, roomName));
    // Leaves an empty list behind, so a second call returns no line twice. Null means that the
    // room has no entry at all.
    return room ? std::exchange(*room, kEmpty) : nullptr;
}

}  // namespace talvenor
