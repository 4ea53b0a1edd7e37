#pragma once

#include "model/battle/GameMode.h"
#include "ui/UIDialog.h"

namespace talvenor {

class UICompletedQuest;

struct PopupAdventureCompletedParam {
    GameMode gameMode = GameMode::DUNGEON;
};

/// Shown at the end of a dungeon run, with the quests that the run has advanced, and at the end of a matrix.
class PopupAdventureCompleted : public DialogWith<PopupAdventureCompletedParam> {
public:
    Ref<SceneObject> questContent;
    Ref<UICompletedQuest> uiCompletedQuest;

    void OnClickedContinue() { CloseDialog(); }

    void Shown() override;
    void CloseDialog() override;
};

}  // namespace talvenor
