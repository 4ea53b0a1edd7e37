#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "model/shop/ListPrice.h"

namespace talvenor {
struct ConfigBeginnerAndAdvancePackRecord;
struct GiftPack;
}  // namespace talvenor

/// The prices and contents of what the phone's store sells.
namespace talvenor::Products {

/// Returns the price in the player's currency if the store tells it. Otherwise returns the price in the
/// offer's own table, or else the list price.
std::string PriceOf(std::string_view productId, std::string_view ownPrice = {});
/// Returns the contents of a bundle in the catalog.
std::shared_ptr<GiftPack> ContentsOf(std::string_view catalogId);
/// Returns the contents of a pack. They come from the catalog if the table names a bundle there, or else from
/// the table.
std::shared_ptr<GiftPack> ContentsOf(const ConfigBeginnerAndAdvancePackRecord& pack);

}  // namespace talvenor::Products
