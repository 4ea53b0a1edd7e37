#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class ItemGrid;
class Label;
struct ConfigQuestRecord;

/// What waits at the end of the player's chapter: the reward of the quest to finish it.
class PopupChapterReward : public UIDialog {
public:
    Ref<Label> txtDesc;
    Ref<ItemGrid> itemGrid;
    Ref<Button> btnView;

    /// The quest for finishing a chapter; null when there is none.
    static const ConfigQuestRecord* QuestOf(int chapter);
    /// Opens the list with that quest.
    void OnClickedView();

    void Shown() override;
};

}  // namespace talvenor
