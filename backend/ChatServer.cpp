#include "ChatServer.h"

#include <algorithm>

#include "ComputerPlayerTalk.h"
#include "ComputerPlayers.h"
#include "PlayerStore.h"
#include "Secrets.h"
#include "foundation/UtcTime.h"
#include "model/net/codes/NetChatCommand.h"
#include "model/net/messages/ChatMessages.h"
#include "model/social/ChatMessage.h"
#include "model/social/OneLine.h"

namespace talvenor::backend {

constexpr size_t kMaxHistoryLines = 50;  // the last lines of each room
constexpr size_t kMaxRooms = 100;   // a limit, because clients can send any language name

template <class Question>
static bool IsValidMessage(const Question& question) {
    return question.IsValid() && IsWithinLimits(TypeOf<Question>::value, &question);
}

std::shared_ptr<ChatMessage> MakeChatMessage(ChatMessage line, const StoredPlayer& author) {
    line.textMessage = OneLine(line.textMessage);
    line.playerId = author.id;
    line.playerName = author.displayName;
    line.frame = author.Statistic("frame");
    line.avatar = author.Statistic("avatar");
    line.playerServer = author.Statistic("server");
    line.createAt = UtcTime::CurrentSeconds();
    return std::make_shared<ChatMessage>(std::move(line));
}

static ChatServerSendBroadcastResponse Broadcast(const std::shared_ptr<ChatMessage>& line) {
    ChatServerSendBroadcastResponse broadcast;
    broadcast.msg = line;
    return broadcast;
}

ChatServer::ChatServer(PlayerStore& players, const std::string& connectionKey)
    : SessionServer("chat server"), players_(players) {
    router_.Subscribe<ChatPlayerLoginRequest>(
        [this](const ChatPlayerLoginRequest& request, ChatSession& session) { Login(request, session); });
    router_.Subscribe<ChatPlayerSendChatRequest>(
        [this](const ChatPlayerSendChatRequest& request, ChatSession& session) {
            HandleChatRequest(request, session);
        });
    // Nothing to do: each line is signed with the name that the player has at that moment.
    router_.Subscribe<ChatPlayerUpdateProfileMessage>(
        [](const ChatPlayerUpdateProfileMessage&, ChatSession&) {});
    router_.SubscribeUnknown([](const RequestHeader& header, ChatSession& session) {
        session.Refuse(header, NetChatErrorCode::COMMON_ERROR);
    });
    Start(connectionKey);
}

void ChatServer::Update() {
    SessionServer::Update();
    for (const auto& [peer, session] : sessions_) {
        if (!session->player) continue;
        const int64_t now = ComputerPlayersTalkedUntil(*session->player);
        // If the clock was some hours ahead, the session already has the lines of these hours.
        const int64_t ahead = session->computerLinesSentUntil - now;
        if (ahead >= 0 && ahead < UtcTime::SECOND_IN_DAY) continue;
        for (const Text& language : {Text(""), session->language})
            for (const Line& line :
                 ComputerPlayerTalk::LinesOfToday(players_, session->player->Statistic("server"), language))
                if (line->createAt > session->computerLinesSentUntil) session->Send(Broadcast(line), true);
        session->computerLinesSentUntil = now;
    }
}

/// Returns the time up to which there are lines of computer players. That is now, or 0 if the reader's server
/// has no computer players yet.
int64_t ChatServer::ComputerPlayersTalkedUntil(const StoredPlayer& reader) const {
    const int server = reader.Statistic("server");
    return ComputerPlayers::Find(players_, server, ComputerPlayers::kCount) ? UtcTime::CurrentSeconds() : 0;
}

void ChatServer::Login(const ChatPlayerLoginRequest& request, ChatSession& session) {
    StoredPlayer* player = players_.FindByTicket(request.sessionTicket);
    if (!IsValidMessage(request) || !player || player->id != request.playerId)
        return session.Refuse(request, NetChatErrorCode::WRONG_REQUEST);
    EndFormerLogin(*player, session);
    session.player = player;
    session.PlayerId = player->id;
    session.Token = RandomHex(16);
    session.language = request.language;
    session.computerLinesSentUntil = ComputerPlayersTalkedUntil(*player);

    ChatLoginResponse answer{.token = session.Token, .history = kEmpty, .languageChanelHistory = kEmpty};
    if (request.pullHistory) {
        answer.history = History({ChatChanel::GLOBAL, ""}, *player);
        answer.languageChanelHistory = History({ChatChanel::LANGUAGE, request.language}, *player);
    }
    session.Reply(request, std::move(answer));
}

List<ChatServer::Line> ChatServer::History(const Room& room, const StoredPlayer& reader) const {
    List<Line> lines = ComputerPlayerTalk::LinesOfToday(players_, reader.Statistic("server"), room.second);
    if (auto found = rooms_.find(room); found != rooms_.end())
        lines.insert(lines.end(), found->second.begin(), found->second.end());
    std::ranges::stable_sort(lines, {}, [](const Line& line) { return line->createAt; });
    return lines;
}

/// Removes the room whose last line is the oldest, but never the world's.
void ChatServer::RemoveLeastActiveRoom() {
    rooms_.erase(std::ranges::min_element(rooms_, {}, [](const auto& room) {
        return std::pair(room.first.first == ChatChanel::GLOBAL, room.second.back()->createAt);
    }));
}

/// Returns true if a player sends lines faster than the game lets him. A few lines may arrive at once,
/// because a bad connection can hold them up.
static bool IsTooFast(StoredPlayer& author) {
    constexpr auto kLine = std::chrono::milliseconds(500);
    constexpr int kAtOnce = 10;
    const auto now = std::chrono::steady_clock::now();
    if (author.talkedUntil > now + kAtOnce * kLine) return true;
    author.talkedUntil = std::max(author.talkedUntil, now) + kLine;
    return false;
}

void ChatServer::HandleChatRequest(const ChatPlayerSendChatRequest& request, ChatSession& session) {
    bool isOwnRoom = request.chanel == ChatChanel::GLOBAL ||
                     (request.chanel == ChatChanel::LANGUAGE && request.roomName == session.language);
    if (!session.player || request.Header.Token != session.Token || !IsValidMessage(request) || !isOwnRoom ||
        IsTooFast(*session.player))
        return session.Refuse(request, NetChatErrorCode::WRONG_REQUEST);

    Room room{request.chanel, request.chanel == ChatChanel::GLOBAL ? Text("") : request.roomName};
    ChatMessage said;
    said.textMessage = std::string(request.GetValidMessage());
    said.emote = request.emote;
    said.chanel = room.first;
    said.roomName = room.second;
    Line line = MakeChatMessage(std::move(said), *session.player);
    auto& lines = rooms_[room];
    lines.push_back(line);
    if (lines.size() > kMaxHistoryLines) lines.pop_front();
    if (rooms_.size() > kMaxRooms) RemoveLeastActiveRoom();

    session.Reply(request, ChatPlayerSendChatResponse{.msg = line});
    const auto broadcast = Broadcast(line);
    for (const auto& [peer, other] : sessions_) {
        bool isInRoom = room.first == ChatChanel::GLOBAL || other->language == room.second;
        if (other->player && other.get() != &session && isInRoom) other->Send(broadcast, true);
    }
}

}  // namespace talvenor::backend
