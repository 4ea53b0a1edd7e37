/*
 * Takes the points from the first value of CustomData, converted to int, or 0 if it is empty.
 */
#include "model/items/ItemEnhancementToken.h"

#include "model/config/ConfigMiscItem.h"

namespace talvenor {

ItemEnhancementToken::ItemEnhancementToken(const ConfigMiscItemRecord& config)
    : config_(config),
      enhancePoint_(config.CustomData.empty() ? 0 : static_cast<int>(config.CustomData.front())) {}

}  // namespace talvenor
