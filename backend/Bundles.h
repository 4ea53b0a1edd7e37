#pragma once

#include <string_view>

#include "shop/GiftPack.h"

namespace talvenor::backend {

/// What the catalog sells or gives away as a whole, from content/Bundles.json. Empty for an unknown one.
GiftPack Bundle(std::string_view catalogId);
const Map<Text, GiftPack>& Bundles();

}  // namespace talvenor::backend
