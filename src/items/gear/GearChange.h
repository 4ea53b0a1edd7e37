#pragma once

#include <functional>

#include "engine/core/Ref.h"
#include "model/data/ItemInstance.h"

namespace talvenor {

class SceneObject;
struct BaseAttribute;

/// Shows in dialogs how gear changes stats.
namespace GearChange {

/// Fills `rows` with a HeroStatsUpComp for each stat above 0: its value now, and the next one unless it is 0.
void Show(const Ref<SceneObject>& rows, const BaseAttribute& now, const BaseAttribute& next);
/// Lets the visible rows grow for a moment.
void PunchRows(const Ref<SceneObject>& rows);
/// Tells the hero's page how HP, attack and defence differ between these stats.
void SendStatsChange(const BaseAttribute& lost, const BaseAttribute& gained);
/// Remembers the hero's stats, and returns a callback that sends how they have changed since then.
std::function<void()> MakeStatsChangeSender(const ItemRef& hero);

}  // namespace GearChange
}  // namespace talvenor
