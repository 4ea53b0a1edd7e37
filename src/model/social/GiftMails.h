#pragma once

#include <memory>

#include "engine/values/List.h"

namespace talvenor {

struct GiftPack;

/// Mails from the game with a gift to claim, and unread ones without a gift.
struct UndefinedMails {
    List<std::shared_ptr<GiftPack>> Mails = kEmpty;
};

/// Mails from the game whose gift was claimed, and read ones without a gift.
struct ClaimedMails {
    List<std::shared_ptr<GiftPack>> Mails = kEmpty;
};

}  // namespace talvenor
