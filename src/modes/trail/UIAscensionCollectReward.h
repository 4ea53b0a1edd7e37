#pragma once

#include "engine/scene/Component.h"
#include "engine/values/Map.h"
#include "items/Claim.h"
#include "model/items/CustomItemReward.h"

namespace talvenor {

class Button;
class ItemDetailsComp;
struct ConfigTrailAscensionUltimateRewardRecord;

/// The chest above the last floor. The player chooses what it holds, one item for each of its places.
class UIAscensionCollectReward : public Component {
public:
    Ref<SceneObject> slotRewardContent, listChoiceRewardContent;
    Ref<SceneObject> pnlItemChoiceList;
    Ref<Button> btnCollect;  // hidden while the list of items is open

    Map<int, std::shared_ptr<CustomItemReward>> itemSelect = kEmpty;  // not yet saved

    void LoadUI();

    void OnClickedBack();
    void OnClickedCollect();

private:
    using Reward = ConfigTrailAscensionUltimateRewardRecord;
    void ShowSlot(const Reward& reward, ItemDetailsComp& slot);
    void OnClickedSlot(const Reward& reward, const Ref<ItemDetailsComp>& slot);
    void ShowChoiceList(bool isShown);
    void OpenChoices(const Reward& reward, const Ref<ItemDetailsComp>& slot);
    void Choose(const Reward& reward, const CustomItemReward& choice);
    void ShowChoices(const Reward& reward);
    std::shared_ptr<CustomItemReward> ChosenFor(int id) const;
    /// Returns the text key of the reason why nothing can be collected, or null if something can.
    static const char* FindCollectError();
    void Highlight(const Ref<ItemDetailsComp>& slot);

    Ref<ItemDetailsComp> opened_;
    RequestSender save_{this};
    Claim claim_{this};
};

}  // namespace talvenor
