#pragma once

#include <functional>
#include <memory>

#include "engine/values/List.h"
#include "engine/values/Text.h"
#include "ui/widgets/OverPanel.h"

namespace talvenor {

class ChatView;
struct ChatMessage;
struct ClanCommonMessage;

/// What the clan's members say about their war.
class UIClanWarChat : public OverPanel {
public:
    Ref<ChatView> chat;

    /// Returns the time of the newest line that this device has shown, in Unix seconds; 0 without one.
    static int64_t SeenUntil();

    void OnCreated() override;
    void OnEnabled() override;

private:
    void OnReceived(const List<std::shared_ptr<ClanCommonMessage>>& news);
    void OnSend(const Text& text, int emote, const std::function<void(bool isSent)>& outcome);
    void RememberSeen() const;

    List<std::shared_ptr<ChatMessage>> listChatMessage = kEmpty;
};

}  // namespace talvenor
