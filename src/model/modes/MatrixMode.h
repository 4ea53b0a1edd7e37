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

/// The player's runs on the matrix board. Any push of the game server puts another object in its place, so it
/// is asked for anew each time. The board and the back end rewrite the current floor by the same functions:
/// see MatrixRules.
struct MatrixMode {
    Map<int, std::shared_ptr<MatrixStage>> stages;
    List<std::shared_ptr<BattleHeroInfo>> listHeroes;  // with what HP and fury the run left them
    List<std::shared_ptr<PFItemRune>> listRunes;
    std::shared_ptr<StageFloor> currentStageFloor = std::make_shared<StageFloor>();
    Map<int, EMatrixTile> listItemsCollected;  // by slot
    List<std::shared_ptr<MatrixClaimedReward>> listClaimedReward;
    float hpStatus = 1;  // of heroes that aren't in the list, 0 to 1
    int manaStatus = 0;
    List<int> notifiedStages;  // the player has seen that they are open

    using Stage = ConfigMatrixGameModeRecord;
    /// Items that the player can carry.
    static constexpr int kSlots = 3;

    // --- The run

    /// The stage begins anew on this floor: everybody who was there is well again, and what was found is
    /// gone. Without the server's floor it is as it was laid out.
    void InitMatrixStagexFloor(const Stage& stage, int floor, std::shared_ptr<MatrixFloor> data = nullptr);
    /// Enters the current floor of a stage that has begun.
    void InitMatrixFloor(const Stage& stage, std::shared_ptr<MatrixFloor> data = nullptr);

    /// The stage that is under way, and 0 for none.
    int CurrentStage() const { return currentStageFloor ? currentStageFloor->stage : 0; }
    int CurrentFloorNumber() const { return currentStageFloor ? currentStageFloor->floor : 0; }
    /// The floor where the player is; null outside of a run.
    std::shared_ptr<MatrixFloor> GetCurrentMatrixFloor() const;
    /// Null when there is nothing special about the tile.
    std::shared_ptr<MatrixTileInfo> GetCurrentStageFloorTileInfo(int tile) const;
    /// Who waits there; null for nobody.
    List<std::shared_ptr<BattleHeroInfo>> GetListEnemiesByCurrentStageFloor(int tile) const;
    EMatrixTile GetETileByCurrentStageFloor(int tile) const;
    int GetCountdownProgressAtTile(int tile) const;
    /// Whether an enemy may be left, be it under a closed tile.
    bool HasEnemyInBoard(const Stage& stage) const;
    /// Nothing is left to do on the last floor.
    bool IsAtTheEnd(const Stage& stage) const;
    int GetItemCollectedIndex(EMatrixTile item) const;  // its slot, or -1
    bool IsExistItem(EMatrixTile item) const { return GetItemCollectedIndex(item) >= 0; }

    // --- Chests

    bool IsClaimedRewardAtTile(int tile) const;
    /// Also on a floor without chests.
    bool IsClaimedAllChestCurrentFloor(const Stage& stage) const;
    /// Of the golden ones, which lie on floors of their own, or of all others.
    int GetCountChestClaimed(const Stage& stage, bool isGold) const;
    /// The tiles whose chest was taken on a floor; null for none.
    const MatrixClaimedReward* FindClaimed(int stage, int floor) const;

    // --- Stages

    float GetStageProgression(int stage) const;
    bool IsStageCompleted(int stage) const { return GetStageProgression(stage) >= 1; }
    /// What opens the next stage.
    static constexpr float kEnoughProgression = 0.6f;
    /// For somebody who is that far in the campaign. Not for those of the event, which are never in a row.
    bool IsStageUnlocked(int playerStage, int stage) const;
    /// The player has seen that it is open.
    bool IsStageNotified(int stage) const;
    void AddStageToNotifiedList(int stage) { notifiedStages.push_back(stage); }
    /// The highest stage that was begun, but for those of the event; 0 for none.
    int GetMaxCurrentStage() const;
    bool IsNewestStageUnlocked(int playerStage) const;
    bool IsNewestStageTouched() const;
};

}  // namespace talvenor
