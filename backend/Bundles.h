#pragma once

#include <string_view>

#include "model/items/GiftPack.h"

namespace talvenor {
struct ConfigBeginnerAndAdvancePackRecord;
}

namespace talvenor::backend {

/// What the catalog sells or gives away as a whole, from content/Bundles.json. Empty for an unknown one.
GiftPack Bundle(std::string_view catalogId);
/// What a pack of the merchant holds, of its own or of the catalog.
GiftPack Bundle(const ConfigBeginnerAndAdvancePackRecord& pack);
const Map<Text, GiftPack>& Bundles();

}  // namespace talvenor::backend
