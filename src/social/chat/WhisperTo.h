#pragma once

#include <optional>

#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

/// Leads the player to the chat with somebody.
struct WhisperTo {
    static void Open(const PublicPlayer& player);

    /// Who that is, until the chat has taken him: when it appears, or at OnMoveToWhisper if it is there
    /// already.
    static inline std::optional<PublicPlayer> wanted;
};

}  // namespace talvenor
