#pragma once

#include "engine/scene/SceneObject.h"

namespace talvenor {

class CountTimerComp;
class Image;
class Label;
struct ConfigArenaRewardRecord;

/// What a range of places earns.
class ArenaRewardComp : public Component {
public:
    Ref<Image> img_rank;
    Ref<Label> txtRank, txtDailyReward, txtSeasonReward, txtMedalDailyReward;

    void LoadUI(const ConfigArenaRewardRecord& record);
};

/// What the places of the arena earn each day and at the season's end, and when that is. The server pays it
/// by mail.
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
