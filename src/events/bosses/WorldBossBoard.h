#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class UILeaderboardComp;

/// Who has won the most crowns from the world boss.
class WorldBossBoard : public Component {
public:
    Ref<SceneObject> ContentList;
    Ref<UILeaderboardComp> myRank;

    static int MyCrowns();
    static int CrownsOfAll();  // as far as they are known

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Show();
};

}  // namespace talvenor
