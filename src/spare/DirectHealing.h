#pragma once

namespace talvenor {

class BaseCharacter;

// Healing without any rules: it may go beyond the unit's maximum, nothing amplifies it, and it raises nobody
// from the dead. All healing of today's battles goes through HealingSystem.

void LifeSteal(BaseCharacter& unit, float heal);
/// Heals the unit by its own regeneration.
void RegenHP(BaseCharacter& unit);

}  // namespace talvenor
