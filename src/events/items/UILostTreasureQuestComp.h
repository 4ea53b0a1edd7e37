#pragma once

#include "items/Claim.h"

namespace talvenor {

class ItemDetailsComp;
class Label;
class Slider;

/// The quest and the reward of a slot of the lost treasure, or of a chest for a whole row or column.
class UILostTreasureQuestComp : public Component {
public:
    Ref<Label> txtQuestName, txtQuestDesc, txtQuestProgress;
    Ref<SceneObject> content;  // the rewards
    Ref<Slider> sliderProgress;
    Ref<SceneObject> btnAdvance, btnCollect;

    /// Shows the quest and its reward. `typeReward` is a kind of EventCollectLostTreasureRequest, and
    /// `idxSlot` the number of the slot, row or column.
    void LoadUI(int typeReward, int idxSlot);
    void OnClickedAdvance();
    void OnClickedCollect();
    void OnClosed() { Owner().SetActive(false); }

private:
    void ShowProgress(int done, int need, bool isClaimed);

    int typeReward_ = 0, idxSlot_ = 0;
    Claim claim_{this};
};

}  // namespace talvenor
