/*
 * Keeps the lists of units in a battle and moves units between them. listHeroOnBoard holds both
 * sides, while listUnitOnBoard is rebuilt from it in turn order by InitOnBattlePhase, which has to
 * run before the first UpdateOnBattlePhase of a fight. The update steps the units of the second
 * list and regularly compares their cells with the board. Hiding a unit takes it out of the second
 * list but not the first, so it has no turn yet still counts for its side. The reset methods then
 * clear or restore units between fights.
 */
#include "battle/board/ChessManager.h"

#include <algorithm>

#include "battle/GameManager.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessPrefabTransformInformation.h"
#include "battle/hud/HPBarController.h"
#include "battle/presentation/Modeling.h"
#include "battle/replay/ReplayManager.h"
#include "battle/units/AIController.h"
#include "battle/units/CCharacterManager.h"
#include "battle/units/CharacterData.h"
#include "engine/core/Guard.h"
#include "engine/math/Random.h"
#include "engine/scene/SceneObject.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/rules/GameFormula.h"

namespace talvenor {
namespace {

/// Returns the object of a unit's HP bar. Null if the bar is a part of the unit itself, and is destroyed with
/// it.
Ref<SceneObject> BarOf(AIController& unit) {
    SceneObject* object = unit.hudController ? &unit.hudController->Owner() : nullptr;
    return object == &unit.Owner() ? nullptr : object;
}

// Raises the counter of the unit even if the list doesn't hold it, so RemoveHeroUnit raises it
// twice.
void RemoveFrom(ChessManager::Units& units, const Ref<AIController>& unit) {
    if (unit) unit->Character()->changeCounter.Raise();
    if (auto at = std::ranges::find(units, unit); at != units.end()) units.erase(at);
}

}  // namespace

/// Returns the units in the order in which they act: by their places in the formation. If both sides have a
/// unit in the same place, a random draw decides, because a side that always came first would win 55 of 100
/// even fights.
ChessManager::Units ChessManager::UnitsInTurnOrder() const {
    // The index in this array is the turn, the value is the formation slot. Slot 3 is at index 2
    // and so acts before slot 2, which is at index 3.
    constexpr std::array kSortQueue{0, 1, 3, 2, 4, 7, 5, 6};
    std::array<bool, kSortQueue.size()> isPlayerFirst;
    // Draws once for each of the eight places, whether or not units meet there, so the number of
    // draws doesn't depend on the line-up.
    for (bool& isFirst : isPlayerFirst) isFirst = Random::Battle().Coin();
    Units queue = listHeroOnBoard;
    // The sort below dereferences each entry, so empty ones have to go first.
    std::erase(queue, nullptr);
    std::ranges::stable_sort(queue, {}, [&](const Ref<AIController>& unit) {
        const auto found = std::ranges::find(kSortQueue, unit->idxFormation);
        // A unit without a known slot, such as one with -1, shares the first place.
        const size_t place = found == kSortQueue.end() ? 0 : found - kSortQueue.begin();
        // False sorts before true. If the draw favours the player, a player's unit gives true !=
        // true, which is false, and comes first. Units equal in place and side keep the order in
        // which they were added.
        return std::pair(place, unit->IsPlayer() != isPlayerFirst[place]);
    });
    return queue;
}

// Starts a fight from the units in listHeroOnBoard. The registry is cleared first and then filled
// in the order in which units were added, not in turn order.
void ChessManager::InitOnBattlePhase() {
    OnCharacterAddedToBoard.Clear();
    CCharacterManager& registry = CCharacterManager::Instance();
    registry.Clear();
    listUnitOnBoard = UnitsInTurnOrder();
    for (const Ref<AIController>& unit : listUnitOnBoard) unit->BeginBattle();
    cooldownValidate_ = 1;
    listHeroOnBeginBattle = listHeroOnBoard;
    for (const Ref<AIController>& unit : listHeroOnBeginBattle) {
        if (!unit) continue;
        unit->Owner().SetParent(nullptr);
        registry.Add(unit->Character());
        // ResetHeroFromRetry uses this index to find the cell on which the unit began the fight.
        unit->idxFormation = ChessBoardHexagon::FormationSlot(
            ChessBoardHexagon::FormationOf(unit->IsPlayer()), unit->Character()->GridPoint());
    }
}

// Units may join or leave during the loop, so the size is read anew each time. An error in one unit only
// costs that unit its step.
void ChessManager::UpdateOnBattlePhase(float deltaTime) {
    // The first check is due one second into the fight, later ones after 0.25 seconds. The
    // overshoot is dropped: with steps of 0.1 the timer goes 0.15, 0.05, -0.05, so a check comes
    // with each third step.
    cooldownValidate_ -= deltaTime;
    const bool isCheckDue = cooldownValidate_ <= 0;
    if (isCheckDue) cooldownValidate_ = 0.25f;
    const GameManager& battle = *gameManager;
    // The phase is asked again before each unit, so once a step ends the fight, the units after it
    // don't act.
    for (size_t i = 0; i < listUnitOnBoard.size() && battle.IsBattlePhase(); ++i) {
        AIController* const unit = listUnitOnBoard[i].Get();
        if (!unit) continue;
        // An inactive unit has no step but is still checked below, because the check is what frees
        // a cell it left behind.
        if (unit->Owner().IsActive()) Guarded("the step of a unit", [&] { unit->ManualUpdate(deltaTime); });
        if (isCheckDue && unit->IsAlive()) ValidateUnitPosition(*unit);
    }
}

// The board can lose track of a unit that was hidden, thrown or swapped. It is registered again where it
// stands, or near there when another unit holds that cell.
void ChessManager::ValidateUnitPosition(AIController& controller) {
    ChessBoardHexagon& board = *gameManager->chessBoard;
    SceneObject& object = controller.Owner();
    // The usual case: the board and the unit agree, and the search of the board for the object is
    // spared.
    if (object.IsActive() && board.PieceAtGrid(controller.Character()->GridPoint()).Get() == &object) return;
    const Vector2Int onBoard = board.GridForChessObj(&object);
    if (!object.IsActive()) {
        const bool isKept = controller.Character()->IsResurrectting();  // the cell is kept for its return
        if (Is_::GridValid(onBoard) && !isKept) board.ReleasePiece(onBoard);
        return;
    }
    BaseCharacter& unit = *controller.Character();
    const Vector2Int own = unit.GridPoint();
    // A dead unit isn't put back on a cell.
    if (unit.IsDied() || onBoard == own) return;

    // Unless another object holds the unit's grid point, the unit is registered at the cell under
    // its present position.
    Vector2Int cell = BoardGeometryHexagon::KGridFromPoint(unit.Position());
    if (Is_::GridValid(own) && !BoardSet::IsFree(own)) {
        Ref<SceneObject> other = board.PieceAtGrid(own);
        if (other && other.Get() != &object) {
            // Looks around the cell where the board still lists the unit, or around its own grid
            // point if the board lists it nowhere.
            const ChessPiece* free =
                board.FindRandomEmptySquareSurround(Is_::GridValid(onBoard) ? onBoard : own);
            // With no free cell nothing is changed, and the next check tries again.
            if (!free) return;
            cell = free->GridPoint();
        }
    }
    board.ReleasePiece(onBoard);  // or else that cell would stay taken
    board.SetPiece(&object, cell);
}

// Puts a unit into both lists. During a fight it thus acts after those already there, until the
// next InitOnBattlePhase sorts anew. The event comes last, so that listeners find the unit with
// its team set and in the lists.
void ChessManager::Add(const Ref<AIController>& unit) {
    unit->Character()->SetIdTeam(unit->IsPlayer() ? 0 : 1);
    listHeroOnBoard.push_back(unit);
    listUnitOnBoard.push_back(unit);
    OnCharacterAddedToBoard(unit->Character());
}

// Creates a unit from its prefab and places it on `cell`. The controller gets its data before the
// unit is placed and announced, so listeners of the event in Add see an initialised unit.
Ref<BaseCharacter> ChessManager::AddAHeroUnit(int heroId, std::string_view teamTag, Vector2Int cell) {
    CharacterData data(heroId);
    Ref<SceneObject> object = Modeling::LoadPrefab(data.Path(), teamTag);
    AIController& controller = object->GetOrAdd<AIController>();
    controller.Character()->SetId(heroId);
    controller.Init(gameManager, data.Clone());
    gameManager->chessBoard->SetPiece(object, cell);
    controller.Character()->SetPosition(BoardGeometryHexagon::KPointFromGrid(cell));
    Add(&controller);
    // InitOnBattlePhase registers just the units present when it runs, so one that arrives during
    // the fight has to be registered here.
    CCharacterManager::Instance().Add(controller.Character());
    ReplayManager::RegisterSpawnHeroObject(&controller);
    return controller.Character();
}

// Changes the two lists but not the board's cell, the registry, listHeroOnBeginBattle or the scene
// object.
void ChessManager::RemoveHeroUnit(const Ref<AIController>& unit) {
    RemoveFrom(listHeroOnBoard, unit);
    RemoveFrom(listUnitOnBoard, unit);
}

// The unit stays in listHeroOnBoard, so a side whose last living unit is hidden doesn't count as
// dead. With `isAlsoDeactiveObj` false, its object stays active.
void ChessManager::HideHeroUnit(const Ref<SceneObject>& object, bool isAlsoDeactiveObj) {
    if (!object) return;
    AIController* unit = object->Get<AIController>();
    // An object without a controller can't be brought back by UnhideHeroUnit, so it is destroyed
    // instead.
    if (!unit) return DestroyNow(object);
    gameManager->chessBoard->ReleasePiece(unit->Character()->GridPoint());
    // Also keeps ValidateUnitPosition from giving the hidden unit a cell again.
    RemoveFrom(listUnitOnBoard, unit);
    CCharacterManager::Instance().IgnoreInGame(unit->Character());
    if (const Ref<SceneObject> bar = BarOf(*unit)) bar->SetActive(false);
    if (isAlsoDeactiveObj) object->SetActive(false);
}

void ChessManager::UnhideHeroUnit(const Ref<SceneObject>& object, bool alsoActiveObj) {
    AIController* unit = object ? object->Get<AIController>() : nullptr;
    if (!unit) return;
    // A second entry would give the unit two steps per update. A unit that returns is added at the
    // end and so loses its former turn.
    if (std::ranges::find(listUnitOnBoard, Ref<AIController>(unit)) == listUnitOnBoard.end())
        listUnitOnBoard.push_back(unit);
    CCharacterManager::Instance().UnIgnoreInGame(unit->Character());
    if (unit->hudController) {
        if (const Ref<SceneObject> bar = BarOf(*unit)) bar->SetActive(true);
        unit->hudController->ActiveHPBar(true);
    }
    if (alsoActiveObj) object->SetActive(true);
}

void ChessManager::ClearAll() {
    for (const Ref<AIController>& unit : listHeroOnBoard) {
        if (!unit) continue;
        // Both references are taken before anything is destroyed, since the bar is found through
        // the unit.
        for (const Ref<SceneObject>& gone : {BarOf(*unit), Ref(&unit->Owner())}) {
            if (!gone) continue;
            gone->SetActive(false);  // or else the menu's battlefield would show it for a frame
            Destroy(gone);
        }
    }
    // listUnitOnBoard is left as it is; its loops skip entries whose object has gone, and
    // InitOnBattlePhase replaces it.
    listHeroOnBoard.clear();
    listHeroOnBeginBattle.clear();
}

void ChessManager::DestroyGameObjectByGameTag(std::string_view tag) {
    // The loop below dereferences each entry without a check.
    std::erase_if(listHeroOnBoard, [](const Ref<AIController>& unit) { return !unit; });
    // Runs backwards, so that erasing an entry doesn't shift those still to be visited.
    for (size_t i = listHeroOnBoard.size(); i-- > 0;) {
        Ref<AIController> unit = listHeroOnBoard[i];
        if (unit->Owner().tag != tag) continue;
        // The bar goes first, because it can be found only while the unit exists.
        if (const Ref<SceneObject> bar = BarOf(*unit)) DestroyNow(bar);
        DestroyNow(&unit->Owner());
        listHeroOnBoard.erase(listHeroOnBoard.begin() + i);
    }
}

void ChessManager::Reset(GameMode gameMode) {
    DestroyGameObjectByGameTag("Enemy");
    if (gameMode != GameMode::CAMPAIGN) DestroyGameObjectByGameTag("Player");
    for (const Ref<AIController>& unit : listHeroOnBoard) {
        if (!unit) continue;
        // The kept units get their cells anew for the next battle; until then their grid point is
        // the empty one.
        unit->Character()->SetGridPoint(BoardGeometryHexagon::EMPTY_GRID);
        unit->ForceIdle();
        if (auto information = unit->ChessPrefabTransformInformation()) information->ResetTexture();
        unit->RemoveDeadTweenForIdle();
        if (const Ref<SceneObject> bar = BarOf(*unit)) Destroy(bar);
    }
    listHeroOnBeginBattle.clear();
}

// A unit that joined during the fight has no formation cell to go back to and is left out.
void ChessManager::ResetHeroFromRetry() {
    for (const Ref<AIController>& unit : listHeroOnBoard) {
        if (!unit || unit->idxFormation < 0) continue;
        SceneObject& object = unit->Owner();
        const bool isPlayer = unit->IsPlayer();
        // The index was stored by InitOnBattlePhase. Placing the unit has to come before the next
        // statement, which derives the position from the unit's grid point.
        gameManager->chessBoard->SetPiece(&object,
                                          ChessBoardHexagon::FormationOf(isPlayer)[unit->idxFormation]);
        object.transform.SetPosition(BoardGeometryHexagon::KPointFromGrid(unit->Character()->GridPoint()));
        object.transform.SetRotation(BoardGeometryHexagon::FacingOf(isPlayer));
        object.SetActive(true);
        if (unit->hudController) {
            unit->hudController->canUpdate = true;
            unit->hudController->ActiveHPBar(false);
        }
        unit->Init(gameManager, nullptr);
        unit->StopRoutines();
        if (auto information = unit->ChessPrefabTransformInformation()) {
            information->ResetTexture();
            information->Revert();
        }
    }
}

// A side without units counts as dead, and so does a unit whose object has gone. Hidden units are
// looked at too, because the list still holds them.
bool ChessManager::IsAllDied(std::string_view tag) const {
    return std::ranges::all_of(listHeroOnBoard, [&](const Ref<AIController>& unit) {
        return !unit || unit->Owner().tag != tag || unit->Character()->IsDied();
    });
}

// Dead units are included and marked by their status; units whose object has gone are left out.
List<BattleHeroInfo> ChessManager::ListOnBoardToBattleHero(bool isPlayer) const {
    List<BattleHeroInfo> side;
    for (const Ref<AIController>& controller : listHeroOnBoard) {
        if (!controller || controller->IsPlayer() != isPlayer) continue;
        BaseCharacter& unit = *controller->Character();
        BattleHeroInfo hero = unit.ToBattleHeroInfo();
        hero.idx = ChessBoardHexagon::FormationSlot(ChessBoardHexagon::PLAYER_FORMATION, unit.GridPoint());
        hero.status = unit.IsDied() ? HeroStatus::DIED : HeroStatus::ALIVE;
        side.push_back(std::move(hero));
    }
    return side;
}

// Adds in 64 bits, so that the sum of a strong side doesn't overflow before GetPlayerPowerRating
// limits it. A side without units gives 0.
static int64_t PowerOf(const List<BattleHeroInfo>& side) {
    int64_t power = 0;
    for (const BattleHeroInfo& hero : side) power += GameFormula::GetHeroPowerRating(hero);
    return power;
}
int ChessManager::GetPlayerPowerRating() const {
    // A sum of 3000000000 is returned as 2147483647 instead of wrapping to a negative number.
    return static_cast<int>(std::min<int64_t>(PowerOf(ListOnBoardToBattleHero(true)), INT32_MAX));
}
uint64_t ChessManager::GetEnemyPowerRating() const { return PowerOf(ListOnBoardToBattleHero(false)); }

// Doesn't check that the victim is in the fight: the public overload searches listUnitOnBoard for
// it, and GetChessCanAttackByTag takes its units from there. With a range of 1, a victim three
// cells away passes if a cell next to it is free.
bool ChessManager::CanAttack(Vector2Int from, AIController& victim, std::string_view tag,
                             int atkRange) const {
    if (victim.Owner().tag != tag) return false;
    BaseCharacter& unit = *victim.Character();
    if (!unit.IsTargetable() || unit.IsResurrectting() || unit.IsGhosted()) return false;
    // If no cell in attack range of the unit is free, only attackers that are in range already can attack it.
    return KMathf::InRange(unit.GridPoint(), from, atkRange) ||
           !gameManager->chessBoard->IsGridSurrounded(unit.GridPoint(), atkRange);
}
bool ChessManager::CanAttack(Vector2Int from, const Ref<AIController>& victim, std::string_view tag,
                             int atkRange) const {
    // The null check has to come first, as the other overload takes a reference. The search of the
    // list comes last, so it is spared for victims that fail the cheaper tests.
    return victim && CanAttack(from, *victim, tag, atkRange) &&
           std::ranges::find(listUnitOnBoard, victim) != listUnitOnBoard.end();
}
// Replaces what `result` held. The units come in the order of listUnitOnBoard, so equal candidates
// are met in turn order.
void ChessManager::GetChessCanAttackByTag(Vector2Int from, std::string_view tag, int atkRange,
                                          std::vector<Ref<BaseCharacter>>& result) const {
    result.clear();
    for (const Ref<AIController>& unit : listUnitOnBoard)
        if (unit && CanAttack(from, *unit, tag, atkRange)) result.push_back(unit->Character());
}

}  // namespace talvenor
