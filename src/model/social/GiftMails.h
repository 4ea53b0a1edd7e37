#pragma once

#include <memory>

#include "engine/values/List.h"

namespace talvenor {

struct GiftPack;

// Mails with gifts, in the order they came.

struct UndefinedMails {
    List<std::shared_ptr<GiftPack>> Mails = kEmpty;
};

struct ClaimedMails {
    List<std::shared_ptr<GiftPack>> Mails = kEmpty;
};

}  // namespace talvenor
