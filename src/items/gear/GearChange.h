#pragma once

#include <functional>

#include "engine/core/Ref.h"
#include "model/data/ItemInstance.h"

namespace talvenor {

class SceneObject;
struct BaseAttribute;

/// How dialogs show what becomes of a gear's stats.
namespace GearChange {

/// A HeroStatsUpComp for each stat: as it is, and what becomes of it unless that is 0.
void Show(const Ref<SceneObject>& rows, const BaseAttribute& now, const BaseAttribute& next);
/// The rows that are shown jump for joy.
void Celebrate(const Ref<SceneObject>& rows);
/// Tells the hero's page that these stats have gone and those have come.
void Tell(const BaseAttribute& lost, const BaseAttribute& gained);
/// Tells it, once it is called, what has changed about the hero until then.
std::function<void()> TellerFor(const ItemRef& hero);

}  // namespace GearChange
}  // namespace talvenor
