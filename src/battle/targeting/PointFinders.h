#pragma once

#include "battle/skills/TargetBehaviour.h"

namespace talvenor::KSkill {

ENUM(TypeFindPositinToMove, int, Nearby = 1, BeHind = 2, Front = 3)

/// Finds a free cell around the target, such as one behind it, as the caster sees it.
class FindPositionToMove : public FindPointToMove {
public:
    int Range = 1;
    TypeFindPositinToMove type = TypeFindPositinToMove::BeHind;

    Vector3 Func(const Ref<IEntity>& caster, const Ref<IEntity>& target) override;
};

/// Finds the cell near the caster with the most enemies around it.
class TheMostEnemies : public FindPointToMove {
public:
    int Range = 0, RangeAffect = 0;
    bool IsEmpty = false;        // also considers occupied cells, and these first
    bool ExceptOwnCell = false;  // avoids the caster's own cell, but not with IsEmpty

    Vector3 Func(const Ref<IEntity>& caster, const Ref<IEntity>& target) override;
};

/// Finds a place by `typeFinder`, such as that of the unit with the lowest HP.
class PrevFindPointCenter : public PrevFindPositionToPerform {
public:
    int Range = 7;
    EUnitTermType typeFinder{};
    RelationShip relation{};

    Vector3 Func(const Ref<IEntity>& caster) override;
};

class PrevTheMostEnemies : public PrevFindPositionToPerform {
public:
    int Range = 0, RangeAffect = 0;
    Vector3 Func(const Ref<IEntity>& caster) override;
};

/// Finds the cell near the caster with the most enemies around it. Among equal cells, it prefers cells with a
/// unit, and then the one nearest to the middle of the board.
class NetherPoint : public PrevFindPositionToPerform {
public:
    int Range = 0, RangeAffect = 0;
    Vector3 Func(const Ref<IEntity>& caster) override;
};

}  // namespace talvenor::KSkill
