/*
 * Makes the handler for a misc item, chosen by the class name in its config record. An unknown
 * class is logged and gives null, so callers have to check the result.
 */
#include "model/items/MiscItems.h"

#include "engine/core/Log.h"
#include "model/config/ConfigMiscItem.h"

namespace talvenor {

ItemEnhancementToken::ItemEnhancementToken(const ConfigMiscItemRecord& config)
    : config_(config),
      enhancePoint_(config.CustomData.empty() ? 0 : static_cast<int>(config.CustomData.front())) {}

std::unique_ptr<ItemEnhancementToken> MiscItemHandlerCreator::Create(const ConfigMiscItemRecord& config) {
    if (config.itemClazz == ItemEnhancementToken::kClass)
        return std::make_unique<ItemEnhancementToken>(config);
    LogError("ERROR: NOT IMPLEMENT MISC ITEM HANDLER: {}", config.itemClazz);
    return nullptr;
}

}  // namespace talvenor
