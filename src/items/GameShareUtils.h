#pragma once

#include <string_view>

namespace talvenor {

/// What the ids of items say about them. The servers go by the same rules.
namespace GameShareUtils {

bool IsItemCurrency(std::string_view itemId);
/// An ItemRarity; the thousands of the id, without the kind of gear before them.
int GetGearRarityById(int gearId);

}  // namespace GameShareUtils
}  // namespace talvenor
