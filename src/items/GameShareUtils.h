#pragma once

#include <string_view>

namespace talvenor {

enum class GearType : int;

/// What the ids of items say about them. The servers go by the same rules.
namespace GameShareUtils {

bool IsItemCurrency(std::string_view itemId);
/// An ItemRarity; the thousands of the id, without the kind of gear before them.
int GetGearRarityById(int gearId);
/// The place in EquippedGears; -1 for what is no type.
int ConvertGearTypeToIndex(GearType gearType);

}  // namespace GameShareUtils
}  // namespace talvenor
