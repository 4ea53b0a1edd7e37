#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Messages.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Tween.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"
#include "model/social/ChatChanel.h"

namespace talvenor {

class ChatView;
class Label;
class Toggle;
struct ChatMessage;
struct PublicPlayer;

/// The chat, with these channels: the whole world, players who speak the same language, the clan, and
/// whispers with single players. Only the lines of the first two are kept here; the others belong to the clan
/// and to the ClientWhisperManager.
class UIChatTab : public Component {
public:
    using Line = std::shared_ptr<ChatMessage>;
    using Lines = List<Line>;

    struct ChannelName {
        ChatChanel channel{};
        Text roomName = "";  // the language, the clan's name, or the guest's id
        int clanBadge = 0;
        int server = 0;  // of the other player

        /// Ignores a clan's name, because there is only one, and the server, because players may move.
        bool operator==(const ChannelName& other) const {
            return channel == other.channel && (channel == ChatChanel::CLAN || roomName == other.roomName);
        }
        /// Returns the channel's name for the player. It is empty if only a guest's id is known.
        std::string Title() const;
    };

    Ref<ChatView> chat;
    Ref<Toggle> tgl_channel;  // opens the list of channels
    Ref<SceneObject> arrow;   // turns when the list opens
    Ref<Label> txt_channel;
    Ref<SceneObject> pnl_channel, channels;

    void OnClickedToggleChannelChats();
    void CloseChannels();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDestroyed() override;

    // --- Sending, which needs no screen (UIChatTabRequests.cpp). `sent` gets the line once the server
    // has it, or null if that fails.
    using Sent = std::function<void(const Line& line)>;
    static void RequestChat(int server, ChatChanel chanel, const Text& roomName, const Text& text, int emote,
                            const Sent& sent);
    static void RequestClanChat(const Text& text, int emote, const Sent& sent);
    static void RequestWhisper(const Text& text, int emote, const PublicPlayer& receiver, const Sent& sent);

private:
    struct Room {
        ChannelName name;
        Lines lines;
    };
    Lines& RoomLines(const ChannelName& room);
    std::vector<ChannelName> Channels() const;
    Lines LinesOf(const ChannelName& channel) const;
    const ChannelName& Current();
    void ShowChannels();
    void ShowTitle();
    void ShowLines();
    void Show();
    void ShowNews();
    void AskForClan();

    void AddPendingLines();
    void OpenRequestedWhisper();
    void OnChangeChannel(const ChannelName& channel);
    void OnBroadcast(const Line& line);
    void OnLogin();
    void OnBlocked(const Text& id, bool isBlocked);
    void OnSend(const Text& text, int emote, const std::function<void(bool isSent)>& outcome);
    void OnSent(const Line& line);

    ChannelName currentChatRoom_;
    std::vector<Room> rooms_;  // the channels of the chat server
    std::vector<Text> begun_;  // guests whose whispers are listed even without a line
    Tween slide_;
};

namespace MessageType {
constexpr Signal<UIChatTab::ChannelName> OnChangeChannelChat{"OnChangeChannelChat"};
}

}  // namespace talvenor
