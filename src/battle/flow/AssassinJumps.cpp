#include "battle/flow/AssassinJumps.h"

#include <algorithm>
#include <array>
#include <functional>
#include <tuple>

#include "battle/GameManager.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessManager.h"
#include "battle/presentation/InvisibleMaterials.h"
#include "battle/skills/AbilityManager.h"
#include "battle/targeting/Comparers.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/units/AIController.h"
#include "battle/units/BaseAIBehavior.h"
#include "engine/math/Numbers.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {
namespace {

using Unit = Ref<AIController>;
using Units = AssassinJumps::Units;

/// Returns false for units that died in an earlier fight of a run. They are still in the list of units.
bool IsStillAlive(const Unit& unit) { return unit && !unit->Character()->IsDied(); }
bool IsAssassin(const Unit& unit) { return unit->Character()->IsClass(EClass::Assassin); }

Units AssassinsOf(const Units& units, bool isPlayer) {
    Units assassins;
    for (const Unit& unit : units)
        if (unit->IsPlayer() == isPlayer && IsAssassin(unit)) assassins.push_back(unit);
    std::ranges::stable_sort(assassins, std::greater(), [](const Unit& unit) {
        const BaseCharacter& character = *unit->Character();
        return std::tuple(unit->idxFormation == 1, character.AttackDamage(), character.AttackSpeed(),
                          character.CriticalRate());
    });
    return assassins;
}

/// Returns how many assassins of a side may leap at the same victim: more if there are few victims.
int MaxAssassinsPerVictim(const Units& units, bool ofPlayer) {
    constexpr std::array kQuotas{6, 4, 3, 2};
    const auto victims = std::ranges::count_if(
        units, [&](const Unit& unit) { return unit->IsPlayer() != ofPlayer && !IsAssassin(unit); });
    return kQuotas[std::clamp<size_t>(victims, 1, kQuotas.size()) - 1];
}

struct Landing {
    Unit victim;
    Vector2Int cell;
};
Landing FindLanding(const GameManager& battle, const Unit& assassin, const Units& full) {
    constexpr int kFarthest = 6;
    for (int range = 1; range <= kFarthest; ++range) {
        Units excluded = full;
        while (const Unit victim = AssassinJumps::FindFatherBasedOnYXxis(assassin, excluded)) {
            if (const ChessPiece* cell =
                    battle.chessBoard->AssasinInitFind(*assassin->Character(), *victim->Character(), range))
                return {victim, cell->GridPoint()};
            excluded.push_back(victim);
        }
    }
    return {};
}

void Jump(const GameManager& battle, const Unit& assassin, const Landing& landing) {
    BaseCharacter& unit = *assassin->Character();
    SceneObject& object = assassin->Owner();
    battle.chessBoard->ReleasePiece(&object);
    battle.chessBoard->SetPiece(&object, landing.cell);
    unit.nextMovePos = landing.cell;
    AbilityManager& abilities = AbilityManager::Instance();
    abilities.Run(AbilityManager::IEJumpTo(
        &object, unit.Position(), BoardGeometryHexagon::KPointFromGrid(landing.cell),
        abilities.HeightAssasinJump, abilities.DurationAssasinJump, landing.victim->Character()->Position()));
}

}  // namespace

Ref<AIController> AssassinJumps::FindFatherBasedOnYXxis(const Ref<AIController>& assassin,
                                                        const Units& excluded) {
    Units back, front;
    for (const Unit& unit : GameManager::instance->heroesManager->listUnitOnBoard) {
        if (!IsStillAlive(unit) || unit->IsPlayer() == assassin->IsPlayer() || IsAssassin(unit)) continue;
        if (std::ranges::find(excluded, unit) != excluded.end()) continue;
        constexpr int kLastInFront = 2;
        const bool isInFront =
            unit->idxFormation <= kLastInFront && !KRulesFind::IsSuperMech(unit->Character());
        (isInFront ? front : back).push_back(unit);
    }
    const Units& choice = back.empty() ? front : back;
    if (choice.empty()) return nullptr;
    return *std::ranges::min_element(choice, ICharacter_AssasinSort(assassin->idxFormation));
}

void AssassinJumps::Start(GameManager& battle) {
    Units units = battle.heroesManager->listUnitOnBoard;
    std::erase_if(units, std::not_fn(IsStillAlive));
    Units full;
    std::vector<std::pair<Unit, int>> chosen;  // how often each victim was chosen
    for (const bool isPlayer : {true, false}) {
        const int quota = MaxAssassinsPerVictim(units, isPlayer);
        for (const Unit& assassin : AssassinsOf(units, isPlayer)) {
            battle.InvisibleAssasin->AddNew(assassin->characterModel());
            const Landing landing = FindLanding(battle, assassin, full);
            if (!landing.victim) continue;
            assassin->aIBehavior->SetTarget(landing.victim->Character());
            Jump(battle, assassin, landing);
            auto at = std::ranges::find(chosen, landing.victim, &std::pair<Unit, int>::first);
            if (at == chosen.end()) at = chosen.emplace(at, landing.victim, 0);
            if (++at->second == quota) full.push_back(landing.victim);
        }
    }
}

void AssassinJumps::StartInSandbox(GameManager& battle) {
    const Units units = battle.heroesManager->listUnitOnBoard;
    ChessBoardHexagon::Units assassins;
    for (const Unit& unit : units)
        if (unit && IsAssassin(unit)) assassins.push_back(unit->Character());
    for (const Ref<BaseCharacter>& assassin : assassins) {
        battle.InvisibleAssasin->AddNew(assassin->characterModel());
        ChessBoardHexagon::Units excluded = assassins;
        while (const Ref<BaseCharacter> victim = battle.chessBoard->FindFarthestEnemy(*assassin, excluded)) {
            const ChessPiece* cell = battle.chessBoard->FindFarthestEmptySquareCanAttackTo(
                assassin->GridPoint(), victim->GridPoint(), TruncToInt(assassin->AttackRange()));
            if (cell) {
                const Unit leaper = &static_cast<AIController&>(assassin->Controller());
                Jump(battle, leaper, {&static_cast<AIController&>(victim->Controller()), cell->GridPoint()});
                break;
            }
            excluded.push_back(victim);
        }
    }
}

}  // namespace talvenor
