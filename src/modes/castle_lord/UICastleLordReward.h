#pragma once

#include "modes/castle_lord/CastlePanel.h"

namespace talvenor {

class CountTimerComp;
class Image;
class ItemGrid;
class Label;
struct ConfigCastleLordLeaderboardRewardRecord;

/// The daily reward and the season's reward for a rank among the lords.
class UICastleLordRewardComp : public Component {
public:
    Ref<Image> imgRank;  // a medal, for the first three
    Ref<Label> txtRank;
    Ref<ItemGrid> pnlDailyReward, pnlSeasonReward;

    /// Shows the rewards for a rank. `record` is null if there are none.
    void LoadRank(int rank, const ConfigCastleLordLeaderboardRewardRecord* record);
};

class UICastleLordReward : public CastlePanel {
public:
    Ref<SceneObject> pnlContent, pnlNotInLeaderboard;
    Ref<UICastleLordRewardComp> pnlMyRankReward;
    Ref<CountTimerComp> txtDailyClaimIn, txtSeasonClaimIn;

    void OnEnabled() override;

private:
    void ShowDailyCountdown();
};

}  // namespace talvenor
