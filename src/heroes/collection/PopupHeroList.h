#pragma once

#include "model/battle/GameMode.h"
#include "ui/UIDialog.h"

namespace talvenor {

struct PopupHeroListParam {
    GameMode gameMode = GameMode::DUNGEON;
};

/// The player's heroes in a run of the dungeon or the matrix: what life and fury each has left, and whom the
/// run has brought along.
class PopupHeroList : public DialogWith<PopupHeroListParam> {
public:
    Ref<SceneObject> heroContent;

    void Shown() override;
};

}  // namespace talvenor
