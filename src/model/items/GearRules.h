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

constexpr int kMaxTiers = 2;  // that enhancement stones can raise a gear to

/// One of the stats that gears have.
struct Stat {
    std::string_view term;
    float (*of)(const BaseAttribute&);
    std::string_view unit = "";
    std::string_view bonusTerm = "";  // its name on the page of a gear, if that's another one
    float bonusFactor = 1;            // by which Write multiplies the number

    std::string Write(const BaseAttribute& stats) const;  // "18%"
};
/// Returns all stats, in the order in which screens show them.
std::span<const Stat> Stats();

/// Returns the gear's row, or null if the item isn't a gear.
const ConfigGearRecord* RowOf(const ItemInstance& gear);
bool IsUltimate(const ItemInstance& gear);
/// Returns the stats of a gear at its own tier, but with `star` stars.
BaseAttribute StatsAt(const ItemInstance& gear, int star);
/// Returns the stats that a gear gives this hero, including the race bonus.
BaseAttribute StatsOn(const ItemInstance& gear, const ItemInstance& hero);

/// Returns the item that raises an ultimate gear to its next tier, or null if there is none.
Text StoneFor(const ItemInstance& gear);
bool HasStoneFor(const ItemInstance& gear, const PFInventory& bag);

}  // namespace GearRules
}  // namespace talvenor
