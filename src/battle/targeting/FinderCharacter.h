#pragma once

#include <algorithm>

#include "battle/skills/TargetBehaviour.h"

namespace talvenor {

/// Searches over the units of the running battle. Lists are emptied first and filled in the order in which
/// the units joined the battle. A mesmerized caster searches as if it were on the other side.
struct FinderCharacter {
    using Unit = const Ref<ICharacter>&;
    using Caster = const Ref<IAbilityExecuter>&;

    // --- By side
    static void FindBasedOnIdTeam(int idTeam, Characters& found);  // the living ones
    /// Dead ones as well, wherever they are.
    static void FindCharacters(Caster target, RelationShip relation, Characters& found);
    /// The middle between them; minus infinity for nobody.
    static Vector3 FindPointCenter(const Characters& units);
    static Vector3 PointerCenterAllCharacter(Caster caster, RelationShip relation);

    // --- The living within so many cells of a place
    /// Who can be targeted: nobody in stasis, coming back to life, ignored, or whom nothing can choose.
    /// Without the caster, unless the relation names him.
    static void FindAOECharacter(Caster caster, Vector3 position, float range, RelationShip relation,
                                 Characters& found);
    /// Also whom nothing can choose, who is coming back to life, and the caster.
    static void FindAOECharacterDontIgnoreUntargetable(Caster caster, Vector3 position, float range,
                                                       RelationShip relation, Characters& found);
    /// The same without the caster, unless the relation names him.
    static void FindDontIgnoreUnTargetable(Caster caster, Vector3 position, float range,
                                           RelationShip relation, Characters& found);
    /// All but those in stasis: also who is ignored, and the caster.
    static void FindAllCharacsterDontCareIgnore(Caster caster, Vector3 position, float range,
                                                RelationShip relation, Characters& found);
    /// For a team, and again nobody who is ignored; `IgnoreCaster` means the other side alone.
    static void FindDontcareTargetable(int idTeam, Vector3 position, float range, RelationShip relation,
                                       Characters& found);
    /// Who can be targeted, and also who is in stasis, and the caster.
    static void Ragnuk(Caster caster, Vector3 position, float range, RelationShip relation,
                       Characters& found);
    // The first, the second and the fourth of these for a team, among given units.
    static void FindAOECharacter(int idTeam, Vector3 position, const Characters& units, float range,
                                 RelationShip relation, Characters& found);
    static void FindCharacterDontIgnoreUnTargetable(int idTeam, Vector3 position, const Characters& units,
                                                    float range, RelationShip relation, Characters& found);
    static void FindCharacterDontCareIgnore(int idTeam, Vector3 position, const Characters& units,
                                            float range, RelationShip relation, Characters& found);
    /// The first or the second, as the area rule finds them: up to 7 cells away, and the caster, wherever he
    /// is, if the relation names him.
    static void FindCharacterByAOETerm(Caster caster, Vector3 position, float range,
                                       bool dontIgnoreUntargetable, RelationShip relation, Characters& found);

    // --- One of them, or none
    static Ref<ICharacter> FindRandomCharacter(Caster caster, Vector3 position, float range,
                                               RelationShip relation);
    static Ref<ICharacter> FindCharacterLowestHP(Caster caster, Vector3 position, float range,
                                                 RelationShip relation);
    static Ref<ICharacter> FindCharacterLowestHPPercent(Caster caster, Vector3 position, float range,
                                                        RelationShip relation);
    /// So many of them, the weakest first.
    static void FindLowestHP(Caster caster, Vector3 position, float range, RelationShip relation, int amount,
                             Characters& found);
    static Ref<ICharacter> FindNearestCharacter(Vector3 to, const Characters& units);
    static Ref<ICharacter> FindFarthestCharacter(Vector3 from, const Characters& units);

    /// Their weakest enemy on the board, wherever it stands.
    static Ref<ICharacter> FindEnemiesLowsetHP(Caster caster);

    /// The side it searches for.
    static int TeamOf(Caster caster);
    /// Takes the caster out of the list, or adds it when it is missing, as the relation means it.
    static void SettleCaster(Caster caster, RelationShip relation, Characters& found);
    /// Keeps so many units, the best first. `isBetter` compares a unit with the best so far.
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
    /// Whether it can be thrown, pushed and moved.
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
