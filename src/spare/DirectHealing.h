#pragma once

namespace talvenor {

class BaseCharacter;

// Healing without any rules: it may go beyond the unit's maximum, and nothing amplifies it.

void LifeSteal(BaseCharacter& unit, float heal);
/// Heals the unit by its own regeneration.
void RegenHP(BaseCharacter& unit);

}  // namespace talvenor
