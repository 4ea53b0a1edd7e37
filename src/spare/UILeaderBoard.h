#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class Label;
class UIPlayerInfoComp;

/// A place on the leaderboard.
class UILeaderBoardIndex : public Component {
public:
    Ref<SceneObject> rank, floor;
    Ref<Label> txt_floor, txt_rank_point;
    Ref<UIPlayerInfoComp> playerComp;

    void SetupUI_arena();
    void SetupUI_tower();
};

enum class UILeaderBoardType { Arena, Tower };

/// A leaderboard of made-up players.
class UILeaderBoard : public DialogWith<UILeaderBoardType> {
public:
    using Type = UILeaderBoardType;

    Ref<UILeaderBoardIndex> me;
    Ref<SceneObject> top3, players;

    void OnExit() { CloseDialog(); }
    void Shown() override;
};

}  // namespace talvenor
