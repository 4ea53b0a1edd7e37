#pragma once

#include <memory>

#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"

namespace talvenor {

struct ChatMessage;

/// The player's conversation with one other, the guest.
struct WhisperData {
    static constexpr int kMax = 100;  // lines

    List<std::shared_ptr<ChatMessage>> listMessage = kEmpty;  // the oldest line first
    bool isRead = false;                                      // up to the last line
    bool isBlockedByReceiver = false;                         // the guest has blocked the player
    Text guestId;
    int guestServer = 0;
    Text guestName;
    int guestAvatar = 0, guestFrame = 0;

    /// Adds a line, and drops the oldest one if there are too many.
    void Add(std::shared_ptr<ChatMessage> message);
    int Count() const { return listMessage.Count(); }
    void RemoveAt(int index) { listMessage.RemoveAt(index); }
    /// Returns a deep copy, with lines of its own.
    WhisperData Clone() const;
};

/// All conversations of a player, by the guest's id.
using Whispers = Map<Text, std::shared_ptr<WhisperData>>;

/// Makes the conversations fit into the document that the account service stores, and returns its text. If
/// they don't fit, those that have been silent for longest lose their lines.
std::string FitInDocument(Whispers& whispers);

}  // namespace talvenor
