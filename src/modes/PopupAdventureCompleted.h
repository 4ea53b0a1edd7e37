#pragma once

#include "battle/GameMode.h"
#include "ui/UIDialog.h"

namespace talvenor {

class UICompletedQuest;

/// The end of a run through the dungeon, with the quests that it has brought forward, or of a matrix.
class PopupAdventureCompleted : public UIDialog {
public:
    struct Param {
        GameMode gameMode = GameMode::DUNGEON;
    };

    Ref<SceneObject> questContent;
    Ref<UICompletedQuest> uiCompletedQuest;

    void OnClickedContinue() { CloseDialog(); }

    void Shown() override;
    void CloseDialog() override;

private:
    GameMode mode_{};
};

}  // namespace talvenor
