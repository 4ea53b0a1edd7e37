#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class Label;
class UIPlayerInfoComp;

/// A place on it.
class UILeaderBoardIndex : public Component {
public:
    Ref<SceneObject> rank, floor;
    Ref<Label> txt_floor, txt_rank_point;
    Ref<UIPlayerInfoComp> playerComp;

    void SetupUI_arena();
    void SetupUI_tower();
};

/// A leaderboard of made-up players.
class UILeaderBoard : public UIDialog {
public:
    enum class Type { Arena, Tower };

    Ref<UILeaderBoardIndex> me;
    Ref<SceneObject> top3, players;
    Type type{};

    void OnExit() { CloseDialog(); }
    void Shown() override;
};

}  // namespace talvenor
