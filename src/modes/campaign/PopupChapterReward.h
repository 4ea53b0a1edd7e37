#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class ItemGrid;
class Label;
struct ConfigQuestRecord;

/// Shows the reward at the end of the player's chapter. It comes from the quest to finish this chapter.
class PopupChapterReward : public UIDialog {
public:
    Ref<Label> txtDesc;
    Ref<ItemGrid> itemGrid;
    Ref<Button> btnView;

    /// Returns the quest to finish a chapter, or null if there is none.
    static const ConfigQuestRecord* QuestOf(int chapter);
    /// Opens the list of quests that contains this quest.
    void OnClickedView();

    void Shown() override;
};

}  // namespace talvenor
