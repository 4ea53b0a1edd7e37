#include "items/MiscItems.h"

#include "config/ConfigMiscItem.h"
#include "engine/core/Log.h"

namespace talvenor {

ItemEnhancementToken::ItemEnhancementToken(const ConfigMiscItemRecord& config)
    : IMiscItem(config, kClass),
      enhancePoint_(config.CustomData.empty() ? 0 : static_cast<int>(config.CustomData.front())) {}

std::unique_ptr<IMiscItem> MiscItemHandlerCreator::Create(const ConfigMiscItemRecord& config) {
    if (config.itemClazz == ItemEnhancementToken::kClass)
        return std::make_unique<ItemEnhancementToken>(config);
    LogError("ERROR: NOT IMPLEMENT MISC ITEM HANDLER: {}", config.itemClazz);
    return nullptr;
}

}  // namespace talvenor
