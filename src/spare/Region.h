#pragma once

#include <string_view>

namespace talvenor {

/// Where the account service has its servers.
enum class Region { USCentral, USEast, EUWest, Singapore, Japan, Brazil, Australia };

namespace GameUtils {

/// Returns the region for players on a continent, which is named by two letters.
constexpr Region GetRegionByContinent(std::string_view continent) {
    if (continent == "EU") return Region::EUWest;
    return continent == "AF" || continent == "NA" || continent == "SA" ? Region::USCentral
                                                                       : Region::Singapore;
}

}  // namespace GameUtils
}  // namespace talvenor
