#pragma once

#include <cstdint>

#include "engine/core/Event.h"
#include "model/data/PFStatistic.h"

namespace talvenor {

enum class ClanBossType : int;
enum class TowerRace : int;

/// A player's statistics, with events that carry the new value. They are raised when the server sends a
/// different one, before it is stored here.
class MyStatistic : public PFStatistic {
public:
    using Changed = Event<void(int)>;
    Changed OnExpChanged, OnLevelChanged, OnRankChanged, OnRankPointChanged, OnChestPointChanged,
        OnStageLevelChanged, OnTowerLevelChanged, OnTowerLevelBeastChanged, OnTowerLevelElfChanged,
        OnTowerLevelGoblinChanged, OnTowerLevelHumanChanged, OnTowerLevelUndeadChanged, OnSummonTokenChanged,
        OnLadderPointChanged, OnTournamentPointChanged, OnPowerArenaChanged, OnVipExpChanged,
        OnUnlockedFeatureChanged, OnSummon10Changed, OnAccumulatedFamePointChanged, OnCurrentFamePointChange;

    using PFStatistic::Sync;
    void Sync(const Map<Text, int>& statistics) override;
    void UpdateFrom(const PFStatistic& now);

    /// Returns whether the player can still claim the reward of a VIP level that he has reached.
    bool HasClaimableVipReward() const;
    int GetTowerLevelByRace(TowerRace race) const;
    void SetTowerLevelByRace(TowerRace race, int value);
    int64_t GetClanBossHighestDamage(ClanBossType bossType) const;
};

}  // namespace talvenor
