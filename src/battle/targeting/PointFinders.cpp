#include "battle/targeting/PointFinders.h"

#include <algorithm>
#include <tuple>

#include "battle/GameManager.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/Comparers.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/units/AIController.h"
#include "battle/units/BaseAIBehavior.h"

namespace talvenor::KSkill {
namespace {

int DistanceOf(Vector2Int a, Vector2Int b) { return KMathf::RangeHexOdd_R(a, b); }

/// Returns the centre of the cell with the most enemies in reach: the first of equal cells, or the caster's
/// own if no enemy is in reach.
template <class Prepare, class Test>
Vector3 FindPlaceWithMostEnemies(const Ref<IEntity>& caster, int range, int reach, Prepare&& prepare,
                                 Test&& counts) {
    Vector2Int own = BoardGeometryHexagon::CellOf(*caster);
    const bool isOnBoard = Is_::GridValid(own);
    if (!isOnBoard) own = BoardGeometryHexagon::KGridFromPoint(caster->Position());
    Cells candidates = Board().FindNeighborSquares(own, range);
    if (isOnBoard) candidates.Add(&Board().GetPiece(own));
    prepare(candidates, own);

    const int team = FinderCharacter::TeamOf(caster.As<IAbilityExecuter>());
    Vector2Int best = own;
    int most = 0;
    for (const ChessPiece* cell : candidates) {
        int count = 0;
        for (const Ref<AIController>& controller : GameManager::instance->heroesManager->listHeroOnBoard) {
            if (!controller) continue;
            BaseCharacter& unit = *controller->Character();
            count += unit.IdTeam() != team && counts(unit) &&
                     DistanceOf(unit.GridPoint(), cell->GridPoint()) <= reach;
        }
        if (count > most) best = cell->GridPoint(), most = count;
    }
    return BoardGeometryHexagon::PointFromGrid(best);
}

}  // namespace

Vector3 FindPositionToMove::Func(const Ref<IEntity>& caster, const Ref<IEntity>& target) {
    if (!target) return caster->Position();
    const Vector2Int to = BoardGeometryHexagon::CellOf(*target);
    const Vector2Int from = BoardGeometryHexagon::KGridFromPoint(caster->Position());
    Cells ring = Board().FindNeighborSquares(to, Range);
    if (ring.IsEmpty()) return caster->Position();

    Vector2Int best = ring[0]->GridPoint();
    if (ring.Count() > 1) {
        if (best == from || !Board().IsFreeGrid(best)) best = ring[1]->GridPoint();
        std::ranges::sort(ring, {}, [&](const ChessPiece* cell) {
            return std::tuple(DistanceOf(cell->GridPoint(), to), cell->Y, cell->X);
        });
        int distance = DistanceOf(from, best);
        for (int i = 1; i < ring.Count(); ++i) {
            const Vector2Int cell = ring[i]->GridPoint();
            if (cell == from || cell == to || !Board().IsFreeGrid(cell)) continue;
            const int d = DistanceOf(from, cell);
            const bool isBetter = type == TypeFindPositinToMove::Nearby  ? distance == d
                                  : type == TypeFindPositinToMove::Front ? distance >= d
                                                                         : distance <= d;
            if (isBetter) best = cell, distance = d;
        }
    }
    if (!Board().IsFreeGrid(best)) best = Board().IsFreeGrid(to) ? to : from;
    return BoardGeometryHexagon::KPointFromGrid(best);
}

Vector3 TheMostEnemies::Func(const Ref<IEntity>& caster, const Ref<IEntity>&) {
    return FindPlaceWithMostEnemies(
        caster, Range, RangeAffect,
        [&](Cells& cells, Vector2Int own) {
            if (IsEmpty) return (void)std::ranges::sort(cells, INearerAndFree{own});
            Cells free;
            for (ChessPiece* cell : cells)
                if (cell->GridPoint() == own ? !ExceptOwnCell : !cell->chessCharacter) free.Add(cell);
            cells = free;
        },
        [](BaseCharacter& unit) { return !unit.IsDied() && !unit.IsIgnored(); });
}

Vector3 PrevTheMostEnemies::Func(const Ref<IEntity>& caster) {
    return FindPlaceWithMostEnemies(
        caster, Range, RangeAffect, [](Cells&, Vector2Int) {},
        [](BaseCharacter& unit) { return unit.IsTargetable(); });
}

Vector3 NetherPoint::Func(const Ref<IEntity>& caster) {
    return FindPlaceWithMostEnemies(
        caster, Range, RangeAffect,
        [](Cells& cells, Vector2Int) {
            const Vector2Int middle{ChessBoardHexagon::COLUMN / 2, ChessBoardHexagon::ROW / 2 - 1};
            std::ranges::sort(cells, INearerAndFree{middle});
        },
        [](BaseCharacter& unit) { return unit.IsAlive() && !unit.IsIgnored(); });
}

Vector3 PrevFindPointCenter::Func(const Ref<IEntity>& entity) {
    const Ref<IAbilityExecuter> caster = entity.As<IAbilityExecuter>();
    if (!caster) return kOrigin;
    const Vector3 own = caster->Position();
    const auto range = static_cast<float>(Range);
    auto placeOf = [&](const Ref<ICharacter>& unit) { return unit ? unit->Position() : own; };
    auto cellOf = [&](const Ref<ICharacter>& unit) {
        return unit ? BoardGeometryHexagon::KPointFromGrid(
                          BoardGeometryHexagon::GridFromPoint(unit->Position()))
                    : own;
    };
    static Characters found;
    switch (typeFinder) {
        case EUnitTermType::LowestHP:
            return cellOf(FinderCharacter::FindCharacterLowestHP(caster, own, range, relation));
        case EUnitTermType::LowestHPPercent:
            return cellOf(FinderCharacter::FindCharacterLowestHPPercent(caster, own, range, relation));
        case EUnitTermType::HighestAttackDamage:
        case EUnitTermType::HighestDefense: {
            FinderCharacter::FindAOECharacter(caster, own, range, relation, found);
            const bool isAttack = typeFinder == EUnitTermType::HighestAttackDamage;
            auto best = std::ranges::max_element(found, {}, [&](const Ref<ICharacter>& unit) {
                return isAttack ? unit->AttackDamage() : unit->Defense();
            });
            return best == found.end() ? own : (*best)->Position();
        }
        case EUnitTermType::AttackTarget: {
            const Ref<BaseCharacter> hero = caster.As<BaseCharacter>();
            return hero ? placeOf(BaseAIBehavior::AttackedBy(*hero)) : caster->GetTransform().Forward();
        }
        case EUnitTermType::RandomHero: {
            const Ref<ICharacter> unit = FinderCharacter::FindRandomCharacter(caster, own, range, relation);
            return unit ? unit->Position() : kOrigin;
        }
        case EUnitTermType::CenterEnemies:
            return FinderCharacter::PointerCenterAllCharacter(caster, relation);
        case EUnitTermType::FarthestEnemies:
            FinderCharacter::FindAOECharacter(caster, own, range, relation, found);
            FinderCharacter::Rank(found, 1, [&](ICharacter& unit, ICharacter& best) {
                return Distance(own, unit.Position()) >= Distance(own, best.Position());
            });
            return found.empty() ? own : found.front()->Position();
        default:
            return own;
    }
}

}  // namespace talvenor::KSkill

namespace talvenor {
using namespace KSkill;
DESCRIBE(FindPositionToMove, MEMBERS(Range, type));
DESCRIBE(TheMostEnemies, MEMBERS(Range, RangeAffect, IsEmpty, ExceptOwnCell));
DESCRIBE(PrevFindPointCenter, MEMBERS(Range, typeFinder, relation));
DESCRIBE(PrevTheMostEnemies, MEMBERS(Range, RangeAffect));
DESCRIBE(NetherPoint, MEMBERS(Range, RangeAffect));
}  // namespace talvenor
