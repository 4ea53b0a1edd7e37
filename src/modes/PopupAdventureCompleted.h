#pragma once

#include "model/battle/GameMode.h"
#include "ui/UIDialog.h"

namespace talvenor {

class UICompletedQuest;

struct PopupAdventureCompletedParam {
    GameMode gameMode = GameMode::DUNGEON;
};

/// The end of a run through the dungeon, with the quests that it has brought forward, or of a matrix.
class PopupAdventureCompleted : public DialogWith<PopupAdventureCompletedParam> {
public:
    Ref<SceneObject> questContent;
    Ref<UICompletedQuest> uiCompletedQuest;

    void OnClickedContinue() { CloseDialog(); }

    void Shown() override;
    void CloseDialog() override;
};

}  // namespace talvenor
