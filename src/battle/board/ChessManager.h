#pragma once

#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "engine/math/Vector.h"
#include "engine/values/List.h"
#include "model/battle/GameMode.h"

namespace talvenor {

class AIController;
class BaseCharacter;
class GameManager;
class SceneObject;
struct BattleHeroInfo;

/// The units of the current battle: which of them are on the board, which take part in the fight, and which
/// were there when it began. Runs their steps, and answers questions about both sides. A unit's side is the
/// tag of its scene object.
class ChessManager : public Object {
public:
    using Units = std::vector<Ref<AIController>>;

    // Loops have to skip entries whose object has gone.
    Units listHeroOnBoard;        // both sides, in the order they were added
    Units listUnitOnBoard;        // units in the fight, so without hidden ones
    Units listHeroOnBeginBattle;  // copy of listHeroOnBoard from when the fight began
    Ref<GameManager> gameManager;
    Event<void(const Ref<BaseCharacter>&)> OnCharacterAddedToBoard;

    explicit ChessManager(const Ref<GameManager>& gameManager) : gameManager(gameManager) {}

    void InitOnBattlePhase();
    void UpdateOnBattlePhase(float deltaTime);

    // --- Units that come and go
    void Add(const Ref<AIController>& unit);
    Ref<BaseCharacter> AddAHeroUnit(int heroId, std::string_view teamTag, Vector2Int cell);
    void RemoveHeroUnit(const Ref<AIController>& unit);
    /// Takes a unit out of the fight for a while: it has no steps and no cell. UnhideHeroUnit brings it back,
    /// and the next check of positions gives it a cell.
    void HideHeroUnit(const Ref<SceneObject>& object, bool isAlsoDeactiveObj);
    void UnhideHeroUnit(const Ref<SceneObject>& object, bool alsoActiveObj);

    // --- Between battles
    void ClearAll();
    void DestroyGameObjectByGameTag(std::string_view tag);
    /// Removes the enemies and, except in the campaign, the player's units.
    void Reset(GameMode gameMode);
    void ResetHeroFromRetry();

    // --- Questions
    bool IsAllEnemiesDied() const { return IsAllDied("Enemy"); }
    bool IsAllPlayerDied() const { return IsAllDied("Player"); }
    /// Returns the data of a side's units, or null if it has no unit.
    List<BattleHeroInfo> ListOnBoardToBattleHero(bool isPlayer) const;
    int GetPlayerPowerRating() const;
    uint64_t GetEnemyPowerRating() const;
    /// Returns true if a unit belongs to the side `tag`, can be a target now, and is in range of the cell
    /// `from` or not surrounded.
    bool CanAttack(Vector2Int from, const Ref<AIController>& victim, std::string_view tag,
                   int atkRange) const;
    /// Fills `result` with all units for which CanAttack is true.
    void GetChessCanAttackByTag(Vector2Int from, std::string_view tag, int atkRange,
                                std::vector<Ref<BaseCharacter>>& result) const;

private:
    bool CanAttack(Vector2Int from, AIController& victim, std::string_view tag, int atkRange) const;
    Units UnitsInTurnOrder() const;
    void ValidateUnitPosition(AIController& unit);
    bool IsAllDied(std::string_view tag) const;

    float cooldownValidate_ = 1;  // seconds until the next check of the positions
};

}  // namespace talvenor
