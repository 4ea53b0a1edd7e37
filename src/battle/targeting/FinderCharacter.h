#pragma once

#include <algorithm>

#include "battle/skills/TargetBehaviour.h"

namespace talvenor {

/// Searches over the units of the running battle. They empty the caller's list first. Searches around a place
/// treat a mesmerized caster as if it were on the other side.
struct FinderCharacter {
    using Unit = const Ref<ICharacter>&;
    using Caster = const Ref<IAbilityExecuter>&;

    // --- By side
    static void FindBasedOnIdTeam(int idTeam, Characters& found);  // living units only
    /// Finds dead units as well, wherever they are.
    static void FindCharacters(Caster target, RelationShip relation, Characters& found);
    /// Returns the middle between the units, or minus infinity if there are none.
    static Vector3 FindPointCenter(const Characters& units);
    static Vector3 PointerCenterAllCharacter(Caster caster, RelationShip relation);

    // --- Living units within `range` cells of a place
    /// Finds units that can be targeted: none in stasis, coming back to life, ignored or impossible to
    /// choose. Includes the caster only if the relation does.
    static void FindAOECharacter(Caster caster, Vector3 position, float range, RelationShip relation,
                                 Characters& found);
    /// Works like FindAOECharacter, but also finds units that can't be chosen or are coming back to life. It
    /// treats the caster like all units of his side.
    static void FindAOECharacterDontIgnoreUntargetable(Caster caster, Vector3 position, float range,
                                                       RelationShip relation, Characters& found);
    /// Works like the function above, but includes the caster only if the relation does.
    static void FindDontIgnoreUnTargetable(Caster caster, Vector3 position, float range,
                                           RelationShip relation, Characters& found);
    /// Finds all units except those in stasis, even ignored ones. It treats the caster like all units of his
    /// side.
    static void FindAllCharacsterDontCareIgnore(Caster caster, Vector3 position, float range,
                                                RelationShip relation, Characters& found);
    /// Works like FindAOECharacterDontIgnoreUntargetable, but for a team. `IgnoreCaster` means only the other
    /// side.
    static void FindDontcareTargetable(int idTeam, Vector3 position, float range, RelationShip relation,
                                       Characters& found);
    /// Finds units that can be targeted, even in stasis. It treats the caster like all units of his side.
    static void Ragnuk(Caster caster, Vector3 position, float range, RelationShip relation,
                       Characters& found);
    // Variants of the functions above for a team, among given units.
    static void FindAOECharacter(int idTeam, Vector3 position, const Characters& units, float range,
                                 RelationShip relation, Characters& found);
    static void FindCharacterDontIgnoreUnTargetable(int idTeam, Vector3 position, const Characters& units,
                                                    float range, RelationShip relation, Characters& found);
    static void FindCharacterDontCareIgnore(int idTeam, Vector3 position, const Characters& units,
                                            float range, RelationShip relation, Characters& found);
    /// Finds the same units as an AOETerm with these values.
    static void FindCharacterByAOETerm(Caster caster, Vector3 position, float range,
                                       bool dontIgnoreUntargetable, RelationShip relation, Characters& found);

    // --- One unit or null, or the weakest ones
    static Ref<ICharacter> FindRandomCharacter(Caster caster, Vector3 position, float range,
                                               RelationShip relation);
    static Ref<ICharacter> FindCharacterLowestHP(Caster caster, Vector3 position, float range,
                                                 RelationShip relation);
    static Ref<ICharacter> FindCharacterLowestHPPercent(Caster caster, Vector3 position, float range,
                                                        RelationShip relation);
    /// Finds up to `amount` units, the weakest first.
    static void FindLowestHP(Caster caster, Vector3 position, float range, RelationShip relation, int amount,
                             Characters& found);
    static Ref<ICharacter> FindNearestCharacter(Vector3 to, const Characters& units);
    static Ref<ICharacter> FindFarthestCharacter(Vector3 from, const Characters& units);

    /// Returns the weakest enemy, wherever it stands.
    static Ref<ICharacter> FindEnemiesLowsetHP(Caster caster);

    /// Returns the side that the caster searches for: a mesmerized unit searches for the other one.
    static int TeamOf(Caster caster);
    /// Removes the caster from the list, or adds it if it is missing, depending on the relation.
    static void AddOrRemoveCaster(Caster caster, RelationShip relation, Characters& found);
    /// Keeps up to `amount` units, the best first. `isBetter` compares a unit with the best so far.
    template <class Better>
    static void Rank(Characters& found, int amount, Better&& isBetter) {
        size_t picked = 0;
        for (; picked < found.size() && static_cast<int>(picked) < amount; ++picked) {
            size_t best = picked;
            for (size_t i = picked + 1; i < found.size(); ++i)
                if (isBetter(*found[i], *found[best])) best = i;
            const auto at = [&](size_t i) { return found.begin() + static_cast<std::ptrdiff_t>(i); };
            std::rotate(at(picked), at(best), at(best) + 1);
        }
        found.resize(picked);
    }
};

struct KRules {
    using Unit = const Ref<ICharacter>&;
    /// Returns true if a unit can be thrown, pushed and moved.
    static bool IsUnStable(Unit victim);
    static bool CanKnocup(Unit, Unit victim) { return IsUnStable(victim); }
    static bool IsInterup(Unit victim);
    static bool IsKataInterup(Unit victim);
};

struct KRulesFind {
    using Unit = const Ref<ICharacter>&;
    static bool IsBreakMindSet(Unit me);
    static bool IsFriend(Unit me, Unit you);
    static bool IsNotFriend(Unit me, Unit you) { return !IsFriend(me, you); }
    static bool IsSuperMech(Unit me);
    static bool IsIllusion(Unit me);
    static int Distance(Unit me, Unit you);
};

}  // namespace talvenor
