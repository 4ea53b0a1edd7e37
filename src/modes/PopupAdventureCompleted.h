#pragma once

#include "model/battle/GameMode.h"
#include "ui/UIDialog.h"

namespace talvenor {

class UICompletedQuest;

struct PopupAdventureCompletedParam {
    GameMode gameMode = GameMode::DUNGEON;
};

/// Shown at the end of a dungeon run or a matrix. After a dungeon run, it also lists progress in the
/// dungeon's quests that the player hasn't seen yet.
class PopupAdventureCompleted : public DialogWith<PopupAdventureCompletedParam> {
public:
    Ref<SceneObject> questContent;
    Ref<UICompletedQuest> uiCompletedQuest;

    void OnClickedContinue() { CloseDialog(); }

    void Shown() override;
    void CloseDialog() override;
};

}  // namespace talvenor
