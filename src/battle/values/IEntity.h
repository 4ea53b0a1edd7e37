#pragma once

#include "engine/math/Vector.h"

namespace talvenor {

class BaseCharacter;
class CCharacter;
class IAbilityExecuter;
class Transform;

/// Something that has a side and a place in the battle.
class IEntity {
public:
    virtual ~IEntity() = default;
    virtual int IdTeam() const = 0;  // 0 the player's side, 1 the other
    virtual Vector3 Position() const = 0;
    virtual Transform& GetTransform() const = 0;
    // For Ref::As.
    virtual void CastTo(IAbilityExecuter*&) {}
    virtual void CastTo(CCharacter*&) {}
    virtual void CastTo(BaseCharacter*&) {}
};

/// The source of a skill: a unit, or the bonuses of a whole team.
class IAbilityExecuter : public IEntity {
public:
    using IEntity::CastTo;
    void CastTo(IAbilityExecuter*& executer) final { executer = this; }
};

/// Something that has a place among the cells of the board.
class IMathfGeo {
public:
    virtual ~IMathfGeo() = default;
    virtual Vector2Int GridPoint() const = 0;
    virtual void SetGridPoint(Vector2Int cell) = 0;
};

}  // namespace talvenor
