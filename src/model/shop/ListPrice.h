#pragma once

#include <string_view>

namespace talvenor::Products {

/// Returns the price of a product in the phone's store, as our tables have it, such as "4.99$". Empty for an
/// unknown id.
std::string_view ListPrice(std::string_view productId);

}  // namespace talvenor::Products
