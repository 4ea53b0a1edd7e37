#pragma once

#include <span>
#include <string>
#include <string_view>

#include "model/data/ItemInstance.h"
#include "model/rules/BaseAttribute.h"

namespace talvenor {

class PFInventory;
struct ConfigGearRecord;

/// What all that deals with gear asks of it.
namespace GearRules {

constexpr int kMostTiers = 2;  // that stones lead to

/// One of the stats that gears have.
struct Stat {
    std::string_view term;
    float (*of)(const BaseAttribute&);
    std::string_view unit = "";
    // When it tells how much the wearer gains, if that's another way to say it.
    std::string_view bonusTerm = "";
    float bonusFactor = 1;

    std::string Write(const BaseAttribute& stats) const;  // "18%"
};
/// In the order of the screens.
std::span<const Stat> Stats();

/// Null for an item that is no gear.
const ConfigGearRecord* RowOf(const ItemInstance& gear);
bool IsUltimate(const ItemInstance& gear);
/// At some number of stars, and the tier it has.
BaseAttribute StatsAt(const ItemInstance& gear, int star);
/// What this hero gets out of it, with what its race adds.
BaseAttribute StatsOn(const ItemInstance& gear, const ItemInstance& hero);

/// The item that raises an ultimate gear to its next tier; null when there is none.
Text StoneFor(const ItemInstance& gear);
bool HasStoneFor(const ItemInstance& gear, const PFInventory& bag);

}  // namespace GearRules
}  // namespace talvenor
