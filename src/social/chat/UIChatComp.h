#pragma once

#include <cstdint>
#include <string>

#include "ui/widgets/PlayerRow.h"

namespace talvenor {

class Image;
struct ChatMessage;

/// A line of a chat: who wrote it and when, and the text or emote. News about the clan has no author.
class UIChatComp : public PlayerRow {
public:
    Ref<Label> txt_content, txt_time;
    Ref<Image> img_emote;
    // The backgrounds of the text and the emote.
    Ref<SceneObject> img_bg_content, img_bg_emote;

    void LoadContent(const ChatMessage& line, int itemIndex);
    int ItemIndex() const { return itemIndex_; }

    /// Returns a line's text. News and what computer players say come in the player's language.
    static std::string TextOf(const ChatMessage& line);
    /// Returns how long ago a line was written, as chats tell it.
    static std::string GetStringTimeSpan(int64_t time);

private:
    int itemIndex_ = -1;
};

}  // namespace talvenor
