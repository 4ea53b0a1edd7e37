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

/// Lines of a chat, and what the player needs to add his own: a text or an emote. Whoever shows it knows
/// where the lines are and where they go.
class ChatView : public Component {
public:
    using Lines = List<std::shared_ptr<ChatMessage>>;

    Ref<RecyclingList> loopListView;
    Ref<TextInput> inputField;
    Ref<Button> btn_chat;
    Ref<Toggle> toggle_emote;
    Ref<SceneObject> txtNoLines;
    Ref<SceneObject> btnTryAgain;  // in place of that, while there is no connection
    Ref<SceneObject> pnlChat;      // all of the player's side
    Ref<SceneObject> emoteScrollView, emoteScrollContent;
    float emoteDelayTime = 3;
    bool needsChatServer = false;  // clans and whispers have the game server

    using Outcome = std::function<void(bool isSent)>;
    /// The player has a line to send; an emote comes without a text. Bad words are masked already. A text
    /// stays in the field until `outcome` is told that it is sent. No other goes out before that, or for some
    /// seconds.
    Event<void(const Text& text, int emote, const Outcome& outcome)> onSend;

    /// The reader keeps his place.
    void Show(Lines lines);
    /// Keeps the last line in sight for a moment, while lines above it still find their height.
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
    std::string sent_;  // the line that went out last, as long as the field begins with it
    bool flagMovetoBottom_ = false;
    Delay pin_;
    double typesAgainAt_ = 0, emotesAgainAt_ = 0;  // in unscaled time
};

}  // namespace talvenor
