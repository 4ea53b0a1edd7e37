#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class Image;
class Label;
class UILeaderboardComp;

/// The player's place, and the reward for it at the end of the event.
class UIWorldBossTopPlayerReward : public Component {
public:
    Ref<Label> TxtMyRank, ImgReward;
    Ref<Image> ImgRank;

    void UpdateData(int place);  // 0: not on the board
};

/// Lists the players who have won the most crowns from the world boss.
class WorldBossBoard : public Component {
public:
    Ref<SceneObject> ContentList;
    Ref<UILeaderboardComp> myRank;
    Ref<UIWorldBossTopPlayerReward> topPlayerContent;

    static int MyCrowns();
    static int CrownsOfAll();  // as far as the game knows

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Show();
};

}  // namespace talvenor
