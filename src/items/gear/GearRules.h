#pragma once

#include <span>
#include <string>
#include <string_view>

#include "data/ItemInstance.h"
#include "engine/core/Ref.h"
#include "rules/BaseAttribute.h"

namespace talvenor {

class SceneObject;
struct ConfigGearRecord;

/// What all screens about gear say of it.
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
/// A HeroStatsUpComp for each stat: as it is, and what becomes of it unless that is 0.
void ShowComparison(const Ref<SceneObject>& rows, const BaseAttribute& now, const BaseAttribute& next);
/// The rows that are shown jump for joy.
void Celebrate(const Ref<SceneObject>& rows);

/// Null for an item that is no gear.
const ConfigGearRecord* RowOf(const ItemInstance& gear);
bool IsUltimate(const ItemInstance& gear);
/// At some number of stars, and the tier it has.
BaseAttribute StatsAt(const ItemInstance& gear, int star);
/// What this hero gets out of it, with what its race adds.
BaseAttribute StatsOn(const ItemInstance& gear, const ItemInstance& hero);
/// Tells the hero's page that these stats have gone and those have come.
void TellChange(const BaseAttribute& lost, const BaseAttribute& gained);

/// The item that raises an ultimate gear to its next tier; null when there is none.
Text StoneFor(const ItemInstance& gear);
bool HasStoneFor(const ItemInstance& gear);

}  // namespace GearRules
}  // namespace talvenor
