#pragma once

#include <functional>
#include <memory>
#include <set>

#include "foundation/Singleton.h"
#include "model/social/WhisperData.h"

namespace talvenor {

struct PublicPlayer;

/// The player's whispers, a conversation for each guest. The account service keeps them as one text.
class ClientWhisperManager : public Singleton<ClientWhisperManager> {
public:
    Whispers dictMessage = kEmpty;
    std::shared_ptr<WhisperData> GetWhisperData(const Text& guestId) const {
        return dictMessage.Get(guestId);
    }
    /// Returns null if there is no conversation with this guest.
    List<std::shared_ptr<ChatMessage>> GetListMessages(const Text& guestId) const {
        const auto data = GetWhisperData(guestId);
        return data ? data->listMessage : nullptr;
    }

    /// Adds a line to a conversation. With `sentByMe` it also sends the line, and `done` gets whether the
    /// server has accepted it.
    void UpdateListMessage(const Text& guestId, int guestServer, std::shared_ptr<ChatMessage> chatMessage,
                           const Text& guestName, int guestAvatar, int guestFrame, bool sentByMe,
                           std::function<void(bool isSent)> done = {}, bool isRead = false);
    void MarkAsReadMessage(const Text& guestId);
    bool HasReadMessage(const Text& guestId) const {
        const auto data = GetWhisperData(guestId);
        return data && data->isRead;
    }

    /// Returns true if there are lines that the player hasn't read.
    bool HasUnreadMessages() const;

    /// Starts a conversation with a player. If there is one already, it gets the player's current name and
    /// picture.
    void Meet(const PublicPlayer& guest);
    /// Returns a guest's name as players see it. It is empty if only the guest's id is known.
    Text NameOf(const Text& guestId) const;
    /// Fetches a guest's name if it isn't known. OnReceiverFlagGuestChangeInfo is sent if it has changed.
    void AskForName(const Text& guestId, int server);
    /// Notes that a guest has blocked the player, or no longer does.
    void UpdateLockedByGuest(const Text& guestId, int guestServer, const Text& guestName, int guestAvatar,
                             int guestFrame, bool doLock);

    /// Reads what the account service keeps; happens by itself after the login.
    void PullListMessages(std::function<void()> done = {});
    void SaveDictMessageToPlayfab();
    void ClearCacheMessages();
    /// Deletes the lines of a guest who was blocked, or has blocked the player. Happens by itself.
    void Forget(const Text& guestId);

private:
    WhisperData& DataOf(const Text& guestId);
    void TakeOver(const Text& kept);
    void TakeBack(const Text& guestId, const std::shared_ptr<ChatMessage>& line);
    void ConvertOldKeys();

    std::set<Text> asked_;   // guests whose names are being fetched
    bool isSaved_ = true;    // whether the last save succeeded
    bool isLoaded_ = false;  // a save before that would overwrite the stored whispers
};

}  // namespace talvenor
