#pragma once

#include <memory>

#include "engine/values/List.h"

namespace talvenor {

struct GiftPack;

/// Mails from the game that the player has neither claimed nor read yet.

struct UndefinedMails {
    List<std::shared_ptr<GiftPack>> Mails = kEmpty;
};

/// Mails from the game that the player has claimed or read.
struct ClaimedMails {
    List<std::shared_ptr<GiftPack>> Mails = kEmpty;
};

}  // namespace talvenor
