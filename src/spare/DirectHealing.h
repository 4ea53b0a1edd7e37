#pragma once

namespace talvenor {

class BaseCharacter;

// Health that is simply there: it may go beyond what the unit can have, nothing amplifies it, and it raises
// nobody from the dead. All healing of today's battles is HealingSystem's.

void LifeSteal(BaseCharacter& unit, float heal);
/// As much as the unit regains by itself.
void RegenHP(BaseCharacter& unit);

}  // namespace talvenor
