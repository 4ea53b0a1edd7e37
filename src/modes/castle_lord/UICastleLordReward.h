#pragma once

#include "modes/castle_lord/CastlePanel.h"

namespace talvenor {

class CountTimerComp;
class Image;
class ItemGrid;
class Label;
struct ConfigCastleLordLeaderboardRewardRecord;

/// What a place among the lords earns, each day and at the season's end.
class UICastleLordRewardComp : public Component {
public:
    Ref<Image> imgRank;  // of the first three
    Ref<Label> txtRank;
    Ref<ItemGrid> pnlDailyReward, pnlSeasonReward;

    /// No record, no rewards.
    void LoadRank(int rank, const ConfigCastleLordLeaderboardRewardRecord* record);
};

class UICastleLordReward : public CastlePanel {
public:
    Ref<SceneObject> pnlContent, pnlNotInLeaderboard;
    Ref<UICastleLordRewardComp> pnlMyRankReward;
    Ref<CountTimerComp> txtDailyClaimIn, txtSeasonClaimIn;

    void OnEnabled() override;

private:
    void CountDay();
};

}  // namespace talvenor
