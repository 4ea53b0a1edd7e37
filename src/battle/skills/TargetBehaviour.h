#pragma once

#include <vector>

#include "battle/skills/KScriptableObject.h"
#include "engine/core/Pooled.h"
#include "engine/describe/Enum.h"
#include "engine/math/Vector.h"

namespace talvenor {

class CCharacter;
class IAbilityExecuter;
class IEntity;
class IRepeat;
using ICharacter = CCharacter;

/// The units that a skill acts on. Target rules fill the caller's list, so that a running fight needs no new
/// memory.
using Characters = PooledList<Ref<ICharacter>>;

/// Which units a search looks at, by their relation to the caster.
ENUM(RelationShip, int, None = 0, Owner = 1, Teamate = 2, MyForce = 3, Enemies = 4, IgnoreCaster = 6, All = 7)

/// How a rule chooses units or a place.
ENUM(EUnitTermType, int, LowestHP = 0, LowestHPPercent, HighestHp, HighestAttackDamage, AttackTarget,
     RandomHero, CenterEnemies, HighestDefense, FarthestEnemies, Caster, Nearest, Nearby, LowestDefense,
     AttackTargetInAttackRange)

/// A target rule: decides on which units a skill acts. It is an asset that many skills can share.
class TargetBehaviour : public KScriptableObject {
public:
    Characters listExcept;

    /// Replaces the content of `found` by the units that the rule selects.
    virtual void Func(const Ref<IAbilityExecuter>& caster, Vector3 position, Characters& found) = 0;
    /// Returns true if the rule's result for the same caster and place only changes when a ChangeCounter
    /// rises.
    virtual bool IsCacheable() const { return false; }
};

/// A rule that changes over time: every action controller works on a copy of its own and starts it.
class ITargetBehaviourUpdage {
public:
    virtual ~ITargetBehaviourUpdage() = default;
    virtual void Init(IRepeat& controller) = 0;
};

/// Finds a place that a skill needs, such as the one that its caster faces.
class PrevFindPositionToPerform : public KScriptableObject {
public:
    virtual Vector3 Func(const Ref<IEntity>& caster) = 0;
};

/// Finds a place for a skill, mostly the one that a unit moves to.
class FindPointToMove : public KScriptableObject {
public:
    virtual Vector3 Func(const Ref<IEntity>& caster, const Ref<IEntity>& target) = 0;
};

}  // namespace talvenor
