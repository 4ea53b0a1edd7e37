#pragma once

#include <optional>

#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

/// Opens the chat with another player.
struct WhisperTo {
    static void Open(const PublicPlayer& player);

    /// The player to chat with. The chat takes him from here when it appears, or at OnMoveToWhisper if it is
    /// open already.
    static inline std::optional<PublicPlayer> wanted;
};

}  // namespace talvenor
