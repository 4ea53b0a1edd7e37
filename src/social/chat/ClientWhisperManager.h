#pragma once

#include <functional>
#include <memory>

#include "engine/values/Map.h"
#include "foundation/Singleton.h"
#include "social/chat/WhisperData.h"

namespace talvenor {

/// The player's whispers, a conversation for each guest. The account service keeps them all as one text,
/// written anew with every change.
class ClientWhisperManager : public Singleton<ClientWhisperManager> {
public:
    static constexpr int MAX_HISTORY = 100;  // lines of a conversation

    Map<Text, std::shared_ptr<WhisperData>> dictMessage = kEmpty;  // by the guest's id
    std::shared_ptr<WhisperData> GetWhisperData(const Text& guestId) const {
        return dictMessage.Get(guestId);
    }

    /// Adds a line to a conversation. One by the player is sent, and `done` called when the server has taken
    /// it.
    void UpdateListMessage(const Text& guestId, int guestServer, std::shared_ptr<ChatMessage> chatMessage,
                           const Text& guestName, int guestAvatar, int guestFrame, bool sentByMe,
                           std::function<void()> done = {}, bool isRead = false);
    void MarkAsReadMessage(const Text& guestId);
    /// The guest does not want to hear of the player any more, or does again.
    void UpdateLockedByGuest(const Text& guestId, int guestServer, const Text& guestName, int guestAvatar,
                             int guestFrame, bool doLock);

    /// Reads what the account service keeps; happens by itself after the login.
    void PullListMessages(std::function<void()> done = {});
    void SaveDictMessageToPlayfab();
    void ClearCacheMessages();

private:
    WhisperData& DataOf(const Text& guestId);
    void TakeOver(const Text& kept);
    void ConvertOldKeys();

    bool isLoaded_ = false;  // until then a save would write over what is kept
};

}  // namespace talvenor
