#pragma once

#include "items/Claim.h"
#include "ui/UIDialog.h"

namespace talvenor {

class CountTimerComp;
class ItemDetailsComp;
class Label;
class UILostTreasureQuestComp;

/// Fifteen quests that cover a treasure. Each row and each column of quests also has a chest.
class PopupEventLostTreasure : public UIDialog {
public:
    Ref<CountTimerComp> txtExpired;
    Ref<Label> txtCompleteAllQuest;
    Ref<ItemDetailsComp> itemFinal;
    Ref<SceneObject> btnCollectFinal, imgFinalChestClaimed;
    Ref<UILostTreasureQuestComp> pnlQuestInfo;
    Ref<SceneObject> gridContent, listChestVertical, listChestHorizontal;
    Ref<SceneObject> tutorialHandGO;

    void OnClickedShowQuestSlot(int slot);
    void OnClickedShowQuestSlotHorizontal(int row);
    void OnClickedShowQuestSlotVertical(int column);
    void OnClickedCollectFinalChest();

    void Shown() override;

private:
    void Setup();
    void HideHand();

    Claim claim_{this};
};

}  // namespace talvenor
