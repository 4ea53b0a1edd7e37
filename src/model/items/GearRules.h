#pragma once

#include <span>
#include <string>
#include <string_view>

#include "model/data/ItemInstance.h"
#include "model/rules/BaseAttribute.h"

namespace talvenor {

class PFInventory;
struct ConfigGearRecord;

/// Facts about gear that several features need.
namespace GearRules {

constexpr int kMostTiers = 2;  // that enhancement stones can raise a gear to

/// One of the stats that gears have.
struct Stat {
    std::string_view term;
    float (*of)(const BaseAttribute&);
    std::string_view unit = "";
    // For gear that shows the stat as a bonus: the text key if it's another one, and the factor.
    std::string_view bonusTerm = "";
    float bonusFactor = 1;

    std::string Write(const BaseAttribute& stats) const;  // "18%"
};
/// In the order in which screens show them.
std::span<const Stat> Stats();

/// Null for an item that is no gear.
const ConfigGearRecord* RowOf(const ItemInstance& gear);
bool IsUltimate(const ItemInstance& gear);
/// The stats of a gear at its own tier, but with `star` stars.
BaseAttribute StatsAt(const ItemInstance& gear, int star);
/// The stats that a gear gives this hero, including the race bonus.
BaseAttribute StatsOn(const ItemInstance& gear, const ItemInstance& hero);

/// The item that raises an ultimate gear to its next tier; null when there is none.
Text StoneFor(const ItemInstance& gear);
bool HasStoneFor(const ItemInstance& gear, const PFInventory& bag);

}  // namespace GearRules
}  // namespace talvenor
