#include "social/chat/UIChatTab.h"

#include <algorithm>
#include <cctype>

#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Markup.h"
#include "engine/text/Translate.h"
#include "engine/ui/Box.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Selection.h"
#include "engine/ui/Toggle.h"
#include "model/net/messages/ClanMessages.h"
#include "model/social/ChatMessage.h"
#include "model/social/ClanActivity.h"
#include "model/social/ClanChat.h"
#include "model/social/MasterClan.h"
#include "net/NetSignals.h"
#include "net/chat/ServerChatNetwork.h"
#include "social/SocialSignals.h"
#include "social/chat/ChatView.h"
#include "social/chat/ClientWhisperManager.h"
#include "social/chat/UIChannelChatComp.h"
#include "social/chat/WhisperTo.h"
#include "social/clan/ClientClanManager.h"
#include "social/friends/PFFriendManager.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/reddot/UINotificationManager.h"

namespace talvenor {

DESCRIBE(UIChatTab, MEMBERS(chat, tgl_channel, arrow, txt_channel, pnl_channel),
         Member<&Self::channels>().Rows<UIChannelChatComp>(),
         Operation<&Self::OnClickedToggleChannelChats>(), Operation<&Self::CloseChannels>());

using enum ChatChanel;

/// Returns true if one of the two players has blocked the other.
static bool IsBlocked(const Text& playerId) {
    if (playerId.empty()) return false;
    const auto whispers = ClientWhisperManager::Instance().GetWhisperData(playerId);
    return PFFriendManager::IsBlocked(playerId) || (whispers && whispers->isBlockedByReceiver);
}

std::string UIChatTab::ChannelName::Title() const {
    if (channel == GLOBAL) return Translate("UI_GLOBAL_CHAT");
    if (channel == CLAN) return EscapeMarkup(roomName);
    if (channel == WHISPER) return EscapeMarkup(ClientWhisperManager::Instance().NameOf(roomName));
    if (GameUtils::IsUsingChinese()) return Translate("UI_CHINESE_CHANNEL");
    std::string language(roomName);
    std::ranges::transform(language, language.begin(), [](unsigned char sign) { return std::toupper(sign); });
    return Translate("UI_" + language + "_CHANNEL");
}

// --- Channels and their lines

void UIChatTab::OnCreated() {
    using Me = UIChatTab;
    rooms_ = {{{GLOBAL}, kEmpty}, {{LANGUAGE, std::string(Language::Current())}, kEmpty}};
    currentChatRoom_ = rooms_[1].name;
    chat->onSend.Add<&Me::OnSend>(this);
    ServerChatNetwork::Instance().OnLoginServerChatSuccess.Add<&Me::OnLogin>(this);
    Messages::Listen<&Me::OnBlocked>(MessageType::UpdateChannelChatMessage, this);
}

/// Inserts a line by its time, because older lines may arrive after the player's own first ones.
static void Add(UIChatTab::Lines& lines, const UIChatTab::Line& line) {
    const auto saidAt = [](const UIChatTab::Line& one) { return one->createAt; };
    lines.insert(std::ranges::upper_bound(lines, line->createAt, {}, saidAt), line);
}

UIChatTab::Lines& UIChatTab::RoomLines(const ChannelName& name) {
    const auto room = std::ranges::find(rooms_, name, &Room::name);
    return room != rooms_.end() ? room->lines : rooms_.emplace_back(Room{name, kEmpty}).lines;
}

std::vector<UIChatTab::ChannelName> UIChatTab::Channels() const {
    std::vector<ChannelName> all;
    for (const Room& room : rooms_) all.push_back(room.name);
    if (const auto& clan = ClientClanManager::myClan; clan && Me().IsJoinedClan())
        all.push_back({CLAN, clan->sharedInfo->name, clan->sharedInfo->badge});
    for (const auto& [id, whispers] : ClientWhisperManager::Instance().dictMessage) {
        const bool isBegun = std::ranges::count(begun_, id) > 0;
        if (whispers && (isBegun || whispers->Count() > 0) && !IsBlocked(id))
            all.push_back({WHISPER, id, 0, whispers->guestServer});
    }
    return all;
}

UIChatTab::Lines UIChatTab::LinesOf(const ChannelName& channel) const {
    Lines lines = kEmpty;
    if (channel.channel == CLAN) {
        lines = ClientClanManager::MessageHistory().ToListChatMessage();
    } else if (channel.channel == WHISPER) {
        lines = ClientWhisperManager::Instance().GetListMessages(channel.roomName);
    } else {
        for (const Room& room : rooms_)
            if (room.name == channel) lines = room.lines;
    }
    std::erase_if(lines, [](const Line& line) { return !line || IsBlocked(line->playerId); });
    return lines;
}

/// Returns the current channel. If it is gone, because the player has left the clan or a whisper's guest is
/// blocked, a public channel replaces it. Then the list of channels opens over it, so that the player doesn't
/// send a private message to everybody.
const UIChatTab::ChannelName& UIChatTab::Current() {
    const auto all = Channels();
    if (const auto found = std::ranges::find(all, currentChatRoom_); found != all.end())
        return currentChatRoom_ = *found;
    const Room& next = rooms_[currentChatRoom_.channel == CLAN ? 1 : 0];
    const ChannelName gone = std::exchange(currentChatRoom_, next.name);
    chat->EmptyInput();
    Selection::Set(nullptr);
    const auto whispers = ClientWhisperManager::Instance().GetWhisperData(gone.roomName);
    if (whispers && whispers->isBlockedByReceiver) ShowFloatingText("UI_BLOCKED_PLAYER_SENT_TO_PLAYER");
    tgl_channel->SetOn(true);
    return currentChatRoom_;
}

// --- Display

void UIChatTab::ShowChannels() {
    const ChannelName current = Current();
    const auto all = Channels();
    ClientWhisperManager& whispers = ClientWhisperManager::Instance();
    Rows(channels, all.size(), [&](int i, UIChannelChatComp& row) {
        const bool isCurrent = all[i] == current, isWhisper = all[i].channel == WHISPER;
        if (isWhisper && isCurrent && Owner().IsShown()) whispers.MarkAsReadMessage(current.roomName);
        const Lines lines = LinesOf(all[i]);
        row.SetChannel(all[i]);
        row.LoadMessage(lines.empty() ? nullptr : lines.back());
        row.SetOn(isCurrent);
        row.SetHasNewMessage(isWhisper && !lines.empty() && !whispers.HasReadMessage(all[i].roomName));
    });
    UINotificationManager::CheckShowNotice(NoticeType::WHISPER);
}

void UIChatTab::ShowTitle() {
    txt_channel->SetText(Current().Title());
    if (currentChatRoom_.channel == WHISPER)
        ClientWhisperManager::Instance().AskForName(currentChatRoom_.roomName, currentChatRoom_.server);
}
void UIChatTab::ShowLines() {
    const ChannelName& channel = Current();
    chat->needsChatServer = channel.channel == GLOBAL || channel.channel == LANGUAGE;
    chat->Show(LinesOf(channel));
}

void UIChatTab::Show() {
    ShowChannels();
    ShowTitle();
    ShowLines();
}
void UIChatTab::ShowNews() {
    Show();
    chat->PinToBottom();
}

void UIChatTab::OnEnabled() {
    using Me = UIChatTab;
    ServerChatNetwork::Instance().OnReceiveBroadcastChat.AddWhileShown<&Me::OnBroadcast>(this);
    Messages::ListenWhileShown<&Me::OpenRequestedWhisper>(MessageType::OnMoveToWhisper, this);
    Messages::ListenWhileShown<&Me::OnChangeChannel>(MessageType::OnChangeChannelChat, this);
    Messages::ListenWhileShown<&Me::ShowTitle>(MessageType::OnReceiverFlagGuestChangeInfo, this);
    Messages::ListenWhileShown<&Me::ShowNews>(MessageType::OnReceiveClanMessageFromServer,
                                              MessageType::OnReceiveWhisperFromServer, this);
    Messages::ListenWhileShown<&Me::Show>(
        MessageType::OnClanPlayerMeLeft, MessageType::OnClanPlayerMeBeKicked,
        MessageType::OnClanPlayerMeJoinedClan, MessageType::OnClanPlayerCreated,
        MessageType::OnClanChangedSetting, this);
    AskForClan();
    AddPendingLines();
    CloseChannels();
    ShowNews();
    OpenRequestedWhisper();
}

/// Hands the lines back to the network: the chat server stays connected when the menu is built anew, and
/// doesn't send them twice.
void UIChatTab::OnDestroyed() {
    if (!ServerChatNetwork::HasInstance()) return;
    for (const Room& room : rooms_) ServerChatNetwork::Instance().KeepHistory(room.lines);
}

void UIChatTab::CloseChannels() { tgl_channel->SetOn(false); }

/// Opens or closes the list of channels, which lies to the left of the page and slides over it.
void UIChatTab::OnClickedToggleChannelChats() {
    constexpr float kSeconds = 0.2f;
    const bool isOpen = tgl_channel->IsOn();
    if (isOpen) ShowChannels();
    chat->CloseEmotes();
    chat->ScrollDownWhenNearBottom();  // hiding the input makes room for more lines
    chat->pnlChat->SetActive(!isOpen);
    Tween::TurnLocallyTo(arrow, {0, 0, isOpen ? 180.0f : 0.0f}, kSeconds);

    Box* list = pnl_channel->Get<Box>();
    const auto put = [=](float x) { list->SetAnchoredPosition({x, 0}); };
    if (isOpen && !pnl_channel->IsActive()) put(-list->Width());
    pnl_channel->SetActive(true);
    slide_.Stop();
    slide_ = Tween::To<float>(
        list, [=] { return list->AnchoredPosition().x; }, put, isOpen ? 0 : -list->Width(), kSeconds);
    if (!isOpen) slide_.OnComplete([panel = pnl_channel] { panel->SetActive(false); });
}

// --- New lines and changes

void UIChatTab::AskForClan() {
    if (!Me().IsJoinedClan() || ClientClanManager::myClan) return;
    const auto then = [this](const auto& answer) {
        if (answer.isMyClan && IsEnabledAndShown()) Show();
    };
    ClientClanManager::RequestGetClanInfo(Me().Data.KeyClan.info->id, {this, then});
}

void UIChatTab::AddPendingLines() {
    for (Room& room : rooms_)
        for (const Line& line :
             ServerChatNetwork::Instance().GetNotShowMessages(room.name.channel, room.name.roomName))
            if (line && !IsBlocked(line->playerId)) Add(room.lines, line);
}

/// Clears the lines, because the server sends the last ones of its rooms again.
void UIChatTab::OnLogin() {
    for (Room& room : rooms_) room.lines = kEmpty;
    if (!IsEnabledAndShown()) return;  // the lines wait until the chat is shown
    AddPendingLines();
    ShowNews();
}

void UIChatTab::OnBroadcast(const Line& line) {
    if (IsBlocked(line->playerId) || line->playerId == Me().PlayerId) return;
    chat->ScrollDownWhenNearBottom();  // before the new line moves the others
    const size_t rooms = rooms_.size();
    Add(RoomLines({line->chanel, line->roomName}), line);
    if (rooms_.size() != rooms) ShowChannels();
    Messages::Send(MessageType::OnReceiveNewMessage, line);
    ShowLines();
}

void UIChatTab::OnChangeChannel(const ChannelName& channel) {
    currentChatRoom_ = channel;
    CloseChannels();
    ShowNews();
}

void UIChatTab::OpenRequestedWhisper() {
    const auto partner = std::exchange(WhisperTo::wanted, std::nullopt);
    if (!partner) return;
    ClientWhisperManager::Instance().Meet(*partner);
    if (!std::ranges::count(begun_, partner->id)) begun_.push_back(partner->id);
    Messages::Send(MessageType::OnChangeChannelChat, ChannelName{WHISPER, partner->id, 0, partner->server});
}

/// Deletes a blocked player's lines. They don't come back when he is unblocked.
void UIChatTab::OnBlocked(const Text& id, bool isBlocked) {
    if (isBlocked)
        for (Room& room : rooms_)
            std::erase_if(room.lines, [&](const Line& line) { return line->playerId == id; });
    if (IsEnabledAndShown()) Show();
}

}  // namespace talvenor
