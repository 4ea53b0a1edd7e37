#pragma once

#include "items/Claim.h"

namespace talvenor {

class ItemDetailsComp;
class Label;
class Slider;

/// What a slot of the lost treasure asks for, or the chest of a whole line, and what it brings.
class UILostTreasureQuestComp : public Component {
public:
    Ref<Label> txtQuestName, txtQuestDesc, txtQuestProgress;
    Ref<SceneObject> content;  // the rewards
    Ref<Slider> sliderProgress;
    Ref<SceneObject> btnAdvance, btnCollect;

    /// A kind of EventCollectLostTreasureRequest, and the number of the slot, row or column.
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
