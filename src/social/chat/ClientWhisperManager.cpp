#include "social/chat/ClientWhisperManager.h"

#include <algorithm>
#include <charconv>
#include <tuple>

#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/describe/Json.h"
#include "foundation/QEVGameConst.h"
#include "foundation/SessionReset.h"
#include "model/data/PFPlayerDataKey.h"
#include "model/net/messages/ChatMessages.h"
#include "model/social/ChatMessage.h"
#include "net/NetSignals.h"
#include "net/accounts/PlayFabClient.h"
#include "net/api/Pushes.h"
#include "net/api/RequestSender.h"
#include "social/SocialSignals.h"
#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

namespace {

Text MyId() { return Me().PlayerId; }

void ReloadWhispers(ClientDataPlayer&) {
    ClientWhisperManager::Instance().ClearCacheMessages();
    ClientWhisperManager::Instance().PullListMessages();
}

/// Ignores the player's own lines, which the server sends back, too.
void OnWhisper(WhisperMessageFromServer& news, ClientDataPlayer& me) {
    if (!news.chatMessage || news.chatMessage->playerId == me.PlayerId) return;
    ClientWhisperManager::Instance().UpdateListMessage(
        news.senderId, news.senderServer, news.chatMessage, news.senderName, news.senderAvatar,
        news.senderFrame, false, [](bool) { Messages::Send(MessageType::OnReceiveWhisperFromServer); });
}

void OnBlock(WhisperBlockMessageFromServer& news, ClientDataPlayer& me) {
    if (news.blockerId == me.PlayerId) return;
    ClientWhisperManager::Instance().UpdateLockedByGuest(news.blockerId, news.blockerServer, news.blockerName,
                                                         news.blockerAvatar, news.blockerFrame, news.doLock);
    Messages::Send(MessageType::UpdateChannelChatMessage, news.blockerId, news.doLock);
}

}  // namespace

WhisperData& ClientWhisperManager::DataOf(const Text& guestId) {
    auto& data = dictMessage[guestId];
    if (!data) data = std::make_shared<WhisperData>();
    return *data;
}

void ClientWhisperManager::UpdateListMessage(const Text& guestId, int guestServer,
                                             std::shared_ptr<ChatMessage> chatMessage, const Text& guestName,
                                             int guestAvatar, int guestFrame, bool sentByMe,
                                             std::function<void(bool isSent)> done, bool isRead) {
    WhisperData& data = DataOf(guestId);
    data.Add(chatMessage);
    data.isRead = isRead;
    bool isChanged = false;
    if (guestId != MyId()) {
        auto kept = std::tie(data.guestName, data.guestServer, data.guestAvatar, data.guestFrame);
        auto told = std::tie(guestName, guestServer, guestAvatar, guestFrame);
        isChanged = kept != told;
        kept = told;
        data.guestId = guestId;
    }
    SaveDictMessageToPlayfab();
    if (sentByMe)
        AskOnce(
            kForever,
            WhisperBroadcastRequest{
                .guestId = guestId, .guestServer = guestServer, .chatMessage = chatMessage},
            [=] {
                WhisperData& talk = Instance().DataOf(guestId);
                if (!talk.listMessage.Contains(chatMessage)) {  // taken back before this late answer
                    talk.Add(chatMessage);
                    Instance().SaveDictMessageToPlayfab();
                }
                if (done) done(true);
            },
            [=] {
                Instance().TakeBack(guestId, chatMessage);
                if (done) done(false);
            },
            {.showLoading = false, .takesLateAnswer = true});
    else if (done)
        done(true);
    if (isChanged) Messages::Send(MessageType::OnReceiverFlagGuestChangeInfo);
}

/// Removes a line that the server hasn't confirmed, because the guest may never have got it.
void ClientWhisperManager::TakeBack(const Text& guestId, const std::shared_ptr<ChatMessage>& line) {
    const auto data = GetWhisperData(guestId);
    if (!data || !data->listMessage.Remove(line)) return;
    SaveDictMessageToPlayfab();
    Messages::Send(MessageType::OnReceiveWhisperFromServer);
}

/// Deletes a guest's lines when one of the two has blocked the other.
void ClientWhisperManager::Forget(const Text& guestId) {
    const auto data = GetWhisperData(guestId);
    const auto isHis = [&](const auto& line) { return !line || line->playerId == guestId; };
    if (!data || std::erase_if(data->listMessage, isHis) == 0) return;
    data->isRead = true;
    SaveDictMessageToPlayfab();
}

bool ClientWhisperManager::HasUnreadMessages() const {
    return std::ranges::any_of(dictMessage, [](const auto& talk) {
        return talk.second && talk.second->Count() > 0 && !talk.second->isRead;
    });
}

void ClientWhisperManager::Meet(const PublicPlayer& guest) {
    const bool isNew = !GetWhisperData(guest.id);
    WhisperData& data = DataOf(guest.id);
    if (isNew) data.isRead = true;
    data.guestId = guest.id;
    data.guestServer = guest.server;
    data.guestName = guest.name;
    data.guestAvatar = guest.avatar;
    data.guestFrame = guest.frame;
}

Text ClientWhisperManager::NameOf(const Text& guestId) const {
    const auto data = GetWhisperData(guestId);
    if (!data || data->guestName == guestId) return "";
    return PublicPlayer{.id = guestId, .name = data->guestName}.ShownName();
}

void ClientWhisperManager::AskForName(const Text& guestId, int server) {
    const auto known = GetWhisperData(guestId);
    const bool hasName = known && !known->guestName.empty() && known->guestName != guestId &&
                         known->guestName != QEVGameConst::PREFIX_DEFAULT_NICK_NAME;
    if (hasName || !asked_.insert(guestId).second) return;
    const auto found = [guestId](const std::shared_ptr<ClientDataPlayer>& guest) {
        Instance().asked_.erase(guestId);
        const auto data = Instance().GetWhisperData(guestId);
        if (!guest || !data) return;
        const PublicPlayer now = PublicPlayer::Of(*guest);
        auto shown = std::tie(data->guestName, data->guestAvatar, data->guestFrame);
        if (shown == std::tie(now.name, now.avatar, now.frame)) return;  // or else the chat would ask again
        shown = std::tie(now.name, now.avatar, now.frame);
        Instance().SaveDictMessageToPlayfab();
        Messages::Send(MessageType::OnReceiverFlagGuestChangeInfo);
    };
    PFDataManager::Instance().GetPlayerProfile(guestId, server, found, {.showLoading = false});
}

void ClientWhisperManager::MarkAsReadMessage(const Text& guestId) {
    auto data = GetWhisperData(guestId);
    if (!data || data->isRead) return;
    data->isRead = true;
    SaveDictMessageToPlayfab();
}

void ClientWhisperManager::UpdateLockedByGuest(const Text& guestId, int guestServer, const Text& guestName,
                                               int guestAvatar, int guestFrame, bool doLock) {
    WhisperData& data = DataOf(guestId);
    data.isRead = true;
    data.isBlockedByReceiver = doLock;
    data.guestId = guestId;
    data.guestServer = guestServer;
    data.guestName = guestName;
    data.guestAvatar = guestAvatar;
    data.guestFrame = guestFrame;
    SaveDictMessageToPlayfab();
}

void ClientWhisperManager::PullListMessages(std::function<void()> done) {
    PFDataManager::GetPlayerPublicData(
        MyId(), {PFPlayerDataKey::WHISPER},
        [id = MyId(), done = std::move(done)](const Map<Text, Text>& documents) {
            if (id != MyId()) return;  // somebody else has logged in
            Instance().TakeOver(documents.Get(PFPlayerDataKey::WHISPER));
            if (done) done();
        });
}

/// Returns whether a line is already in a list. The server also stores what it pushes, so the same line may
/// arrive both ways.
static bool IsAmong(const List<std::shared_ptr<ChatMessage>>& lines,
                    const std::shared_ptr<ChatMessage>& line) {
    const auto what = [](const ChatMessage& said) {
        return std::tie(said.playerId, said.createAt, said.textMessage, said.emote);
    };
    return std::ranges::any_of(
        lines, [&](const auto& other) { return line && other && what(*line) == what(*other); });
}

/// Adds whispers that came while the connection was lost, and updates who has blocked the player.
static void AddMissedWhispers(const Whispers& kept) {
    for (const auto& [guestId, talk] : kept) {
        if (!talk) continue;
        if (const auto mine = ClientWhisperManager::Instance().GetWhisperData(guestId))
            mine->isBlockedByReceiver = talk->isBlockedByReceiver;
        const auto known = ClientWhisperManager::Instance().GetListMessages(guestId);
        int64_t last = 0;
        for (const auto& line : known)
            if (line && line->playerId == guestId) last = line->createAt;
        for (const auto& line : talk->listMessage)
            if (line && line->playerId == guestId && line->createAt >= last && !IsAmong(known, line))
                ClientWhisperManager::Instance().UpdateListMessage(
                    guestId, talk->guestServer, line, talk->guestName, talk->guestAvatar, talk->guestFrame,
                    false, [](bool) { Messages::Send(MessageType::OnReceiveWhisperFromServer); });
    }
}

/// Takes over the stored whispers after the login, and keeps lines that have arrived before them. Later in
/// the session it only adds newer ones.
void ClientWhisperManager::TakeOver(const Text& kept) {
    auto all = FromJson<Whispers>(kept.empty() ? "{}" : kept);
    if (!all) return LogError("The whispers can't be read: {}", all.Error());
    if (isLoaded_) {
        AddMissedWhispers(*all);
        if (!isSaved_) SaveDictMessageToPlayfab();  // only now, because the server writes there, too
        return;
    }
    const auto fresh = std::exchange(dictMessage, std::move(*all));
    isLoaded_ = true;
    ConvertOldKeys();
    for (const auto& [guestId, data] : fresh) {
        if (const auto before = dictMessage.Get(guestId)) {
            List<std::shared_ptr<ChatMessage>>& lines = data->listMessage;
            std::erase_if(lines, [&](const auto& line) { return IsAmong(before->listMessage, line); });
            lines.insert(lines.begin(), before->listMessage.begin(), before->listMessage.end());
            while (data->Count() > WhisperData::kMax) data->RemoveAt(0);
        }
        dictMessage[guestId] = data;
    }
    if (!fresh.empty()) SaveDictMessageToPlayfab();
    Messages::Send(MessageType::OnReceiveWhisperFromServer);
}

/// Converts conversations that an older version stored under "guest_server".
void ClientWhisperManager::ConvertOldKeys() {
    const auto all = dictMessage;
    for (const auto& [key, old] : all) {
        size_t end = key.find('_');
        if (end == Text::npos || !old) continue;
        auto data = std::make_shared<WhisperData>(old->Clone());
        data->guestId = data->guestName = key.substr(0, end);
        std::from_chars(key.data() + end + 1, key.data() + key.size(), data->guestServer);
        data->guestAvatar = 1;
        data->guestFrame = 0;
        for (const auto& line : old->listMessage)  // the newest one counts
            if (line && line->playerId != MyId()) {
                data->guestName = line->playerName;
                data->guestAvatar = line->avatar;
                data->guestFrame = line->frame;
            }
        dictMessage.Remove(key);
        dictMessage[data->guestId] = data;
    }
    if (dictMessage != all) SaveDictMessageToPlayfab();
}

void ClientWhisperManager::SaveDictMessageToPlayfab() {
    if (isLoaded_)
        PlayFabClient::UpdateUserData({{PFPlayerDataKey::WHISPER, FitInDocument(dictMessage)}},
                                      [](bool isKept) { Instance().isSaved_ = isKept; });
    else
        PullListMessages();  // the request at login is still under way, or has failed
}

/// Clears the whispers when a session ends, because the next account has its own.
static void ForgetAll() {
    if (ClientWhisperManager::IsInstanceValid()) ClientWhisperManager::Instance().ClearCacheMessages();
}
static const bool follows = [] {
    APINetworkHandler::OnFirstConnected().Add<&ReloadWhispers>();
    OnPush<WhisperMessageFromServer>().Add<&OnWhisper>();
    OnPush<WhisperBlockMessageFromServer>().Add<&OnBlock>();
    OnSessionReset().Add<&ForgetAll>();
    Messages::Of(MessageType::OnReLoginSuccessful).Add([] {
        ClientWhisperManager::Instance().PullListMessages();
    });
    Messages::Of(MessageType::UpdateChannelChatMessage).Add([](const Text& guestId, bool isBlocked) {
        if (isBlocked) ClientWhisperManager::Instance().Forget(guestId);
    });
    return true;
}();

void ClientWhisperManager::ClearCacheMessages() {
    dictMessage.clear();
    asked_.clear();
    isLoaded_ = false;
    isSaved_ = true;
}

}  // namespace talvenor
