#pragma once

#include <string_view>

namespace talvenor::Products {

/// What the store of the phone asks for a product, as our tables say, such as "4.99$"; empty when nothing is
/// sold under this id.
std::string_view ListPrice(std::string_view productId);

}  // namespace talvenor::Products
