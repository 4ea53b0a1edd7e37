#pragma once

#include "engine/scene/SceneObject.h"

namespace talvenor {

class CountTimerComp;
class Image;
class Label;
struct ConfigArenaRewardRecord;

/// The rewards for a place, or for a range of places.
class ArenaRewardComp : public Component {
public:
    Ref<Image> img_rank;
    Ref<Label> txtRank, txtDailyReward, txtSeasonReward, txtMedalDailyReward;

    void LoadUI(const ConfigArenaRewardRecord& record);
};

/// The rewards for places in the arena, each day and at the end of the season, with countdowns. The server
/// sends the rewards by mail.
class UIArenaReward : public Component {
public:
    Ref<Label> txtCurrentRank, txtPlayerDailyReward, txtPlayerSeasonReward, txtPlayerGloriusMedal;
    Ref<CountTimerComp> txtTimeDailyReward, txtTimeSeasonReward;
    Ref<SceneObject> content;

    void LoadUI();

private:
    void LoadPlayerReward();
};

}  // namespace talvenor
