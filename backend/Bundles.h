#pragma once

#include <string_view>

#include "model/items/GiftPack.h"

namespace talvenor {
struct ConfigBeginnerAndAdvancePackRecord;
}

namespace talvenor::backend {

/// Returns the contents of a bundle from content/handmade/Bundles.json, or nothing if the id is unknown.
GiftPack Bundle(std::string_view catalogId);
/// Returns the contents of a pack: those of its bundle in the catalog, or its own if it has none.
GiftPack Bundle(const ConfigBeginnerAndAdvancePackRecord& pack);
const Map<Text, GiftPack>& Bundles();

}  // namespace talvenor::backend
