#pragma once

#include "model/battle/GameMode.h"
#include "ui/UIDialog.h"

namespace talvenor {

struct PopupHeroListParam {
    GameMode gameMode = GameMode::DUNGEON;
};

/// The player's heroes in a run of the dungeon or the matrix, and those that the run has added, with the HP
/// and fury that each has left.
class PopupHeroList : public DialogWith<PopupHeroListParam> {
public:
    Ref<SceneObject> heroContent;

    void Shown() override;
};

}  // namespace talvenor
