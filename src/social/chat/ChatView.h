#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/core/Event.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/After.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

class Button;
class RecyclingList;
class TextInput;
class Toggle;
struct ChatMessage;

/// The lines of a chat, and what the player needs to add his own: a text or an emote. The screen around it
/// supplies the lines, and sends what the player has written.
class ChatView : public Component {
public:
    using Lines = List<std::shared_ptr<ChatMessage>>;

    Ref<RecyclingList> loopListView;
    Ref<TextInput> inputField;
    Ref<Button> btn_chat;
    Ref<Toggle> toggle_emote;
    Ref<SceneObject> txtNoLines;
    Ref<SceneObject> btnTryAgain;  // shown while the chat server is needed, but lost
    Ref<SceneObject> pnlChat;      // the input field and its buttons
    Ref<SceneObject> emoteScrollView, emoteScrollContent;
    float emoteDelayTime = 3;
    bool needsChatServer = false;  // clans and whispers use the game server

    using Outcome = std::function<void(bool isSent)>;
    /// Raised when the player sends a line; an emote comes without a text. Bad words are masked already. The
    /// text stays in the field until `outcome` reports that it was sent. The player can't send another text
    /// until `outcome` is called, or until ten seconds have passed.
    Event<void(const Text& text, int emote, const Outcome& outcome)> onSend;

    /// Shows the lines without scrolling.
    void Show(Lines lines);
    /// Keeps the last line in sight for a moment, while the lines above it may still change their height.
    void PinToBottom(float seconds = 0.8f);
    void ScrollDownWhenNearBottom();
    void EmptyInput();
    void CloseEmotes();

    void OnClickedTryAgain();
    void OnSubmitMessage();
    void OnEmoteClick(int emote);
    void OnEditInput(const Text& text);
    void OnEmoteToggleChange();
    void onBackgroundClick() { CloseEmotes(); }

    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;

private:
    Ref<SceneObject> ItemOf(RecyclingList& list, int index);

    Lines lines_ = kEmpty;
    std::string sent_;  // the last text sent, or empty if the field no longer begins with it
    bool flagMovetoBottom_ = false;
    Delay unpinning_;
    double nextTextAt_ = 0, nextEmoteAt_ = 0;  // in unscaled time
};

}  // namespace talvenor
