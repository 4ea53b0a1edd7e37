#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "model/shop/ListPrice.h"

namespace talvenor {
struct ConfigBeginnerAndAdvancePackRecord;
struct GiftPack;
}  // namespace talvenor

/// What the phone's store sells for the game, by the store's own ids.
namespace talvenor::Products {

/// The price as the player sees it: in his own currency if the store tells it.
std::string PriceOf(std::string_view productId);
/// What a bundle of the catalog holds.
std::shared_ptr<GiftPack> ContentsOf(std::string_view catalogId);
/// What a pack holds: as the table says, or as the catalog says if the table names a bundle there.
std::shared_ptr<GiftPack> ContentsOf(const ConfigBeginnerAndAdvancePackRecord& pack);

}  // namespace talvenor::Products
