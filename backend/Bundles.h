#pragma once

#include <string_view>

#include "model/items/GiftPack.h"

namespace talvenor {
struct ConfigBeginnerAndAdvancePackRecord;
}

namespace talvenor::backend {

/// The contents of a bundle of the catalog, from content/Bundles.json. Empty if the id is unknown.
GiftPack Bundle(std::string_view catalogId);
/// The contents of a merchant's pack: those of its bundle in the catalog, or else its own.
GiftPack Bundle(const ConfigBeginnerAndAdvancePackRecord& pack);
const Map<Text, GiftPack>& Bundles();

}  // namespace talvenor::backend
