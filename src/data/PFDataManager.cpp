#include "data/PFDataManager.h"

#include "engine/core/Log.h"
#include "engine/describe/Json.h"
#include "shop/GiftPack.h"

namespace talvenor {

void PFDataManager::ParseInbox(const Text& json) {
    auto mails = FromJson<List<std::shared_ptr<GiftPack>>>(json);
    if (!mails) return LogError("The mails can't be read: {}", mails.Error());
    inboxes = std::move(*mails);
}

}  // namespace talvenor
