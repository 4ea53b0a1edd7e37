#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class Image;
class Label;
class UILeaderboardComp;

/// What the player's place brings at the end.
class UIWorldBossTopPlayerReward : public Component {
public:
    Ref<Label> TxtMyRank, ImgReward;
    Ref<Image> ImgRank;

    void UpdateData(int place);  // 0: none yet
};

/// Who has won the most crowns from the world boss.
class WorldBossBoard : public Component {
public:
    Ref<SceneObject> ContentList;
    Ref<UILeaderboardComp> myRank;
    Ref<UIWorldBossTopPlayerReward> topPlayerContent;

    static int MyCrowns();
    static int CrownsOfAll();  // as far as they are known

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Show();
};

}  // namespace talvenor
