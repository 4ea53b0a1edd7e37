#pragma once

#include "engine/scene/Component.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

class Image;
class Label;
class UIPlayerInfoComp;

/// The arena at a glance, with made-up opponents: `./play --dialog UIArena` shows how it would look.
class UIArena : public Component {
public:
    Ref<UIPlayerInfoComp> me;
    Ref<SceneObject> opp_list;

    void SetupUI();
    void OnClickedDefenseTeam();
    void OnClickedBattleLog();
    void OnClickedLeaderboard();
    void OnClickedReward();
    void OnClickedInfo();

    void OnEnabled() override { SetupUI(); }
};

class UIArenaOppComp : public Component {
public:
    Ref<UIPlayerInfoComp> comp;
    Ref<Label> txt_ticket;

    void LoadUI_offline();
    void OnClickedBattle();
};

/// The badge of a rank. Four ranks share one.
class RankingIcon : public Component {
public:
    Ref<Image> iconRank;
    Ref<Label> subRank;
    List<Text> rankIcon = kEmpty;  // names of pictures

    void SetRank(int rank);
};

}  // namespace talvenor
