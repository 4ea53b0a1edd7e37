#pragma once

#include "model/modes/MatrixFloor.h"

namespace talvenor {

struct ConfigMatrixGameModeRecord;
struct PFItemRune;

struct StageFloor {
    int stage = 0, floor = 0;
    bool operator==(const StageFloor&) const = default;
};

struct MatrixStage {
    Map<int, std::shared_ptr<MatrixFloor>> floors;
    float progression = 0;  // 0 to 1
};

struct MatrixClaimedReward {
    int stage = 0, floor = 0;
    List<int> listIndexClaimed;  // tiles
};

/// The player's runs on the matrix board. A push of the game server can replace this object, so ask for it
/// anew each time. The board and the backend change the current floor by the same functions: see MatrixRules.
struct MatrixMode {
    Map<int, std::shared_ptr<MatrixStage>> stages;
    List<std::shared_ptr<BattleHeroInfo>> listHeroes;  // with the HP and fury that they have left
    List<std::shared_ptr<PFItemRune>> listRunes;
    std::shared_ptr<StageFloor> currentStageFloor = std::make_shared<StageFloor>();
    Map<int, EMatrixTile> listItemsCollected;  // by slot
    List<std::shared_ptr<MatrixClaimedReward>> listClaimedReward;
    float hpStatus = 1;  // of heroes that aren't in the list, 0 to 1
    int manaStatus = 0;
    List<int> notifiedStages;  // the player has looked at them

    using Stage = ConfigMatrixGameModeRecord;
    /// How many items the player can carry.
    static constexpr int kSlots = 3;

    // --- The run

    /// Begins a new run through the stage on this floor. `data` is the server's state of the floor; without
    /// it the floor is as designers laid it out.
    void InitMatrixStagexFloor(const Stage& stage, int floor, std::shared_ptr<MatrixFloor> data = nullptr);
    /// Enters the current floor of a stage that has begun.
    void InitMatrixFloor(const Stage& stage, std::shared_ptr<MatrixFloor> data = nullptr);

    /// These return the stage that is under way, or 0, and the floor in it. The first floor is 0, too.
    int CurrentStage() const { return currentStageFloor ? currentStageFloor->stage : 0; }
    int CurrentFloorNumber() const { return currentStageFloor ? currentStageFloor->floor : 0; }
    /// Returns the floor where the player is, or null outside of a run.
    std::shared_ptr<MatrixFloor> GetCurrentMatrixFloor() const;
    /// Returns what is known about a tile, or null if only its kind is known.
    std::shared_ptr<MatrixTileInfo> GetCurrentStageFloorTileInfo(int tile) const;
    /// Returns the enemies of a tile, dead or alive.
    List<std::shared_ptr<BattleHeroInfo>> GetListEnemiesByCurrentStageFloor(int tile) const;
    EMatrixTile GetETileByCurrentStageFloor(int tile) const;
    int GetCountdownProgressAtTile(int tile) const;
    /// Returns whether the floor has an enemy left, visible or hidden.
    bool HasEnemyInBoard(const Stage& stage) const;
    /// Returns whether this is the last floor, and no enemy or chest is left on it.
    bool IsAtTheEnd(const Stage& stage) const;
    int GetItemCollectedIndex(EMatrixTile item) const;  // its slot, or -1
    bool IsExistItem(EMatrixTile item) const { return GetItemCollectedIndex(item) >= 0; }

    // --- Chests

    bool IsClaimedRewardAtTile(int tile) const;
    /// Returns whether the player has claimed all chests on the current floor. Also true on a floor without
    /// chests.
    bool IsClaimedAllChestCurrentFloor(const Stage& stage) const;
    /// Returns how many chests were claimed: the golden ones, which lie on floors of their own, or all
    /// others.
    int GetCountChestClaimed(const Stage& stage, bool isGold) const;
    /// Returns the tiles whose chest was taken on a floor, or null if there are none.
    const MatrixClaimedReward* FindClaimed(int stage, int floor) const;

    // --- Stages

    float GetStageProgression(int stage) const;
    bool IsStageCompleted(int stage) const { return GetStageProgression(stage) >= 1; }
    /// The progress in a stage that opens the next one.
    static constexpr float kProgressionToOpenNext = 0.6f;
    /// Returns whether a stage is open to a player who has reached `playerStage` in the campaign. Not for
    /// the stages of events, which don't follow one another.
    bool IsStageUnlocked(int playerStage, int stage) const;
    /// Returns whether the player has looked at the stage. Not for the stages of events.
    bool IsStageNotified(int stage) const;
    void AddStageToNotifiedList(int stage) { notifiedStages.push_back(stage); }
    /// Returns the highest stage that was begun, not counting those of events, or 0 if there is none.
    int GetMaxCurrentStage() const;
    bool IsNewestStageUnlocked(int playerStage) const;
    bool IsNewestStageTouched() const;
};

}  // namespace talvenor
