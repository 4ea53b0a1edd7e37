#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "model/shop/ListPrice.h"

namespace talvenor {
struct ConfigBeginnerAndAdvancePackRecord;
struct GiftPack;
}  // namespace talvenor

/// What the store of the phone sells for us, by the ids that it knows them by.
namespace talvenor::Products {

/// As the player sees it: in his own currency where the store tells it.
std::string PriceOf(std::string_view productId);
/// What a bundle of the catalog holds.
std::shared_ptr<GiftPack> ContentsOf(std::string_view catalogId);
/// As the table says, or the catalog where that names one.
std::shared_ptr<GiftPack> ContentsOf(const ConfigBeginnerAndAdvancePackRecord& pack);

}  // namespace talvenor::Products
